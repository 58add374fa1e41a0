/*
 * Plus raises the goal `to` and starts a routine that moves `cur` towards it frame by frame and
 * shows it rounded. Stop leaves `cur` where it is, so the next count goes on from there.
 */
#include "ui/widgets/NumberPlusActor.h"
#include <algorithm>
#include <cmath>
#include <utility>
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace pimlo {

using engine::Frames;
using engine::Seconds;
using engine::world;

DESCRIBE(NumberPlusActor) { FIELDS(lblNumber); }

void NumberPlusActor::Init(double num) {
    Stop();
    from = to = cur = num;
    Show(num);
}

void NumberPlusActor::SetNumberDirectly(double num) { Show(num); }
void NumberPlusActor::Show(double num) {
    if (lblNumber) lblNumber->SetText(engine::Format("{0:N0}", std::nearbyint(num)));
}

void NumberPlusActor::Plus(double plusNum, float seconds, std::vector<int> delayNums, Action then) {
    Stop();
    duration = seconds;
    onEnd = std::move(then);
    // Adds to the old goal, not to `cur`: Plus(50) from 100, broken off at 120 by Plus(30), goes
    // on from 120 to 180.
    to += plusNum;
    if (IsActive()) {
        count = StartRoutine(plusNum >= 0 ? CountUp(std::move(delayNums)) : CountDown());
    } else {
        Show(cur = to);
        End();
    }
}

/// Deactivation ends the count, so the final value is shown at once.
void NumberPlusActor::OnDisable() {
    if (count.IsRunning()) Show(cur = to);
}

void NumberPlusActor::End() {
    // Empties `onEnd` before the call, so that an action set by the callback itself is not lost.
    if (const Action then = std::exchange(onEnd, {})) then();
}

/// Change per frame. Assumes 60 frames per second if deltaTime is 0, as in a scene's first frame or while the game is paused.
double NumberPlusActor::Step() const {
    const float frame = world.deltaTime > 0 ? world.deltaTime : 1 / 60.f;
    // 96 to go in 0.8 s at 60 frames per second makes 48 steps of 2. The minimum of 1 keeps short
    // durations from overshooting.
    return (to - cur) / std::max(duration / frame, 1.f);
}

engine::Routine NumberPlusActor::CountUp(std::vector<int> delayNums) {
    const double step = Step();
    // Skips the pauses at or below the current number.
    auto next = std::ranges::upper_bound(delayNums, cur);
    while (cur != to) {
        cur += step;
        const bool pauses = next != delayNums.end() && cur >= *next;
        if (pauses) cur = *next++;
        // Lands exactly on `to`, which the loop condition needs to end.
        cur = std::min(cur, to);
        Show(cur);
        if (pauses) co_await Seconds{DELAY};
        co_await Frames{1};
    }
    End();
}

engine::Routine NumberPlusActor::CountDown() {
    const double step = Step();
    while (cur != to) {
        cur = std::max(cur + step, to);
        Show(cur);
        co_await Frames{1};
    }
    End();
}

}  // namespace pimlo
