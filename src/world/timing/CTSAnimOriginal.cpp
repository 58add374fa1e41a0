#include "core/Game.h"
#include "engine/scene/World.h"
#include "world/timing/CTSAnimBase.h"

namespace pimlo {

using engine::AnimationState;

/// Shared paces that the clips follow, so that hundreds of them need no update of their own each frame.
static engine::Pace gamePace, pauseFreePace;
static engine::FrameStep paceStep{engine::Phase::Motion, [] {
                                      pauseFreePace.Go(Game::timeScale);
                                      gamePace.Go(Game::isReady && !Game::isPaused ? float(Game::timeScale) : 0);
                                  }};

AnimationState* CTSAnimOriginal::Play(std::string_view stateName) {
    AnimationState* state = Find(stateName);
    if (!state) return nullptr;
    Stop(false);
    curState = state;
    state->Wake();  // TurnOff() may have put it to rest
    state->time = 0;
    lastStateName = stateName;
    started = true;
    ApplySpeed();
    if (turnOn)
        anim->Play(stateName);
    else
        state->Rest();
    return state;
}

void CTSAnimOriginal::Stop(bool) {
    curState = nullptr;
    started = false;
    if (turnOn && anim) anim->Stop();
}

void CTSAnimOriginal::Stop(std::string_view stateName) {
    if (Find(stateName)) Stop(false);
}

void CTSAnimOriginal::TurnOff() {
    if (!curState || !turnOn) return;
    curState->Wake();
    const float time = curState->time;
    anim->Stop();
    anim->SetEnabled(false);
    curState->time = time;  // Stop() has reset it
    curState->Rest();
    turnOn = false;
}

void CTSAnimOriginal::TurnOn() {
    if (turnOn || !anim) return;
    anim->SetEnabled(true);
    turnOn = true;
    if (curState)
        anim->Play(curState->Name());
    else
        anim->Stop();  // it was stopped meanwhile, but SetEnabled() may have started its default clip
}

void CTSAnimOriginal::SetSpeed(float speed) {
    originSpeed = speed;
    ApplySpeed();
}

void CTSAnimOriginal::SetPauseFree(bool to) {
    pauseFree = to;
    ApplySpeed();
}

void CTSAnimOriginal::ApplySpeed() {
    if (curState) curState->Follow(pauseFree ? pauseFreePace : gamePace, originSpeed);
}

void CTSAnimOriginal::Update() {
    if (!IsPlaying()) OnEnd();
}

}  // namespace pimlo
