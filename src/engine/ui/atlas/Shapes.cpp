/*
 * Describes simple symbols as strokes and polygons, and draws them into the atlas as distance
 * fields like those of letters. Coordinates have their origin in the centre and y upwards.
 * DrawShape asks ShapeDistance for each pixel, which takes the smallest distance to the forms of
 * that name, so forms that share a name merge into one symbol.
 */
#include "engine/ui/atlas/Shapes.h"
#include <algorithm>
#include <cmath>
#include <vector>
#include "engine/ui/atlas/Atlas.h"

namespace engine {

namespace {

struct Point {
    float x, y;
};

/// A stroke, or a polygon if it is solid, widened by `round`. A shape can consist of several.
struct Form {
    std::string_view name;
    float round;
    bool solid;
    std::vector<Point> points;
};

std::vector<Point> Star(float outer, float inner, int rays, float low) {
    std::vector<Point> points;
    // Outer and inner points alternate, clockwise from the top. With 5 rays there are 10 points,
    // 36 degrees apart; for "star" the first is {0, 0.73}, which is 0.78 less `low`.
    for (int i = 0; i < 2 * rays; ++i) {
        float angle = float(i) * 3.14159265f / float(rays), r = i % 2 ? inner : outer;
        points.push_back({std::sin(angle) * r, std::cos(angle) * r - low});
    }
    return points;
}

std::vector<Point> Arc(float from, float to, float r) {
    std::vector<Point> points;
    // 24 steps give 25 points, so both ends are included. Angles are in radians, counterclockwise
    // from the right.
    for (int i = 0; i <= 24; ++i) {
        float angle = from + (to - from) * float(i) / 24;
        points.push_back({std::cos(angle) * r, std::sin(angle) * r});
    }
    return points;
}

std::vector<Point> Heart() {
    std::vector<Point> points;
    // 40 steps make a full turn. The first point is not repeated at the end, since DistanceToForm
    // closes solid forms itself.
    for (int i = 0; i < 40; ++i) {
        float t = float(i) * 0.15707963f, s = std::sin(t);
        points.push_back(
            {0.78f * s * s * s, 0.05f * (13 * std::cos(t) - 5 * std::cos(2 * t) - 2 * std::cos(3 * t) - std::cos(4 * t)) + 0.08f});
    }
    return points;
}

/// An eighth of a disc, with its tip below.
std::vector<Point> Slice() {
    constexpr float EIGHTH = 0.78539816f, STRAIGHT_UP = 1.57079633f;
    std::vector<Point> points = Arc(STRAIGHT_UP - EIGHTH / 2, STRAIGHT_UP + EIGHTH / 2, 1.8f);
    points.push_back({0, 0});
    // Moves the tip from the origin to -0.9 and the top of the arc from 1.8 to 0.9, which centres
    // the slice.
    for (Point& point : points) point.y -= 0.9f;
    return points;
}

const std::vector<Form>& Forms() {
    // The points of "dot" differ by 0.001 because DistanceToForm divides by the squared length of
    // an edge. With two equal points the result would not be a number, and the dot would vanish.
    static const std::vector<Form> forms{
        {"star", 0.16f, true, Star(0.78f, 0.43f, 5, 0.05f)},
        {"burst", 0.08f, true, Star(0.88f, 0.7f, 14, 0)},
        {"heart", 0.04f, true, Heart()},
        {"dot", 0.8f, false, {{0, 0}, {0.001f, 0}}},
        {"cross", 0.2f, false, {{-0.45f, -0.45f}, {0.45f, 0.45f}}},
        {"cross", 0.2f, false, {{-0.45f, 0.45f}, {0.45f, -0.45f}}},
        {"plus", 0.2f, false, {{-0.6f, 0}, {0.6f, 0}}},
        {"plus", 0.2f, false, {{0, -0.6f}, {0, 0.6f}}},
        {"minus", 0.2f, false, {{-0.6f, 0}, {0.6f, 0}}},
        {"check", 0.18f, false, {{-0.58f, -0.02f}, {-0.18f, -0.42f}, {0.58f, 0.42f}}},
        {"arrow",
         0.1f,
         true,
         {{0, 0.8f}, {0.72f, 0.02f}, {0.28f, 0.02f}, {0.28f, -0.7f}, {-0.28f, -0.7f}, {-0.28f, 0.02f}, {-0.72f, 0.02f}}},
        {"triangle", 0.1f, true, {{-0.72f, 0.5f}, {0.72f, 0.5f}, {0, -0.72f}}},
        {"play", 0.1f, true, {{-0.5f, 0.62f}, {0.6f, 0}, {-0.5f, -0.62f}}},
        {"slice", 0.01f, true, Slice()},
        {"chevron", 0.17f, false, {{-0.25f, 0.55f}, {0.3f, 0}, {-0.25f, -0.55f}}},
        {"pause", 0.17f, false, {{-0.3f, 0.45f}, {-0.3f, -0.45f}}},
        {"pause", 0.17f, false, {{0.3f, 0.45f}, {0.3f, -0.45f}}},
        {"again", 0.13f, false, Arc(0.9f, 6.0f, 0.52f)},
        {"again", 0.06f, true, {{0.18f, 0.3f}, {0.75f, 0.24f}, {0.62f, 0.8f}}},
    };
    return forms;
}

float DistanceToForm(const Form& form, Point p) {
    float best = 1e9f;
    bool inside = false;
    auto& points = form.points;
    // A polygon starts with the edge from its last point to its first; a stroke stays open and
    // starts at its second point.
    for (std::size_t i = form.solid ? 0 : 1; i < points.size(); ++i) {
        Point a = points[i ? i - 1 : points.size() - 1], b = points[i];
        Point edge{b.x - a.x, b.y - a.y}, way{p.x - a.x, p.y - a.y};
        float along = std::clamp((way.x * edge.x + way.y * edge.y) / (edge.x * edge.x + edge.y * edge.y), 0.f, 1.f);
        best = std::min(best, std::hypot(way.x - edge.x * along, way.y - edge.y * along));
        // Counts the edges that cross a line from p to the right; an odd number means inside. The
        // first condition also rules out horizontal edges, so edge.y is not 0 in the division.
        if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + edge.x * (p.y - a.y) / edge.y) inside = !inside;
    }
    // Negative inside. For a stroke with `round` 0.2, a point 0.5 from its middle line gets 0.3,
    // and one on the line -0.2.
    return (form.solid && inside ? -best : best) - form.round;
}

}  // namespace

