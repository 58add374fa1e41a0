/*
 * Plays or skips a list of steps with routines on TaskRunner that check once per frame whether the
 * current step has called its Done. Control and routines communicate through the shared list: a
 * changed playId ends playing, isAbandoned ends skipping, and current tells Skip() where playing
 * stood.
 */
#include "core/schedule/Schedule.h"
#include "core/schedule/TaskRunner.h"

namespace pimlo {

using engine::Frames;
using engine::Routine;

struct ScheduleControl::Routines {
    using ListPtr = std::shared_ptr<List>;
    using Action = std::function<void(Schedule::Done)> Schedule::*;

    /// Starts a step. Returns a flag that becomes true when the step is done.
    static std::shared_ptr<bool> Begin(const ListPtr& list, int index, Action action) {
        // Shared with the callback, so a step that finishes after its routine has ended still
        // writes to valid memory.
        auto isDone = std::make_shared<bool>(false);
        auto step = list->steps[index].*action;  // a copy: the step may add others
        step([isDone] { *isDone = true; });
        return isDone;
    }

    static Routine Play(ListPtr list, int last, Schedule::Done onEnd) {
        // The new id also ends an earlier Play() routine that is still running on this list.
        int id = ++list->playId;
        list->current = 0;
        std::shared_ptr<bool> isDone = Begin(list, 0, &Schedule::play);
        while (id == list->playId) {
            if (*isDone && list->current >= last) {
                // Set before the callback, which may call Play() again and would otherwise have
                // its new position overwritten.
                list->current = -1;
                onEnd();
                break;
            }
            if (*isDone) isDone = Begin(list, ++list->current, &Schedule::play);
            co_await Frames{1};
        }
    }

    static Routine Skip(ListPtr list, int index, int last, Schedule::Done onEnd) {
        std::shared_ptr<bool> isDone = Begin(list, index, &Schedule::skip);
        // Goes on until the last step is done: with index 1 and last 2, step 1 is skipped, then
        // step 2, then onEnd runs.
        while (!*isDone || index < last) {
            if (*isDone) isDone = Begin(list, ++index, &Schedule::skip);
            co_await Frames{1};
            if (list->isAbandoned) co_return;
        }
        onEnd();
    }
};

void ScheduleControl::AddSchedule(Schedule schedule) { list->steps.push_back(std::move(schedule)); }

void ScheduleControl::AddSchedule(const std::vector<Schedule>& schedules) {
    list->steps.insert(list->steps.end(), schedules.begin(), schedules.end());
}

void ScheduleControl::Play(Schedule::Done onEnd) {
    if (list->steps.empty()) return onEnd();
    // The last index is fixed here, so steps added during playing are not part of this run.
    TaskRunner::Run(Routines::Play(list, int(list->steps.size()) - 1, std::move(onEnd)));
}

void ScheduleControl::Skip(Schedule::Done onEnd) {
    StopPlaying();
    // Negative after a complete run, so nothing is left to skip. Before any Play() it is 0, and
    // all steps are skipped.
    if (list->steps.empty() || list->current < 0) return onEnd();
    TaskRunner::Run(Routines::Skip(list, list->current, int(list->steps.size()) - 1, std::move(onEnd)));
}

void ScheduleControl::StopPlaying() { ++list->playId; }

void ScheduleControl::Abandon() {
    StopPlaying();
    list->isAbandoned = true;
}

}  // namespace pimlo
