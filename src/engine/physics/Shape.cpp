/*
 * Measures how far points and upright capsules are from convex solids, and builds the movement and
 * contact queries on that gap. GapTo() takes a point into the shape's own space where needed and
 * turns the normal back; its walker version searches along the capsule's axis. Sweep() and
 * CastRay() step forward by the gap until they touch, except for rays against boxes and triangles,
 * which are solved directly. Overlap() uses the gap for round shapes and looks for a separating
 * axis between flat-faced ones.
 */
#include "engine/physics/Shape.h"
#include <algorithm>
#include <cmath>

namespace engine {

namespace {

// Steps towards a curved surface come ever closer without quite arriving, so the loops in Sweep()
// and CastRay() stop at this distance. CastRay() also rejects rays that start this close.
constexpr float touching = 2e-5f;  // smaller gaps count as contact

/// Functions with "Own" in their name take points in the shape's own space.
Gap OwnGapToBox(Vec3 point, Vec3 half) {
    // A coordinate of 0 counts as positive, so that the normal for a point in the middle of the
    // box still has a direction.
    const Vec3 side{point.x < 0 ? -1 : 1, point.y < 0 ? -1 : 1, point.z < 0 ? -1 : 1};
    // For a half size of 1 and the point (-2, 0.5, 0), `beyond` is (1, -0.5, -1) and `outside` (1,
    // 0, 0): distance 1, normal (-1, 0, 0).
    const Vec3 beyond = glm::abs(point) - half, outside = glm::max(beyond, Vec3(0));
    if (const float squared = glm::dot(outside, outside); squared > 0) {
        const float distance = std::sqrt(squared);
        return {distance, side * outside / distance};
    }
    // Inside, all of `beyond` is zero or negative, and its greatest part belongs to the nearest
    // face. That is the shortest way out.
    const int axis = beyond.x > beyond.y ? (beyond.x > beyond.z ? 0 : 2) : (beyond.y > beyond.z ? 1 : 2);
    Vec3 normal{0};
    normal[axis] = side[axis];
    return {beyond[axis], normal};
}

Gap OwnGapToRamp(Vec3 point, const Shape& ramp) {
    // The slope runs from the high edge at -z down to the height `low` at +z. Its normal therefore
    // leans towards +z.
    const Vec3 half = ramp.half, crest{0, half.y, -half.z}, slope{0, ramp.low - half.y, 2 * half.z};
    const Vec3 normal = glm::normalize(Vec3(0, slope.z, -slope.y));
    if (glm::dot(normal, glm::clamp(point, -half, half) - crest) <= 0) {  // the nearest point of the box is not cut off by the slope
        const Gap box = OwnGapToBox(point, half);
        const float overSlope = glm::dot(normal, point - crest);
        // Inside the solid both distances are negative, and the greater one belongs to the nearer
        // face. With half sizes of 1 and `low` = -1, the point (0, -0.1, 0) is 0.9 deep below the
        // box faces but only 0.07 below the slope, so the slope wins.
        return box.distance <= 0 && overSlope > box.distance ? Gap{overSlope, normal} : box;
    }
    // Here the nearest point lies on the sloping face. The slope has no x part, so x can be
    // clamped separately.
    Vec3 nearest = crest + slope * glm::clamp(glm::dot(point - crest, slope) / glm::dot(slope, slope), 0.0f, 1.0f);
    nearest.x = glm::clamp(point.x, -half.x, half.x);
    const float distance = glm::length(point - nearest);
    // On the slope itself, the difference is too short to give a direction, so the plane's normal
    // is used.
    if (distance < 1e-6f) return {glm::dot(normal, point - crest), normal};
    return {distance, (point - nearest) / distance};
}

Vec3 NearestInTriangle(Vec3 point, Vec3 a, Vec3 b, Vec3 c) {
    const Vec3 normal = glm::cross(b - a, c - a);
    Vec3 nearest = a;
    float best = 1e30f;
    bool above = true;  // whether the point lies over the face itself and not beyond an edge
    for (const auto& [from, to] : {std::pair{a, b}, {b, c}, {c, a}}) {
        const Vec3 edge = to - from;
        // Stays true only while the point is on the inner side of each edge. A point exactly over
        // an edge counts as inside.
        above &= glm::dot(glm::cross(edge, point - from), normal) >= 0;
        const Vec3 onEdge = from + edge * glm::clamp(glm::dot(point - from, edge) / std::max(glm::dot(edge, edge), 1e-12f), 0.0f, 1.0f);
        const Vec3 way = point - onEdge;
        if (glm::dot(way, way) < best) best = glm::dot(way, way), nearest = onEdge;
    }
    return above ? point - normal * (glm::dot(point - a, normal) / std::max(glm::dot(normal, normal), 1e-12f)) : nearest;
}

// A triangle has no inside, so this gap is never negative, unlike that of the solids.
Gap OwnGapToTriangle(Vec3 point, const glm::mat3& corners) {
    const Vec3 way = point - NearestInTriangle(point, corners[0], corners[1], corners[2]);
    const float distance = glm::length(way);
    if (distance > 1e-6f) return {distance, way / distance};
    // A point on the face has no direction of its own. The face normal replaces it, turned so that
    // it doesn't point down, whatever the order of the corners.
    const Vec3 normal = glm::cross(corners[1] - corners[0], corners[2] - corners[0]);
    return {0, normal.y < 0 ? -glm::normalize(normal) : glm::normalize(normal)};
}

Gap GapToBall(Vec3 way, float radius) {
    const float distance = glm::length(way);
    return {distance - radius, distance > 1e-9f ? way / distance : up3};
}

/// An exact solution, because the iteration in CastRay() would take many tiny steps along a face.
std::optional<Impact> CastRayOnBox(Vec3 from, Vec3 direction, float length, const Shape& box) {
    const Vec3 start = (from - box.centre) * box.axes, way = direction * box.axes;
    // The ray is inside the box while it is between all three pairs of faces. `enter` is the
    // latest entry and `leave` the earliest exit. With start -5, way 1 and half size 1 on one
    // axis, the ray is between that pair from 4 to 6.
    float enter = 0, leave = length;
    int face = -1;
    for (int i = 0; i < 3; ++i) {
        // A ray parallel to a pair of faces never crosses them: it either misses the box or is not
        // limited by this axis.
        if (std::abs(way[i]) < 1e-9f) {
            if (std::abs(start[i]) > box.half[i]) return {};
            continue;
        }
        const float middle = -start[i] / way[i], reach = box.half[i] / std::abs(way[i]);
        if (middle - reach > enter) enter = middle - reach, face = i;
        leave = std::min(leave, middle + reach);
        if (enter > leave) return {};
    }
    if (face < 0) return {};
    // The ray enters through the face that looks against it, so the normal is opposite to the way
    // on that axis.
    return Impact{enter, way[face] > 0 ? -box.axes[face] : box.axes[face]};
}

std::optional<Impact> CastRayOnTriangle(Vec3 from, Vec3 direction, float length, const Shape& triangle) {
    const Vec3 a = triangle.axes[0], side = triangle.axes[1] - a, other = triangle.axes[2] - a, start = from - triangle.centre - a;
    const Vec3 normal = glm::cross(side, other), turned = glm::cross(start, direction);
    // Positive if the ray runs against the normal. Both signs are accepted, so a triangle is hit
    // from either side.
    const float closing = -glm::dot(direction, normal);
    if (std::abs(closing) < 1e-12f) return {};
    // These solve start + direction * way = u * side + v * other. The hit is within the triangle
    // if u and v are not negative and their sum is at most 1.
    const float way = glm::dot(start, normal) / closing, u = glm::dot(other, turned) / closing, v = -glm::dot(side, turned) / closing;
    if (way <= touching || way > length || u < 0 || v < 0 || u + v > 1) return {};
    return Impact{way, glm::normalize(closing > 0 ? normal : -normal)};
}

// Two boxes are apart exactly if their projections are apart on one of 15 axes: three of each box
// and nine cross products of their edges. The first gap found ends the test.
bool BoxesOverlap(const Shape& a, const Shape& b) {
    const Vec3 way = (b.centre - a.centre) * a.axes;
    float turn[3][3], reach[3][3];  // b's axes in the space of a
    for (int i = 0; i < 3; ++i)
        for (int j = 0; j < 3; ++j) turn[i][j] = glm::dot(a.axes[i], b.axes[j]), reach[i][j] = std::abs(turn[i][j]) + 1e-6f;
    for (int i = 0; i < 3; ++i)
        if (std::abs(way[i]) > a.half[i] + b.half.x * reach[i][0] + b.half.y * reach[i][1] + b.half.z * reach[i][2]) return false;
    for (int j = 0; j < 3; ++j) {
        const float apart = std::abs(way.x * turn[0][j] + way.y * turn[1][j] + way.z * turn[2][j]);
        if (apart > b.half[j] + a.half.x * reach[0][j] + a.half.y * reach[1][j] + a.half.z * reach[2][j]) return false;
    }
    for (int i = 0; i < 3; ++i)
        for (int j = 0; j < 3; ++j) {
            // The axis is the cross product of a's axis i and b's axis j. It is perpendicular to
            // both, so only the other two half sizes of each box count.
            const int i1 = (i + 1) % 3, i2 = (i + 2) % 3, j1 = (j + 1) % 3, j2 = (j + 2) % 3;
            const float reachA = a.half[i1] * reach[i2][j] + a.half[i2] * reach[i1][j];
            const float reachB = b.half[j1] * reach[i][j2] + b.half[j2] * reach[i][j1];
            if (std::abs(way[i2] * turn[i1][j] - way[i1] * turn[i2][j]) > reachA + reachB) return false;
        }
    return true;
}

/// Corners, face normals and edge directions of a solid with flat faces.
struct Hull {
    // The ramp needs the most room, with 8 corners, 4 faces and 4 edges. A solid with more would
    // need larger arrays, since the Add functions only append. Parallel faces share one entry.
    Vec3 corners[8], faces[4], edges[4];
    int cornerCount = 0, faceCount = 0, edgeCount = 0;