bool IsShape(std::string_view name) {
    return std::any_of(Forms().begin(), Forms().end(), [&](const Form& form) { return form.name == name; });
}

float ShapeDistance(std::string_view name, float x, float y) {
    float distance = 1e9f;
    for (const Form& form : Forms())
        if (form.name == name) distance = std::min(distance, DistanceToForm(form, {x, y}));
    return distance;
}

int DrawShape(std::string_view name) {
    constexpr int SIZE = 112;   // width and height in pixels
    constexpr float HALF = 48;  // pixels for a length of 1: twice the resolution of letters, so that large stars stay exact
    int channel = Atlas::NextChannel();
    // A length of 1 is half an em, so a pixel is 1/96 em. The picture is about 1.17 em wide and
    // starts at -0.58, which puts its centre at the origin.
    int index = Atlas::Add(SIZE, SIZE, channel, -SIZE / HALF / 4, -SIZE / HALF / 4, 0.5f / HALF);
    if (index < 0) return -1;
    for (int y = 0; y < SIZE; ++y)
        for (int x = 0; x < SIZE; ++x) {
            // Measures from the middle of the pixel, with y reversed because rows run downwards. A
            // distance of 1 is 24 letter pixels.
            float letterPixels =
                ShapeDistance(name, (float(x) + 0.5f - SIZE / 2) / HALF, (SIZE / 2 - float(y) - 0.5f) / HALF) * Atlas::EM / 2;
            // The edge gets 0.5, stored as 128. Eight letter pixels outside give 0, eight inside
            // 255, and four outside 64.
            float value = std::clamp(0.5f - letterPixels / (2 * Atlas::REACH), 0.f, 1.f);
            Atlas::Pixel(Atlas::Get(index), x, y)[channel] = std::uint8_t(value * 255 + 0.5f);
        }
    return index;
}

}  // namespace engine
