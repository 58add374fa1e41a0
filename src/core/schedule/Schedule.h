#pragma once
#include <functional>
#include <memory>
#include <vector>

namespace pimlo {

/// One step of a ScheduleControl: a tween, a wait, a popup. Both functions must call `Done` once when they have finished.
struct Schedule {
    using Done = std::function<void()>;
    std::function<void(Done)> play;
    std::function<void(Done)> skip;  // jumps to the end state
};

/// Plays steps one after another, starting at most one per frame, or skips all that are left.
/// The callbacks of Play() and Skip() are called even if there are no steps, so that the caller can go on from there.
class ScheduleControl {
public:
    void AddSchedule(Schedule schedule);
    void AddSchedule(const std::vector<Schedule>& schedules);

    void Play(Schedule::Done onEnd);
    /// Skips the current step and all that follow. The callback of Play() is not called any more.
    void Skip(Schedule::Done onEnd);
    /// Starts no further step and does not call the callback of Play().
    void StopPlaying();
    /// Call when the owner is destroyed: no callback is called any more.
    void Abandon();

    int CurScheduleIndex() const { return list->current; }  // -1 = all steps have been played

private:
    /// Shared with the running routine, which may outlive the control.
    struct List {
        std::vector<Schedule> steps;
        int current = 0;
        int playId = 0;  // changes to stop the routine that plays the steps
        bool isAbandoned = false;
    };
    struct Routines;
    std::shared_ptr<List> list = std::make_shared<List>();
};

}  // namespace pimlo
