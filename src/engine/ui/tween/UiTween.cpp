#include "engine/ui/tween/UiTween.h"
#include <algorithm>
#include <utility>
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

namespace engine {

DESCRIBE(UiTween) {
    FIELDS(duration, delay, ease, loop);
    OPERATIONS(PlayForward, PlayReverse, ResetToBeginning);
}

void UiTween::Play(bool toEnd, std::function<void()> then) {
    forward = toEnd;
    next = std::move(then);
    // If it is reversed half-way, it turns back at once. From either end, the delay comes first.
    if (factor <= 0 || factor >= 1) waited = 0, begun = false;
    SetEnabled(true);
}

void UiTween::SetFactor(float to) {
    factor = std::clamp(to, 0.f, 1.f);
    waited = 0;
    begun = false;
}

void UiTween::ResetToBeginning() {
    SetFactor(0);
    ApplyFactor();
}

void UiTween::Run(std::function<void()> then) {
    ResetToBeginning();
    Play(true, std::move(then));
}

void UiTween::Stand(float at) {
    next = {};
    SetFactor(at);
    SetEnabled(false);
    ApplyFactor();
}

void UiTween::ApplyFactor() { Apply(Eased(ease, factor, 1)); }

/// Shows the start value at once: the first step follows in the next frame, and this one would still show the object at its end.
void UiTween::OnEnable() {
    if (!begun) ApplyFactor();
}

void UiTween::Animate() {
    float step = begun ? world.deltaTime : 0;
    if (!std::exchange(begun, true)) ApplyFactor();
    if (waited < delay) {
        waited += step;
        if (waited < delay) return;
        step = waited - delay;
    }
    float way = duration > 0 ? step / duration : 1;
    factor += forward ? way : -way;
    bool ended = forward ? factor >= 1 : factor <= 0;
    if (ended && loop != TweenLoop::once) {
        Turn();
        ended = false;
    }
    factor = std::clamp(factor, 0.f, 1.f);
    ApplyFactor();
    if (!ended) return;
    begun = false;
    waited = 0;
    SetEnabled(false);
    const auto then = std::exchange(next, {});
    onFinished();  // may start it again
    if (then) then();
}

void UiTween::Turn() {
    if (loop == TweenLoop::loop)
        factor += forward ? -1 : 1;
    else
        forward = !forward;
}

}  // namespace engine
