#pragma once
#include <string_view>
#include <vector>
#include "engine/math/Math.h"

namespace pimlo {

/// A point that cars pass on their way from start to end.
struct RoadPathPoint {
    engine::Vec3 position{0};
    int heading = 0;
};

/// The section behind a map's "#". A damaged point is left out, and the log names it.
std::vector<RoadPathPoint> ReadRoadPath(std::string_view roadPath);

}  // namespace pimlo
