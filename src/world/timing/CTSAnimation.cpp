/*
 * Component in front of a clip player, which it creates on first use in the kind chosen by
 * G::ctsAnimType. Calls are passed on to that player. Whatever may start playback or make its end
 * matter is followed by Watch(), which puts the component on the shared list for updates if the
 * player needs them.
 */
#include "world/timing/CTSAnimation.h"
#include "core/G.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "world/timing/CTSAnimBase.h"

namespace pimlo {

using engine::AnimationState;

DESCRIBE(CTSAnimation) { FIELDS(endAction, customActions, pauseFree); }

/// Animations that need an update each frame, for example because a callback waits for their end. Most don't.
static engine::PlayList<engine::Ref<CTSAnimation>> watched;
static engine::FrameStep watchStep{engine::Phase::Motion, [] { watched.Step(); }};

// Defined here, where CTSAnimBase is complete, as std::unique_ptr needs for deleting it.
CTSAnimation::CTSAnimation() = default;
CTSAnimation::~CTSAnimation() = default;

void CTSAnimation::Init() {
    // Other components may call in before this one is set up, so the public calls below all start
    // with Init(). endAction and customActions are read only the first time.
    if (ctsAnim) return;
    if (G::ctsAnimType == CTSType::Original)
        ctsAnim = std::make_unique<CTSAnimOriginal>();
    else
        ctsAnim = std::make_unique<CTSAnimSimulation>();
    ctsAnim->Init(Owner(), endAction, customActions);
    ctsAnim->InitAnimationEvents(Owner());
    ctsAnim->SetPauseFree(pauseFree);
}

void CTSAnimation::OnEnable() {
    // Unlike the public calls, this does not create the player; Init() must have run before.
    ctsAnim->OnEnable();
    Watch();
}

void CTSAnimation::Watch() {
    if (IsUnderWay()) watched.Add(this);
}
bool CTSAnimation::IsUnderWay() const { return IsActive() && ctsAnim->HasToUpdate(); }
void CTSAnimation::Step() { ctsAnim->Update(); }

void CTSAnimation::NotePlay() {
    Watch();
    if (playFirst) return;
    // Set before the callback, so that a Play() inside it does not report a first play again. A
    // play with an unknown state name counts too.
    playFirst = true;
    if (onPlayFirst) onPlayFirst();
}

AnimationState* CTSAnimation::Play() {
    Init();
    AnimationState* state = ctsAnim->Play();
    NotePlay();
    return state;
}

AnimationState* CTSAnimation::Play(std::string_view stateName) {
    Init();
    AnimationState* state = ctsAnim->Play(stateName);
    NotePlay();
    return state;
}

AnimationState* CTSAnimation::Play(std::string_view stateName, engine::Wrap mode) {
    AnimationState* state = Play(stateName);
    // The state is null if the name is unknown. The mode is set after the start and stays on the
    // state.
    if (state) state->wrap = mode;
    return state;
}

void CTSAnimation::Stop(bool clearList) { Init(), ctsAnim->Stop(clearList); }
void CTSAnimation::Stop(std::string_view stateName) { Init(), ctsAnim->Stop(stateName); }
void CTSAnimation::SetSpeed(float speed) { Init(), ctsAnim->SetSpeed(speed); }
bool CTSAnimation::IsPlaying(std::string_view stateName) { return Init(), ctsAnim->IsPlaying(stateName); }
bool CTSAnimation::isPlaying() { return Init(), ctsAnim->IsPlaying(); }
void CTSAnimation::TurnOn() { Init(), ctsAnim->TurnOn(); }
void CTSAnimation::TurnOff() { Init(), ctsAnim->TurnOff(); }
void CTSAnimation::SetAutoResetState(bool enable) { Init(), ctsAnim->autoResetState = enable; }
void CTSAnimation::SetPauseFree(bool to) { Init(), ctsAnim->SetPauseFree(to); }
void CTSAnimation::SetEndCallback(std::function<void()> onEnd) {
    Init();
    ctsAnim->onEnd = std::move(onEnd);
    // CTSAnimOriginal needs updates only while an end is awaited, so a clip already playing may
    // become due for watching just now.
    Watch();
}
void CTSAnimation::SetCullType(engine::Animation::Culling type) { Init(), ctsAnim->SetCullType(type); }

}  // namespace pimlo
