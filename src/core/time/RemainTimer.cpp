/*
 * Derives the remaining time from the real time of the last Set() instead of counting ticks, so
 * time spent inactive counts too. A routine refreshes the label and finally calls `onEnd`.
 */
#include "core/time/RemainTimer.h"
#include <algorithm>
#include "core/time/TimeUtil.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Label.h"

namespace pimlo {

using engine::Seconds;
using engine::world;

DESCRIBE(RemainTimer) { FIELDS(lbTime, limit); }

void RemainTimer::Awake() { lbTime->Owner().SetActive(false); }

void RemainTimer::OnEnable() {
    if (startUpdateTime) StartUpdateTime();
}

void RemainTimer::Set(int seconds) {
    remain = seconds;
    updated = world.realTime;
    visible = remain < limit;
    lbTime->Owner().SetActive(visible);
    StartUpdateTime();
}

// Ten seconds set 3.4 seconds ago leave 6.6, shown as 7. Never negative.
int RemainTimer::remainTime() const { return remain == 0 ? 0 : std::max(0, engine::RoundToInt(remain - (world.realTime - updated))); }

void RemainTimer::Stop() {
    remain = 0;
    StopUpdateTime();
}

void RemainTimer::StartUpdateTime() {
    // Ends a routine that still runs, so that `onEnd` is not called twice. It also clears
    // startUpdateTime, which must therefore be set afterwards.
    StopUpdateTime();
    startUpdateTime = true;
    updateTime = StartRoutine(UpdateTime());
}

void RemainTimer::StopUpdateTime() {
    StopRoutine(updateTime);
    startUpdateTime = false;
}

engine::Routine RemainTimer::UpdateTime() {
    do {
        ShowTime();
        co_await Seconds{0.2f};
    } while (remainTime() > 0);
    onEnd();
}

void RemainTimer::ShowTime() {
    if (visible) lbTime->SetText(TimeUtil::ConvertTime(remainTime()));
}

}  // namespace pimlo
