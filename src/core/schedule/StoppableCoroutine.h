#pragma once
#include <utility>
#include "engine/scene/Routine.h"

namespace pimlo {

/// A routine that its owner advances by hand and may cut off at any time, also from inside.
class StoppableCoroutine {
public:
    explicit StoppableCoroutine(engine::Routine generator) : generator(std::move(generator)) {}

    /// Is there more?
    bool Step() { return !isStopped && generator.Step(); }
    void Stop() { isStopped = true; }

private:
    engine::Routine generator;
    bool isStopped = false;
};

}  // namespace pimlo
