#pragma once
#include <functional>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace pimlo {

/// Label with a number that counts up or down to its new value: `coins->Plus(50)`.
class NumberPlusActor : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;

    void Init(double from);
    void SetNumberDirectly(double num);  // changes the label only, not the value that Plus() adds to
    double GetCurNumber() const { return cur; }

    /// Counts on by `plusNum`, also while an earlier count is running. Pauses at each of the `delayNums` (ascending) on its way up. Calls
    /// `onEnd` when the new value is shown, unless another Plus(), Stop() or deactivation comes first.
    void Plus(double plusNum) { Plus(plusNum, DEFAULT_DURATION, {}, {}); }
    void Plus(double plusNum, Action onEnd) { Plus(plusNum, DEFAULT_DURATION, {}, std::move(onEnd)); }
    void Plus(double plusNum, float duration, Action onEnd) { Plus(plusNum, duration, {}, std::move(onEnd)); }
    void Plus(double plusNum, float duration, std::vector<int> delayNums, Action onEnd);
    void Stop() { StopRoutine(count); }

protected:
    void OnDisable() override;

private:
    static constexpr float DELAY = 0.5f, DEFAULT_DURATION = 0.8f;  // seconds
    engine::Routine CountUp(std::vector<int> delayNums);
    engine::Routine CountDown();
    double Step() const;
    void Show(double num);
    void End();

    engine::Ref<engine::Label> lblNumber;
    double from = 0, to = 0, cur = 0;
    float duration = 0;
    Action onEnd;
    engine::RoutineHandle count;
};

}  // namespace pimlo