    explicit Hull(const Shape& s) {
        if (s.kind == Shape::triangle) {
            for (int i = 0; i < 3; ++i) AddCorner(s.centre + s.axes[i]), AddEdge(s.axes[(i + 1) % 3] - s.axes[i]);
            AddFace(glm::cross(edges[0], edges[1]));
            return;
        }
        for (int i = 0; i < 8; ++i) {
            // Bit 1 of `i` chooses +x, bit 2 the upper side and bit 4 +z. Only the upper corners
            // at +z are lowered for a ramp.
            const float top = s.kind == Shape::ramp && i & 4 ? s.low : s.half.y;
            AddCorner(s.centre + s.axes * Vec3(i & 1 ? s.half.x : -s.half.x, i & 2 ? top : -s.half.y, i & 4 ? s.half.z : -s.half.z));
        }
        for (int i = 0; i < 3; ++i) AddFace(s.axes[i]), AddEdge(s.axes[i]);
        if (s.kind != Shape::ramp) return;
        // Corners 2 and 6 are the upper ones at -x, so their difference runs down the slope. Its
        // cross product with the x axis is the normal of the slope.
        AddEdge(corners[6] - corners[2]);
        AddFace(glm::cross(edges[3], s.axes[0]));
    }
    void AddCorner(Vec3 corner) { corners[cornerCount++] = corner; }
    void AddFace(Vec3 normal) { faces[faceCount++] = normal; }
    void AddEdge(Vec3 edge) { edges[edgeCount++] = edge; }

