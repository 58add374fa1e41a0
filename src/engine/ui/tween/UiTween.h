#pragma once
#include <functional>
#include "engine/base/Callback.h"
#include "engine/motion/Easing.h"
#include "engine/scene/Component.h"

namespace engine {

NAMED_ENUM(TweenLoop, once, loop, toAndFro)

/// Moves one value of its object from a start to an end. It runs while the component is enabled: enabling plays on from where it stands,
/// disabling freezes it, and on a hidden object it waits.
class UiTween : public Component {
    struct Description;

public:
    float duration = 1;
    float delay = 0;  // before each run, in both directions; it waits where it starts
    Ease ease = Ease::linear;

    /// From where it stands; the first value comes with the next step. `then` follows at the end of this run, if it comes to it.
    void Play(bool forward, std::function<void()> then = {});
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    /// Back to the start value, at once.
    void ResetToBeginning();

    // In a show: from its start to its end, or still at one of them.
    void Run(std::function<void()> then = {});
    void StandAtStart() { Stand(0); }
    void StandAtEnd() { Stand(1); }

    float Factor() const { return factor; }  // 0 at the start, 1 at the end
    void SetFactor(float to);
    bool IsForward() const { return forward; }

    /// Once for each run, at either end; never through disabling.
    Event<> onFinished;

protected:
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
    bool begun = false;  // the first step of a run shows where it starts, however long the frame before it was
};

}  // namespace engine
