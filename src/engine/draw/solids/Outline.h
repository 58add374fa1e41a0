#pragma once
#include "engine/draw/solids/Shapes.h"

namespace engine::solids {

/// A point of an outline whose corners have been replaced by arcs. The normal points to the right of its direction.
struct PathPoint {
    Vec2 at, normal;
};

std::vector<PathPoint> RoundCorners(const Outline& outline, bool closed, Fineness fine);
bool IsClockwise(const Outline& outline);
float DistanceToPolygon(const std::vector<Vec2>& polygon, Vec2 point);
/// Cuts a counter-clockwise polygon into triangles.
std::vector<std::uint32_t> FillPolygon(const std::vector<Vec2>& polygon);

}  // namespace engine::solids
