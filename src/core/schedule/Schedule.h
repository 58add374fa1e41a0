#pragma once
#include <functional>
#include <memory>
#include <vector>

namespace pimlo {

/// A step of a show: a tween, a wait, a popup. Both actions call back once, when they are done.
struct Schedule {
    using Done = std::function<void()>;
    std::function<void(Done)> play;
    std::function<void(Done)> skip;  // brings it to its end state
};

/// Plays steps one after another, one new step a frame at most; or skips all that are left.
/// Its end is told in every case, even if there was nothing to do: the show around it goes on with that.
class ScheduleControl {
public:
    void AddSchedule(Schedule schedule);
    void AddSchedule(const std::vector<Schedule>& schedules);

    void Play(Schedule::Done onEnd);
    /// From the current step on. Whoever waits for the end of playing hears nothing more.
    void Skip(Schedule::Done onEnd);
    void StopPlaying();
    /// Whoever it belongs to goes: nobody hears of it any more.
    void Abandon();

    int CurScheduleIndex() const { return list->current; }  // -1: all have played

private:
    /// Outlives the control if a step is still under way.
    struct List {
        std::vector<Schedule> steps;
        int current = 0;
        int playId = 0;  // a routine that finds another one than its own has been stopped
        bool isAbandoned = false;
    };
    struct Routines;
    std::shared_ptr<List> list = std::make_shared<List>();
};

}  // namespace pimlo
