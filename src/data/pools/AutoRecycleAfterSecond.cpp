/*
 * Runs a pooled effect for a limited time. Awake() collects the parts once, RecycleAfter()
 * restarts them for each use, and Update() counts game time until ResetAndRecycle() stops the
 * particles and hands the object to ObjectPool. `timeLimit` is also the switch: while it is 0, no
 * time is counted.
 */
#include "data/pools/AutoRecycleAfterSecond.h"
#include "core/time/CTSDeltaTimer.h"
#include "data/pools/ObjectPool.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/template/Describe.h"
#include "engine/ui/Widget.h"
#include "engine/ui/tween/Tweens.h"

namespace pimlo {

DESCRIBE(AutoRecycleAfterSecond) {}

void AutoRecycleAfterSecond::Awake() {
    engine::SceneObject& object = Owner();
    widget = object.Get<engine::Widget>();
    for (engine::Widget* part : object.GetAllBelow<engine::Widget>(true)) widgets.push_back(part);
    for (engine::UiTween* tween : object.GetAllBelow<engine::UiTween>(true)) tweens.push_back(tween);
    particles = object.GetAllBelow<ClockParticles>(true);
    if (particles.empty()) particleRoot = object.Get<engine::ParticleSystem>();
}

void AutoRecycleAfterSecond::RecycleAfter(float seconds) {
    timeLimit = seconds;
    time = 0;
    // A reused copy may still have the scale and alpha of its last run, so both are set back
    // before the tweens restart.
    if (widget) Owner().SetLocalScale(engine::Vec3(1));
    for (auto& part : widgets) part->SetAlpha(1);
    for (auto& tween : tweens) {
        tween->SetEnabled(true);
        tween->ResetToBeginning();
        tween->PlayForward();
    }
    for (ClockParticles* part : particles) part->Play();
    if (particleRoot) {
        particleRoot->Renderer().SetEnabled(true);
        particleRoot->SetTime(0);
        particleRoot->Clear();
        particleRoot->Play();
    }
}

void AutoRecycleAfterSecond::Update() {
    if (timeLimit == 0) return;
    time += CTSDeltaTimer::deltaTime;
    // After RecycleAfter(2), steps of 0.5 seconds end the effect in the fourth Update().
    if (time >= timeLimit) ResetAndRecycle();
}

void AutoRecycleAfterSecond::ResetAndRecycle() {
    timeLimit = time = 0;
    for (ClockParticles* part : particles) part->Stop();
    if (particleRoot) {
        particleRoot->Pause();
        particleRoot->SetTime(0);
        particleRoot->Clear();
        particleRoot->Renderer().SetEnabled(false);
    }
    ObjectPool::Recycle(*this);
}

// RecycleAfter() enables all tweens again, so call this after it to keep the alpha tweens off.
void AutoRecycleAfterSecond::SetParticleActive(bool active) {
    if (particleRoot) Owner().SetActive(active);
    // The cast throws std::bad_cast if the object is not also an engine::Component, so classes
    // that implement ClockParticles have to derive from both.
    for (ClockParticles* part : particles) dynamic_cast<engine::Component&>(*part).Owner().SetActive(active);
    for (auto& tween : tweens) {
        if (dynamic_cast<engine::TweenAlpha*>(tween.Get())) tween->SetEnabled(active);
    }
}

}  // namespace pimlo
