#pragma once
#include "core/singletons/SingletonMB.h"

namespace pimlo {

/// Runs routines that belong to no component of a scene. They go on through scene changes.
class TaskRunner : public SingletonMB<TaskRunner> {
    struct Description;

public:
    /// Runs to its first wait inside this call.
    static engine::RoutineHandle Run(engine::Routine routine) { return instance().StartFreeRoutine(std::move(routine)); }
    static void Stop(engine::RoutineHandle task) {
        if (IsExistInstance()) instance().StopRoutine(task);
    }
};

}  // namespace pimlo
