#pragma once
#include <functional>
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace pimlo {

/// Countdown on a label, in real time. Calls `onEnd` when the time is up, and at every later activation until Set() or Stop().
class RemainTimer : public engine::Component {
    struct Description;

public:
    /// Minimum seconds for timers that ask a server again at their end: it may still report 0, and would be asked without a pause.
    static constexpr int SOONEST = 3;

    void Init(std::function<void()> onEnd) { this->onEnd = std::move(onEnd); }
    void Set(int seconds);
    /// Stops the countdown. The label keeps its last text.
    void Stop();
    void StartUpdateTime();
    void StopUpdateTime();

    int remainTime() const;  // seconds

protected:
    void Awake() override;
    void OnEnable() override;

private:
    engine::Routine UpdateTime();
    void ShowTime();

    engine::Ref<engine::Label> lbTime;
    int limit = 31 * 24 * 60 * 60;  // seconds; longer countdowns are not shown

    bool visible = false;
    int remain = 0;      // seconds, as passed to the last Set()
    double updated = 0;  // real time of the last Set()
    bool startUpdateTime = false;
    engine::RoutineHandle updateTime;
    std::function<void()> onEnd = [] {};
};

}  // namespace pimlo
