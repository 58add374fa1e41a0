#pragma once
#include <functional>
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace pimlo {

/// Shows how long something still lasts, and tells when it is over. It counts real time, also while it is hidden.
class RemainTimer : public engine::Component {
    struct Description;

public:
    /// Seconds to wait at least before asking a server again: by its own clock the time may be up already when it says how long it is.
    static constexpr int SOONEST = 3;

    void Init(std::function<void()> onEnd) { this->onEnd = std::move(onEnd); }
    void Set(int seconds);
    /// The label keeps its last text.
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
    int limit = 31 * 24 * 60 * 60;  // what lasts as long is not shown

    bool visible = false;
    int remain = 0;      // of the last Set
    double updated = 0;  // the real time then
    bool startUpdateTime = false;
    engine::RoutineHandle updateTime;
    std::function<void()> onEnd = [] {};
};

}  // namespace pimlo