    std::pair<float, float> Along(Vec3 axis) const {
        float low = glm::dot(corners[0], axis), high = low;
        for (int i = 1; i < cornerCount; ++i) {
            const float at = glm::dot(corners[i], axis);
            low = std::min(low, at), high = std::max(high, at);
        }
        return {low, high};
    }
};

bool Separates(Vec3 axis, const Hull& a, const Hull& b) {
    // Other lengths don't matter, since both projections scale alike.
    if (glm::dot(axis, axis) < 1e-10f) return false;  // parallel edges
    const auto [lowA, highA] = a.Along(axis);
    const auto [lowB, highB] = b.Along(axis);
    // Strictly less, so that hulls which just touch still overlap.
    return highA < lowB || highB < lowA;
}

bool HullsOverlap(const Hull& a, const Hull& b) {
    for (int i = 0; i < a.faceCount; ++i)
        if (Separates(a.faces[i], a, b)) return false;
    for (int i = 0; i < b.faceCount; ++i)
        if (Separates(b.faces[i], a, b)) return false;
    for (int i = 0; i < a.edgeCount; ++i)
        for (int j = 0; j < b.edgeCount; ++j)
            if (Separates(glm::cross(a.edges[i], b.edges[j]), a, b)) return false;
    return true;
}

// A capsule with its centre at height 1 and half.y = 0.5 becomes a walker with its foot at 0.5 and
// height 1.
Walker WalkerOf(const Shape& capsule) { return {capsule.centre - Vec3(0, capsule.half.y, 0), 2 * capsule.half.y, capsule.radius}; }

}  // namespace

Bounds Shape::WorldBounds() const {
    if (kind == triangle)
        return {centre + glm::min(axes[0], glm::min(axes[1], axes[2])), centre + glm::max(axes[0], glm::max(axes[1], axes[2]))};
    // A turned box reaches as far as the absolute parts of its axes add up: with half sizes of 1
    // and a turn of 45 degrees about y, 1.41 along x and z.
    const Vec3 reach = kind == ball      ? Vec3(radius)
                       : kind == capsule ? Vec3(radius, half.y + radius, radius)
                                         : glm::abs(axes[0]) * half.x + glm::abs(axes[1]) * half.y + glm::abs(axes[2]) * half.z;
    return {centre - reach, centre + reach};
}

Gap GapTo(const Shape& shape, Vec3 point) {
    const Vec3 way = point - shape.centre;
    if (shape.kind == Shape::ball) return GapToBall(way, shape.radius);
    // Subtracting the clamped height leaves the vector from the nearest point of the capsule's
    // axis, which reduces the capsule to a ball.
    if (shape.kind == Shape::capsule) return GapToBall(way - Vec3(0, glm::clamp(way.y, -shape.half.y, shape.half.y), 0), shape.radius);
    if (shape.kind == Shape::triangle) return OwnGapToTriangle(way, shape.axes);
    const Vec3 own = way * shape.axes;  // vector * rotation is the inverse rotation
    const Gap gap = shape.kind == Shape::box ? OwnGapToBox(own, shape.half) : OwnGapToRamp(own, shape);
    return {gap.distance, shape.axes * gap.normal};
}

/// Along the walker's axis, the gap first falls and then rises, and the y of the normal is its slope. So the nearest point is one of the
/// ends, unless the normal points down at the lower end and up at the upper one, as beside a leaning edge. Then it is found by bisection.
Gap GapTo(const Shape& shape, const Walker& walker) {
    Gap gap = GapTo(shape, walker.foot);
    if (walker.height > 0 && gap.normal.y < 0) {
        float low = 0, high = walker.height;
        gap = GapTo(shape, walker.foot + Vec3(0, high, 0));
        for (int i = 0; i < 16 && gap.normal.y > 1e-3f; ++i) {
            const float middle = (low + high) / 2;
            const Gap there = GapTo(shape, walker.foot + Vec3(0, middle, 0));
            (there.normal.y < 0 ? low : high) = middle;
            // Only points at or past the minimum are kept, so the normal in `gap` never points
            // down and its y can end the loop.
            if (there.normal.y >= 0) gap = there;
        }
    }
    return {gap.distance - walker.radius, gap.normal};
}

// Round shapes have to be handled first, because Hull would treat them as boxes. A ball is reduced
// to its centre and a capsule to a walker. Mere contact counts as overlap.
bool Overlap(const Shape& a, const Shape& b) {
    if (a.kind == Shape::ball) return GapTo(b, a.centre).distance <= a.radius;
    if (b.kind == Shape::ball) return GapTo(a, b.centre).distance <= b.radius;
    if (a.kind == Shape::capsule) return GapTo(b, WalkerOf(a)).distance <= 0;
    if (b.kind == Shape::capsule) return GapTo(a, WalkerOf(b)).distance <= 0;
    if (a.kind == Shape::box && b.kind == Shape::box) return BoxesOverlap(a, b);
    return HullsOverlap(Hull(a), Hull(b));
}

/// The gap to a convex solid is a convex function of the way, so a step of gap / closing speed never goes too far.
std::optional<Impact> Sweep(const Walker& walker, Vec3 move, const Shape& shape) {
    const float length = glm::length(move);
    if (length < 1e-9f) return {};
    const Vec3 direction = move / length;
    Walker moved = walker;
    float way = 0;
    for (int i = 0; i < 24 && way <= length; ++i) {
        moved.foot = walker.foot + direction * way;
        const Gap gap = GapTo(shape, moved);
        const float closing = -glm::dot(gap.normal, direction);
        // Since the gap is convex along the way, it won't shrink noticeably once the move stops
        // approaching the surface.
        if (closing < 1e-3f) return {};
        // A walker 2 above a floor that moves 4 down makes one step of 2 and gets the fraction
        // 0.5. One that already overlaps and moves further in gets 0.
        if (gap.distance <= touching) return Impact{way / length, gap.normal};
        way += gap.distance / closing;
    }
    return {};
}

// `direction` must have length 1, or the gaps added up in the loop would not be ways along it.
std::optional<Impact> CastRay(Vec3 from, Vec3 direction, float length, const Shape& shape) {
    if (shape.kind == Shape::triangle) return CastRayOnTriangle(from, direction, length, shape);
    // Triangles are handled before this because their own function checks the start. The box
    // function relies on this check, as it finds no entry face from inside.
    if (GapTo(shape, from).distance <= touching) return {};
    if (shape.kind == Shape::box) return CastRayOnBox(from, direction, length, shape);
    float way = 0;
    for (int i = 0; i < 32 && way <= length; ++i) {
        const Gap gap = GapTo(shape, from + direction * way);
        const float closing = -glm::dot(gap.normal, direction);
        if (closing < 1e-6f) return {};
        if (gap.distance <= touching) return Impact{way, gap.normal};
        way += gap.distance / closing;
    }
    return {};
}

}  // namespace engine
