#pragma once
#include <utility>
#include "engine/scene/Routine.h"

namespace pimlo {

/// A routine that its owner advances manually and can stop at any time, even from within the routine.
class StoppableCoroutine {
public:
    explicit StoppableCoroutine(engine::Routine generator) : generator(std::move(generator)) {}

    /// Runs to the next wait. Returns false once the routine has ended or was stopped.
    bool Step() { return !isStopped && generator.Step(); }
    void Stop() { isStopped = true; }

private:
    engine::Routine generator;
    bool isStopped = false;
};

}  // namespace pimlo
