#pragma once
#include <cstddef>
#include <vector>
#include "engine/scene/Routine.h"

namespace engine {

class Component;

/// The started routines, in the order in which they were started and go on.
class Routines {
public:
    enum class Kind { Bound, Free, DelayedCall };
    RoutineHandle Start(Component& owner, Routine routine, Kind kind);
    static void Stop(RoutineHandle handle);
    /// Stops those of an owner for which `is` holds.
    template <class F>
    void StopIf(const Object& owner, F is) {
        for (Routine& routine : running) {
            Routine::promise_type& promise = routine.frame.promise();
            if (promise.owner.Get() == &owner && is(promise)) promise.stopped = true;
        }
    }

    /// Resumes what is due: during the frame, or at its end.
    void Run(bool atEnd);
    /// Frees ended ones. What they own may call back into the world.
    void Sweep();
    std::size_t Count() const { return running.size(); }

private:
    static bool HasEnded(const Routine::promise_type& routine);
    static bool IsOver(const Routine::promise_type& routine, bool atEnd);

    std::vector<Routine> running, ended;
};

}  // namespace engine
