/*
 * Prepares flat outlines for being made into solids: rounds their corners into arcs with normals,
 * finds their direction, measures distances to them and fills them with triangles. Normals point
 * to the right of the direction of travel, which is outwards for a counter-clockwise outline;
 * filling needs that direction as well. Where a corner stays sharp, RoundCorners() stores it twice
 * with different normals, and the functions for polygons cope with such double points.
 */
#include "engine/draw/solids/Outline.h"
#include <algorithm>
#include <cmath>

namespace engine::solids {

constexpr float quarterTurn = 1.57079633f;

static Vec2 RightOf(Vec2 direction) { return {direction.y, -direction.x}; }
// Positive if `b` points to the left of `a`.
static float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

/// Arcs of a few pixels get only one or two edges, whatever `steps` says.
static int StepsFor(float radius, float turn, int steps) {
    if (radius < 0.035f) steps = std::min(steps, radius > 0.02f ? 2 : 1);
    // `steps` is meant per quarter turn: 2 steps give 2 edges for a quarter and 4 for a half.
    // Subtracting 0.01 keeps rounding errors from adding an edge.
    return std::max(1, int(std::ceil(steps * std::abs(turn) / quarterTurn - 0.01f)));
}

/// Replaces the corner `at` between two edges by an arc, which takes at most the length `room` from each.
static void AddArc(std::vector<PathPoint>& path, Vec2 at, Vec2 into, Vec2 outOf, float radius, float room, int steps) {
    Vec2 normalIn = RightOf(into), normalOut = RightOf(outOf);
    float turn = std::atan2(Cross(into, outOf), glm::dot(into, outOf));
    // Almost straight on: one point with the average normal is enough.
    if (std::abs(turn) < 0.02f) {
        path.push_back({at, glm::normalize(normalIn + normalOut)});
        return;
    }
    // An arc touches its edges at radius * tan(turn / 2) from the corner. If there is less room,
    // the radius shrinks to fit: a quarter turn with radius 0.1 but room for 0.05 gets radius
    // 0.05.
    float half = std::tan(std::abs(turn) / 2), cut = std::min(radius * half, room);
    radius = cut / half;
    if (radius < 1e-4f) {  // a sharp corner: each edge keeps its own normal
        path.push_back({at, normalIn});
        path.push_back({at, normalOut});
        return;
    }
    // The centre lies to the left in a left turn and to the right in a right turn. The sign covers
    // both, while the normals keep pointing to the right.
    float side = turn > 0 ? radius : -radius;
    Vec2 centre = at - into * cut - normalIn * side;
    int count = StepsFor(radius, turn, steps);
    for (int i = 0; i <= count; ++i) {
        float angle = turn * i / count, c = std::cos(angle), s = std::sin(angle);
        Vec2 normal(normalIn.x * c - normalIn.y * s, normalIn.x * s + normalIn.y * c);
        path.push_back({centre + normal * side, normal});
    }
}

// Splits long edges into equal pieces by adding points between their ends. With a limit of 0.1, an
// edge of 0.25 gets 2 cuts and so 3 pieces of 0.083. Double points at sharp corners have no length
// between them and get no cut.
static std::vector<PathPoint> CutLongRuns(const std::vector<PathPoint>& path, bool closed, float longest) {
    std::vector<PathPoint> out;
    std::size_t count = path.size();
    for (std::size_t i = 0; i < count; ++i) {
        out.push_back(path[i]);
        if (!closed && i + 1 == count) break;
        const PathPoint& next = path[(i + 1) % count];
        int cuts = int(glm::length(next.at - path[i].at) / longest);
        for (int k = 1; k <= cuts; ++k) {
            float t = float(k) / float(cuts + 1);
            out.push_back({glm::mix(path[i].at, next.at, t), glm::normalize(glm::mix(path[i].normal, next.normal, t))});
        }
    }
    return out;
}

// Neighbouring points must differ, as an edge without length has no direction. An open path keeps
// its two ends as they are, each with the normal of its only edge.
std::vector<PathPoint> RoundCorners(const Outline& outline, bool closed, Fineness fine) {
    std::vector<PathPoint> path;
    int count = int(outline.size());
    // Wraps around at both ends, so that -1 is the last point.
    auto point = [&](int i) { return Vec2(outline[(i + count) % count].x, outline[(i + count) % count].y); };
    for (int i = 0; i < count; ++i) {
        Vec2 at = point(i), in = at - point(i - 1), out = point(i + 1) - at;
        if (!closed && i == 0) {
            path.push_back({at, RightOf(glm::normalize(out))});
        } else if (!closed && i == count - 1) {
            path.push_back({at, RightOf(glm::normalize(in))});
        } else {  // neighbouring corners share an edge half and half; next to an open end, a corner can have all of it
            float before = glm::length(in) * (!closed && i == 1 ? 0.999f : 0.499f);
            float after = glm::length(out) * (!closed && i == count - 2 ? 0.999f : 0.499f);
            AddArc(path, at, glm::normalize(in), glm::normalize(out), outline[i].rounding, std::min(before, after), fine.steps);
        }
    }
    // A limit of 1e8 or more stands for none.
    return fine.longest < 1e8f ? CutLongRuns(path, closed, fine.longest) : path;
}

// Sums up twice the signed area, which is positive for counter-clockwise outlines. A unit square
// gives 2 or -2. Roundings are ignored.
bool IsClockwise(const Outline& outline) {
    float area = 0;
    for (std::size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++)
        area += Cross({outline[j].x, outline[j].y}, {outline[i].x, outline[i].y});
    return area < 0;
}

// Negative inside, positive outside. The nearest edge gives the size; the sign flips with each
// edge that a ray from the point towards +x crosses.
float DistanceToPolygon(const std::vector<Vec2>& polygon, Vec2 point) {
    float nearest = 1e9f, side = 1;
    for (std::size_t i = 0, j = polygon.size() - 1; i < polygon.size(); j = i++) {
        Vec2 edge = polygon[j] - polygon[i], to = point - polygon[i];
        float length = glm::dot(edge, edge);
        // For double points there is no edge to project onto, only the point itself.
        Vec2 off = length > 1e-12f ? to - edge * glm::clamp(glm::dot(to, edge) / length, 0.0f, 1.0f) : to;
        nearest = std::min(nearest, glm::dot(off, off));
        // `>=` on one end and `<` on the other count a corner at exactly this height for one of
        // its edges, not for both.
        bool above = point.y >= polygon[i].y, below = point.y<polygon[j].y, left = Cross(edge, to)> 0;
        if (above == below && below == left) side = -side;
    }
    return side * std::sqrt(nearest);
}

/// How well a corner can be cut off as a triangle: 0 if it cannot, more for triangles that are less narrow.
static float EarQuality(const std::vector<Vec2>& polygon, const std::vector<std::uint32_t>& rest, std::size_t i) {
    std::size_t count = rest.size();
    Vec2 a = polygon[rest[(i + count - 1) % count]], b = polygon[rest[i]], c = polygon[rest[(i + 1) % count]];
    float area = Cross(b - a, c - a);
    // Corners that are flat or bend inwards are no ears.
    if (area <= 1e-10f) return 0;
    for (std::uint32_t other : rest) {
        Vec2 p = polygon[other];
        // Compares places, not indices, because other corners may lie on the same spot as these.
        if (p == a || p == b || p == c) continue;
        if (Cross(b - a, p - a) >= 0 && Cross(c - b, p - b) >= 0 && Cross(a - c, p - c) >= 0) return 0;
    }
    float round = glm::length(a - b) + glm::length(b - c) + glm::length(c - a);
    // Dividing by the squared perimeter makes the size irrelevant. An equilateral triangle gets
    // about 0.096, a right-angled one with sides 1 and 0.1 only 0.023.
    return area / (round * round);
}

// Cuts off the best ear again and again until two corners are left, so n corners give at most n -
// 2 triangles. The results are indices into `polygon` as it was passed. The effort grows with the
// cube of the number of corners.
std::vector<std::uint32_t> FillPolygon(const std::vector<Vec2>& polygon) {
    std::vector<std::uint32_t> rest, triangles;
    for (std::uint32_t i = 0; i < polygon.size(); ++i)  // sharp corners are stored twice
        if (glm::length(polygon[i] - polygon[i ? i - 1 : polygon.size() - 1]) > 1e-6f) rest.push_back(i);
    while (rest.size() > 2) {
        std::size_t best = 0, count = rest.size();
        float quality = 0;
        for (std::size_t i = 0; i < count; ++i)
            if (float q = EarQuality(polygon, rest, i); q > quality) best = i, quality = q;
        if (quality == 0) break;  // what is left has no area
        triangles.insert(triangles.end(), {rest[(best + count - 1) % count], rest[best], rest[(best + 1) % count]});
        rest.erase(rest.begin() + std::ptrdiff_t(best));
    }
    return triangles;
}

}  // namespace engine::solids
