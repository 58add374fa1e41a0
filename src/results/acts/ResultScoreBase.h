#pragma once
#include <vector>
#include "engine/scene/Component.h"
#include "results/acts/Acts.h"

namespace pimlo {

class NumberPlusActor;

/// Score that counts up in several acts, which form a single act of the panel's sequence.
class ResultScoreBase : public engine::Component {
protected:
    struct Description;

public:
    virtual void Init() { InitActScheduler(); }
    virtual std::vector<Schedule> GetScheduleList() { return {}; }
    void PlayAct(Done onEnd) { scheduleControl.Play(std::move(onEnd)); }
    void SkipAct(Done onEnd) { scheduleControl.Skip(std::move(onEnd)); }

protected:
    void OnDestroy() override { scheduleControl.Abandon(); }
    void InitActScheduler();

    engine::Ref<NumberPlusActor> totalScore;

private:
    ScheduleControl scheduleControl;
};

}  // namespace pimlo
