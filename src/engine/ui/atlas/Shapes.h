#pragma once
#include <string_view>

namespace engine {

/// Plain shapes of the panels: star, cross, plus, check, arrow, play, chevron, pause, again, rays ...
bool IsShape(std::string_view name);

/// Draws the shape into the atlas as a distance field, one em wide, and returns its number.
int DrawShape(std::string_view name);

/// Distance of a point from the shape's edge, negative inside. The shape lies in a square from -1 to 1, with y up.
float ShapeDistance(std::string_view name, float x, float y);

}  // namespace engine
