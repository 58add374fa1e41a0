/*
 * Collects the CTSAnimations of a model and switches them together as reports about its visibility
 * arrive. The callbacks it hands out hold a Ref to it and check that first, because they may
 * outlive the component.
 */
#include "world/timing/AnimationCull.h"
#include "engine/template/Describe.h"
#include "world/timing/CTSAnimation.h"
#include "world/timing/VisibleCheck.h"

namespace pimlo {

DESCRIBE(AnimationCull) {}

void AnimationCull::Awake() {
    for (CTSAnimation* animation : Owner().GetAllBelow<CTSAnimation>(true)) {
        ctsAniList.push_back(animation);
        animation->onPlayFirst = [self = engine::Ref<AnimationCull>(this)] {
            if (self) self->OnPlayFirst();
        };
    }
}

void AnimationCull::SetVisibleCallback(VisibleCheckControl& visibleCheck) {
    auto see = [self = engine::Ref<AnimationCull>(this)](bool isSeen) {
        if (!self || !self->IsEnabled()) return;
        self->visible = isSeen;
        // Before the first play, going out of view is only noted in `visible`; OnPlayFirst()
        // catches up on it.
        if (isSeen || self->aniFirst) self->Turn(isSeen);
    };
    visibleCheck.AddListener([see] { see(true); }, [see] { see(false); });
}

void AnimationCull::OnPlayFirst() {
    if (aniFirst) return;
    aniFirst = true;
    // `visible` starts as false, so a model not yet reported as seen is turned off here too.
    if (!visible) Turn(false);
}

void AnimationCull::Turn(bool on) {
    for (auto& animation : ctsAniList) {
        if (!animation) continue;
        if (on)
            animation->TurnOn();
        else
            animation->TurnOff();
    }
}

}  // namespace pimlo
