#pragma once
#include <functional>
#include "engine/base/Callback.h"
#include "engine/motion/Easing.h"
#include "engine/scene/Component.h"

namespace engine {

NAMED_ENUM(TweenLoop, once, loop, toAndFro)

/// Moves a value of its object from a start to an end. It runs while the component is enabled: enabling continues from the current value,
/// disabling stops there. On a hidden object it waits.
class UiTween : public Component {
    struct Description;

public:
    float duration = 1;
    float delay = 0;  // seconds before each run, in both directions
    Ease ease = Ease::linear;

    /// Starts from the current value. `then` is called at the end of this run, if it gets there.
    void Play(bool forward, std::function<void()> then = {});
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    /// Sets the start value at once.
    void ResetToBeginning();

    // For scripted sequences: plays once from start to end, or stays at one of them.
    void Run(std::function<void()> then = {});
    void StandAtStart() { Stand(0); }
    void StandAtEnd() { Stand(1); }

    float Factor() const { return factor; }  // 0 at the start, 1 at the end
    void SetFactor(float to);
    bool IsForward() const { return forward; }

    /// Called at the end of each run, in either direction. Not called if the tween is disabled before.
    Event<> onFinished;

protected:
    void OnEnable() override;
    void Animate() override;
    virtual void Apply(float eased) = 0;

private:
    void ApplyFactor();
    void Turn();
    void Stand(float at);

    std::function<void()> next;

    TweenLoop loop = TweenLoop::once;
    float factor = 0, waited = 0;
    bool forward = true;
    bool begun = false;  // false until the first step of a run, which shows its start value however long the last frame took
};

}  // namespace engine
