#pragma once
#include "core/singletons/SingletonMB.h"

namespace pimlo {

/// Runs routines that do not belong to a component of a scene. They continue across scene changes.
class TaskRunner : public SingletonMB<TaskRunner> {
    struct Description;

public:
    /// Starts the routine. It runs up to its first wait before this call returns.
    static engine::RoutineHandle Run(engine::Routine routine) { return instance().StartFreeRoutine(std::move(routine)); }
    static void Stop(engine::RoutineHandle task) {
        if (IsExistInstance()) instance().StopRoutine(task);
    }
};

}  // namespace pimlo
