/*
 * Writes the listed events into the clips of the object's animation when it awakes.
 */
#include "world/timing/AniEventListenerBase.h"
#include "engine/motion/Animation.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE_RECORD(AnimEventData) { FIELDS(clipName, eventName, time, stringParam, intParam, floatParam); }

DESCRIBE(AniEventListenerBase) { FIELDS(animEventDataList); }

static engine::Value ArgumentOf(const AnimEventData& data) {
    // Text wins, then a float other than 0, then the integer; a floatParam of 0 therefore sends
    // intParam.
    if (!data.stringParam.empty()) return data.stringParam;
    return data.floatParam != 0 ? engine::Value(data.floatParam) : engine::Value(data.intParam);
}

void AniEventListenerBase::Awake() {
    auto* anim = Owner().Get<engine::Animation>();
    if (!anim) return;
    // Without clearing, every further copy of a template would add its events to the shared clips
    // again.
    for (const auto& state : anim->States()) state->Clip().ClearEvents();
    for (const AnimEventData& data : animEventDataList) {
        if (engine::AnimationState* state = anim->Find(data.clipName)) {
            state->Clip().AddEvent({data.time, data.eventName, ArgumentOf(data)});
        }
    }
}

}  // namespace pimlo
