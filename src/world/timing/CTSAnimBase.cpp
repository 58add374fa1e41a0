/*
 * Common part of both clip players: it reads the end actions, starts the default clip and does
 * what is due when playback ends. The derived classes supply Play() and Stop(), keep lastStateName
 * up to date and call OnEnd() from their Update().
 */
#include "world/timing/CTSAnimBase.h"
#include "engine/scene/World.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"

namespace pimlo {

using engine::AnimationState;

void CTSAnimBase::Init(engine::SceneObject& of, TYPE_CTS_END_ACTION end, const std::vector<std::string>& customActions) {
    owner = &of;
    endAction = end;
    anim = of.Get<engine::Animation>();
    if (AnimationState* state = anim ? anim->DefaultState() : nullptr) defaultAniName = state->Name();
    for (const std::string& text : customActions) {
        // "run|0|idle" plays idle after run. Entries with fewer than three parts or without a
        // number in the middle are skipped, and a later entry for the same state replaces the
        // earlier one.
        auto parts = engine::Split(text, "|");
        if (parts.size() < 3) continue;
        if (auto type = engine::ParseInt(parts[1])) {
            endActionList[std::string(parts[0])] = {CTSAnimationEndAction::TYPE_CTS_END_ACTION_ANIMATION(*type), std::string(parts[2])};
        }
    }
}

AnimationState* CTSAnimBase::Play() {
    Stop(false);
    return Play(std::string_view(defaultAniName));
}

void CTSAnimBase::OnEnable() {
    Stop(false);
    if (anim && anim->playsAutomatically) Play();
}

void CTSAnimBase::SetCullType(engine::Animation::Culling type) {
    if (anim) anim->SetCulling(type);
}

void CTSAnimBase::OnEnd() {
    // The callback is taken out before the call, so it runs once and can set a new onEnd itself.
    // It may also destroy the owner, hence the check after it.
    if (std::function<void()> call = std::exchange(onEnd, nullptr)) call();
    if (!owner) return;
    switch (endAction) {
        case TYPE_CTS_END_ACTION::none:
            break;
        case TYPE_CTS_END_ACTION::destroy:
            engine::world.Destroy(*owner);
            break;
        case TYPE_CTS_END_ACTION::deactivate:
            owner->SetActive(false);
            break;
        case TYPE_CTS_END_ACTION::custom:
            if (auto next = endActionList.find(lastStateName); next != endActionList.end()) Play(next->second.target);
    }
}

}  // namespace pimlo
