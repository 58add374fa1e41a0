#pragma once
#include "engine/math/Math.h"

namespace pimlo {

/// Rotation over a given time, eased at both ends.
struct SmoothRotation {
    void Start(engine::Vec3 fromAngles, engine::Vec3 toAngles, float seconds);
    void Advance(float seconds);

    bool active = false;
    float duration = 0;
    engine::Quat now = engine::noRotation;

private:
    engine::Quat from = engine::noRotation, to = engine::noRotation;
    float elapsed = 0;
};

}  // namespace pimlo
