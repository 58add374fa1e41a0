#include <cmath>
#include "core/Game.h"
#include "engine/scene/World.h"
#include "world/timing/CTSAnimBase.h"

namespace pimlo {

using engine::AnimationState;

AnimationState* CTSAnimOriginal::Play(std::string_view stateName) {
    AnimationState* state = Find(stateName);
    if (!state) return nullptr;
    Stop(false);
    curState = state;
    state->time = 0;
    lastStateName = stateName;
    started = true;
    curAniTime = elapsedTime = 0;
    ApplySpeed(curTimeScale);
    if (turnOn) anim->Play(stateName);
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
    curAniTime = curState->time;
    elapsedTime = 0;
    anim->Stop();
    anim->SetEnabled(false);
    turnOn = false;
}

void CTSAnimOriginal::TurnOn() {
    if (!curState || turnOn) return;
    anim->SetEnabled(true);
    curState->time = curState->Length() > 0 ? std::fmod(curAniTime + elapsedTime, curState->Length()) : 0;
    turnOn = true;
    if (started) anim->Play(curState->Name());
}

void CTSAnimOriginal::ApplySpeed(float timeScale) {
    curTimeScale = timeScale;
    if (curState) curState->speed = timeScale * originSpeed;
}

void CTSAnimOriginal::Update(bool pauseFree) {
    if (!started) return;
    ApplySpeed(pauseFree || (Game::isReady && !Game::isPaused) ? float(Game::timeScale) : 0);
    if (!turnOn && curState) elapsedTime += engine::world.deltaTime * curState->speed;
    if (!IsPlaying()) OnEnd();
}

}  // namespace pimlo
