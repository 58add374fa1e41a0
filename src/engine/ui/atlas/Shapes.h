#pragma once
#include <string_view>

namespace engine {

/// Plain shapes of the panels: star, cross, plus, check, arrow, play, chevron, pause, again, rays ...
bool IsShape(std::string_view name);

/// Draws the shape into the atlas as distances; its square is one em wide.
int DrawShape(std::string_view name);

/// From the shape's edge, negative inside; the shape lies in a square from −1 to 1, y up.
float ShapeDistance(std::string_view name, float x, float y);

}  // namespace engine
