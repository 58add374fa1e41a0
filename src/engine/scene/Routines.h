#pragma once
#include <cstddef>
#include <vector>
#include "engine/scene/Routine.h"

namespace engine {

class Component;

/// All started routines. Each frame resumes them in the order in which they were started.
class Routines {
public:
    enum class Kind { Bound, Free, DelayedCall };
    RoutineHandle Start(Component& owner, Routine routine, Kind kind);
    static void Stop(RoutineHandle handle);
    /// Stops all routines of `owner` for which `is(promise)` holds.
    template <class F>
    void StopIf(const Object& owner, F is) {
        for (Routine& routine : running) {
            Routine::promise_type& promise = routine.frame.promise();
            if (promise.owner.Get() == &owner && is(promise)) promise.stopped = true;
        }
    }

    /// Resumes the routines whose wait is over. `atEnd` selects those that wait for FrameEnd; the others run during the frame.
    void Run(bool atEnd);
    /// Frees ended routines. The destructors of their locals may call back into the world.
    void Sweep();
    std::size_t Count() const { return running.size(); }

private:
    static bool HasEnded(const Routine::promise_type& routine);
    static bool IsOver(const Routine::promise_type& routine, bool atEnd);

    std::vector<Routine> running, ended;
};

}  // namespace engine
