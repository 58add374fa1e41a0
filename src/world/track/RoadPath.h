#pragma once
#include <string_view>
#include <vector>
#include "engine/math/Math.h"

namespace pimlo {

/// A point that cars pass on their way from start to finish.
struct RoadPathPoint {
    engine::Vec3 position{0};
    int heading = 0;  // index in Constants::DIRECTIONS
};

/// Parses the section of a map text after "#". Damaged points are logged and left out.
std::vector<RoadPathPoint> ReadRoadPath(std::string_view roadPath);

}  // namespace pimlo
