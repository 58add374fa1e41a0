/*
 * Builds solids as meshes together with a matching distance function. Each builder fills a Hull
 * with corners that carry normals, with triangles that are indices into those corners, and with a
 * function that gives the signed distance of a point, negative inside. Boxes are put together face
 * by face, balls and lathed shapes are profiles spun around the y axis, extrusions are two
 * mirrored halves joined by a wall, and tubes are rings strung along a smoothed curve. Taper works
 * on a finished hull, since it moves the corners and wraps the distance function that is already
 * there.
 */
#include "engine/draw/solids/Shapes.h"
#include <algorithm>
#include <cmath>
#include "engine/draw/solids/Outline.h"

namespace engine::solids {

constexpr float pi = 3.14159265f;

/// Adds the two triangles between neighbouring rows of corners. `width` is the number of corners in a row.
static void AddQuad(Hull& hull, std::uint32_t corner, std::uint32_t width) {
    // Both triangles run the same way round and share the diagonal. With corner = 10 and width = 4
    // they are 10, 11, 14 and 14, 11, 15.
    for (std::uint32_t i : {corner, corner + 1, corner + width, corner + width, corner + 1, corner + width + 1})
        hull.triangles.push_back(i);
}

/// The corners of a box face along one axis: the place on the box without its bevel, and how far the normal leans outwards there.
static std::vector<Vec2> BoxRows(float core, int steps, int cuts) {
    std::vector<Vec2> rows;
    // The bevel rows share one place and differ only in their lean, stored as a tangent;
    // AddBoxFace moves them apart along their normals. With two steps the leans are -1, -0.41 and
    // 0. They stop at 45 degrees because the neighbouring face covers the other half of the bevel.
    // With no steps a single upright row is left.
    for (int i = 0; i <= steps; ++i) rows.push_back({-core, steps ? std::tan(-pi / 4 * (1 - float(i) / float(steps))) : 0});
    // Extra rows divide the flat part evenly: three cuts lie at -0.5, 0 and 0.5 of the core.
    for (int i = 1; i <= cuts; ++i) rows.push_back({core * (2.0f * float(i) / float(cuts + 1) - 1), 0});
    for (int i = 0; i <= steps; ++i) rows.push_back({core, steps ? std::tan(pi / 4 * float(i) / float(steps)) : 0});
    return rows;
}

static void AddBoxFace(Hull& hull, Vec3 core, float bevel, int axis, float side, int steps, Vec3 cuts) {
    int u = (axis + 1) % 3, v = (axis + 2) % 3;
    auto rowsU = BoxRows(core[u], steps, int(cuts[u])), rowsV = BoxRows(core[v], steps, int(cuts[v]));
    auto first = std::uint32_t(hull.corners.size()), width = std::uint32_t(rowsV.size());
    for (Vec2 a : rowsU) {
        for (Vec2 b : rowsV) {
            Vec3 at, out;
            at[axis] = core[axis] * side, at[u] = a.x, at[v] = b.x;
            out[axis] = side, out[u] = a.y, out[v] = b.y;
            // Corners lie at the distance `bevel` from the core in the direction of their normal,
            // so bevels are parts of cylinders and balls. Where two faces meet, both leans are 45
            // degrees and both faces arrive at the same place and normal, which closes the seam
            // without shared corners.
            out = glm::normalize(out);
            hull.corners.push_back({at + out * bevel, out});
        }
    }
    for (std::uint32_t i = 0; i + 1 < rowsU.size(); ++i)
        for (std::uint32_t j = 0; j + 1 < width; ++j) AddQuad(hull, first + i * width + j, width);
}

/// Adds a corner of a box whose bevels are single strips. It has the normal of its face, so that light changes smoothly across the strip.
static std::uint32_t AddFaceCorner(Hull& hull, Vec3 core, float bevel, int axis, Vec3 place) {
    // `place` is in shares of the core, from -1 to 1. Along `axis` it must be one of the two ends,
    // as its sign picks the face.
    Vec3 out(0);
    out[axis] = place[axis] < 0 ? -1.0f : 1.0f;
    hull.corners.push_back({place * core + out * bevel, out});
    return std::uint32_t(hull.corners.size() - 1);
}

/// The strip between the faces of the axes `a` and `b`, divided as they are.
static void AddBoxEdge(Hull& hull, Vec3 core, float bevel, Vec3 place, int a, int b, int along, int cuts) {
    auto first = std::uint32_t(hull.corners.size());
    for (int i = 0; i <= cuts + 1; ++i) {
        // These are the same places that BoxRows gives the flat faces, so strip and face meet
        // corner on corner. One cut gives -1, 0 and 1: three pairs of corners and two quads.
        place[along] = 2.0f * float(i) / float(cuts + 1) - 1;
        AddFaceCorner(hull, core, bevel, a, place);
        AddFaceCorner(hull, core, bevel, b, place);
    }
    for (int i = 0; i <= cuts; ++i) AddQuad(hull, first + std::uint32_t(i) * 2, 2);
}

/// All strips of a box, and the triangles that close its corners.
static void AddBoxEdges(Hull& hull, Vec3 core, float bevel, Vec3 cuts) {
    // `x` and `y` are signs, not axes: they choose one of the four edges that run in the direction
    // `along`. Together with `z` they choose one of the eight box corners, where three new
    // corners, one for each face normal, make up the closing triangle.
    for (float x : {-1.0f, 1.0f}) {
        for (float y : {-1.0f, 1.0f}) {
            for (int along = 0; along < 3; ++along) {
                int a = (along + 1) % 3, b = (along + 2) % 3;
                Vec3 place(0);
                place[a] = x, place[b] = y;
                AddBoxEdge(hull, core, bevel, place, a, b, along, int(cuts[along]));
            }
            for (float z : {-1.0f, 1.0f})
                for (int axis = 0; axis < 3; ++axis) hull.triangles.push_back(AddFaceCorner(hull, core, bevel, axis, {x, y, z}));
        }
    }
}

Hull Box(Vec3 size, float bevel, int steps, Vec3 cuts) {
    Vec3 half = size * 0.5f;
    // Without steps nothing fills the gap between the faces, so they have to reach the full size.
    if (steps == 0) bevel = 0;
    // Keeps the core above zero for positive sizes. A bevel of 0.15 on a box 0.2 high becomes
    // 0.0999.
    bevel = std::min(bevel, std::min({half.x, half.y, half.z}) * 0.999f);
    Vec3 core = half - bevel;
    Hull hull;
    for (int axis = 0; axis < 3; ++axis)
        for (float side : {-1.0f, 1.0f}) AddBoxFace(hull, core, bevel, axis, side, steps == 1 ? 0 : steps, cuts);
    // With one step the faces were built flat, without bevel rows, so the strips and corner
    // triangles have to be added here.
    if (steps == 1) AddBoxEdges(hull, core, bevel, cuts);
    // Outside the core the length counts, inside it the nearest face. With a core of 0.1 on all
    // axes and a bevel of 0.05, a point at x = 0.25 gives 0.15 - 0.05 = 0.1, and the centre gives
    // -0.15. Edges count as round here even where the mesh has a single flat strip.
    hull.distance = [core, bevel](Vec3 p) {
        Vec3 out = glm::abs(p) - core;
        return glm::length(glm::max(out, Vec3(0))) + std::min(std::max({out.x, out.y, out.z}), 0.0f) - bevel;
    };
    return hull;
}

// Scales x and z by 1 at the top and by `share` at the bottom, changing with the square of the way
// down: a share of 0.5 gives 0.875 at half height. The hull needs some height, because it is
// divided by.
void Taper(Hull& hull, float share) {
    float low = 1e9f, high = -1e9f;
    for (const auto& c : hull.corners) low = std::min(low, c.at.y), high = std::max(high, c.at.y);
    auto widthAt = [=](float y) {
        float down = glm::clamp((high - y) / (high - low), 0.0f, 1.0f);
        return 1 + (share - 1) * down * down;
    };
    for (auto& c : hull.corners) c.at *= Vec3(widthAt(c.at.y), 1, widthAt(c.at.y));
    // Holds a copy of the former function, asks it about the point as it was before tapering, and
    // scales the answer back. This is an approximation, as the width differs from height to
    // height.
    hull.distance = [inner = hull.distance, widthAt](Vec3 p) { return inner(p / Vec3(widthAt(p.y), 1, widthAt(p.y))) * widthAt(p.y); };
}

// Indices are counted from zero, so the hull must still be empty. Each row has one corner more
// than `around`: the last lies on the first and closes the circle.
static void Spin(Hull& hull, const std::vector<PathPoint>& profile, int around) {
    auto width = std::uint32_t(around + 1);
    for (const PathPoint& p : profile) {
        for (int i = 0; i <= around; ++i) {
            float angle = 2 * pi * float(i) / float(around), c = std::cos(angle), s = std::sin(angle);
            hull.corners.push_back({{p.at.x * c, p.at.y, p.at.x * s}, glm::normalize(Vec3(p.normal.x * c, p.normal.y, p.normal.x * s))});
        }
    }
    for (std::uint32_t i = 0; i + 1 < profile.size(); ++i) {
        // Two profile points at one place can differ in their normals, which gives a hard edge.
        // Quads between them would have no area.
        if (glm::length(profile[i].at - profile[i + 1].at) < 1e-6f) continue;
        for (std::uint32_t j = 0; j + 1 < width; ++j) AddQuad(hull, i * width + j, width);
    }
}

// A negative base with a fractional exponent would give NaN, so the power is taken of the size and
// the sign put back.
static float SignedPower(float base, float exponent) { return std::copysign(std::pow(std::abs(base), exponent), base); }

Hull Ball(Vec3 radii, float roundness, int around) {
    Hull hull;
    std::vector<PathPoint> profile;
    int rows = std::max(3, around / 2);
    for (int i = 0; i <= rows; ++i) {
        // The cosine is set to exactly 0 at the poles. Its rounding error of about 4e-8 would grow
        // to 0.03 under an exponent of 0.2 and leave a hole.
        float angle = pi * (float(i) / float(rows) - 0.5f), c = i == 0 || i == rows ? 0 : std::cos(angle), s = std::sin(angle);
        Vec2 normal(SignedPower(c, 2 - roundness) + 1e-6f, SignedPower(s, 2 - roundness));
        profile.push_back({{SignedPower(c, roundness), SignedPower(s, roundness)}, glm::normalize(normal)});
    }
    Spin(hull, profile, around);
    // Normals are divided by the radii where places are multiplied, which keeps them upright on
    // the stretched surface.
    for (auto& c : hull.corners) c = {c.at * radii, glm::normalize(c.normal / radii)};
    float smallest = std::min({radii.x, radii.y, radii.z});
    if (roundness == 1) {
        hull.distance = [radii, smallest](Vec3 p) {
            // An estimate that is exact for a sphere: with radius 2 and a point 3 away, 1.5 * 0.5
            // / 0.75 = 1. At the centre the slope vanishes, so the smallest radius is used.
            float near = glm::length(p / radii), slope = glm::length(p / (radii * radii));
            return slope < 1e-6f ? -smallest : near * (near - 1) / slope;
        };
    } else {
        hull.distance = [radii, smallest, power = 2 / roundness](Vec3 p) {
            Vec3 q = glm::abs(p / radii);
            // Measured in the scaled space and converted with the smallest radius, so it is too
            // short along longer axes: with radii 2, 1, 1 a point at x = 4 gives 1, not 2.
            return (std::pow(std::pow(std::hypot(q.x, q.z), power) + std::pow(q.y, power), 1 / power) - 1) * smallest;
        };
    }
    return hull;
}

Hull Lathe(const Outline& outline, Fineness fine) {
    Hull hull;
    auto profile = RoundCorners(outline, false, fine);
    Spin(hull, profile, fine.around);
    std::vector<Vec2> slice;  // with its mirror image, so that distances are right near the axis
    for (const PathPoint& p : profile)
        if (slice.empty() || glm::length(slice.back() - p.at) > 1e-5f) slice.push_back(p.at);
    // Walks back over the points so that the polygon continues in order. Points on the axis are
    // left out, since their mirror images would be duplicates.
    for (std::size_t i = slice.size(); i-- > 0;)
        if (slice[i].x > 1e-5f) slice.push_back({-slice[i].x, slice[i].y});
    hull.distance = [slice](Vec3 p) { return DistanceToPolygon(slice, {std::hypot(p.x, p.z), p.y}); };
    return hull;
}

/// One half of an extrusion: the rings of the bevel, then the flat cap.
static void AddExtrusionHalf(Hull& hull, const std::vector<PathPoint>& path, float side, float depth, float bevel, int steps) {
    auto first = std::uint32_t(hull.corners.size()), count = std::uint32_t(path.size());
    for (int ring = 0; ring <= steps; ++ring) {
        // Ring 0 stands at the wall with normals pointing outwards; the last one is moved in by
        // the whole bevel, lies at full depth and has the normal of the cap, which therefore
        // reuses its corners. `steps` must be at least 1.
        float angle = pi / 2 * float(ring) / float(steps), c = std::cos(angle), s = std::sin(angle);
        for (const PathPoint& p : path) {
            Vec2 at = p.at - p.normal * (bevel * (1 - c));
            hull.corners.push_back({{at, side * (depth - bevel + bevel * s)}, {p.normal * c, side * s}});
        }
    }
    auto join = [&](std::uint32_t a, std::uint32_t b) {
        for (std::uint32_t i : {a, b, a + count, a + count, b, b + count}) hull.triangles.push_back(i);
    };
    for (std::uint32_t ring = 0; ring < std::uint32_t(steps); ++ring)
        for (std::uint32_t i = 0; i < count; ++i) join(first + ring * count + i, first + ring * count + (i + 1) % count);
    std::uint32_t cap = first + std::uint32_t(steps) * count;
    std::vector<Vec2> face;
    for (std::uint32_t i = 0; i < count; ++i) face.emplace_back(hull.corners[cap + i].at);
    for (std::uint32_t i : FillPolygon(face)) hull.triangles.push_back(cap + i);
}

/// The widest bevel that an outline has room for. At narrow tips, the inner edge of a wider one would cross itself.
static float FittingBevel(const std::vector<PathPoint>& path, float bevel) {
    for (std::size_t i = 0, j = path.size() - 1; i < path.size(); j = i++) {
        Vec2 way = path[i].at - path[j].at, turn = path[i].normal - path[j].normal;
        // Moving inwards by a distance d shortens this edge by d times the change of the normal,
        // so it vanishes at the quotient; on an arc that is the radius. Straight and hollow parts
        // do not pass the test, which also avoids dividing by zero.
        if (glm::dot(way, turn) > 0) bevel = std::min(bevel, glm::length(way) / glm::length(turn));
    }
    return bevel;
}

Hull Extrusion(const Outline& outline, float thickness, float bevel, Fineness fine) {
    Outline rounded = outline;  // a corner must be at least as round as the bevel that runs along it
    for (auto& p : rounded) p.rounding = std::max(p.rounding, bevel * 1.08f);
    auto path = RoundCorners(rounded, true, fine);
    bevel = FittingBevel(path, bevel);
    Hull hull;
    int steps = bevel < 0.03f ? 1 : fine.steps;
    for (float side : {-1.0f, 1.0f}) AddExtrusionHalf(hull, path, side, thickness / 2, bevel, steps);
    // Each half adds steps + 1 rings and nothing more, so the second half starts at this index.
    // With 12 path points and 2 steps, corner 0 faces corner 36.
    auto count = std::uint32_t(path.size()), other = std::uint32_t(steps + 1) * count;
    for (std::uint32_t a = 0; a < count; ++a) {  // the wall between both halves
        std::uint32_t b = (a + 1) % count;
        for (std::uint32_t i : {a, b, a + other, a + other, b, b + other}) hull.triangles.push_back(i);
    }
    std::vector<Vec2> polygon;
    for (const PathPoint& p : path) polygon.push_back(p.at);
    // Joins the distance to the outline with that to the slab: 0.03 beside and 0.04 above gives
    // 0.05. The bevel is not taken into account.
    hull.distance = [polygon, depth = thickness / 2](Vec3 p) {
        Vec2 out(DistanceToPolygon(polygon, Vec2(p)), std::abs(p.z) - depth);
        return std::min(std::max(out.x, out.y), 0.0f) + glm::length(glm::max(out, Vec2(0)));
    };
    return hull;
}

/// A smooth curve through all points, with `steps` pieces between two of them.
static std::vector<Vec3> Smooth(const std::vector<Vec3>& points, bool closed, int steps) {
    std::vector<Vec3> curve;
    int count = int(points.size());
    // A closed curve wraps around; an open one repeats its end points as the missing neighbours.
    auto point = [&](int i) { return points[std::size_t(closed ? (i + count) % count : std::clamp(i, 0, count - 1))]; };
    for (int i = 0; i < (closed ? count : count - 1); ++i) {
        Vec3 a = point(i - 1), b = point(i), c = point(i + 1), d = point(i + 2);
        for (int k = 0; k < steps; ++k) {
            float t = float(k) / float(steps);
            curve.push_back(
                0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t * t + (3.0f * b - a - 3.0f * c + d) * t * t * t));
        }
    }
    // Each piece leaves out its end, which is the start of the next. Only the last point of an
    // open curve has none: 4 points with 3 steps give 10 places, or 12 if closed.
    if (!closed) curve.push_back(points.back());
    return curve;
}

struct TubeRing {
    Vec3 at, along;
    float radius, lean;  // lean: how far the normal points along the tube, at its round ends
};

static std::vector<TubeRing> TubeRings(const std::vector<Vec3>& curve, const std::function<float(float)>& radius, bool closed,
                                       int capSteps) {
    std::vector<TubeRing> rings;
    std::size_t count = curve.size();
    auto along = [&](std::size_t i) {
        if (closed) return glm::normalize(curve[(i + 1) % count] - curve[(i + count - 1) % count]);
        return glm::normalize(curve[std::min(i + 1, count - 1)] - curve[i ? i - 1 : 0]);
    };
    auto cap = [&](std::size_t i, float side, int step) {
        // The cap is half a ball: as rings move out by the sine, they shrink by the cosine, down
        // to a point.
        float r = radius(side < 0 ? 0.0f : 1.0f), angle = pi / 2 * float(step) / float(capSteps);
        rings.push_back({curve[i] + along(i) * (side * r * std::sin(angle)), along(i), r * std::cos(angle), side * std::sin(angle)});
    };
    // Counts down from the tip so that rings stay in order along the tube. Step 0 is the first
    // ring of the curve itself.
    if (!closed)
        for (int i = capSteps; i > 0; --i) cap(0, -1, i);
    for (std::size_t i = 0; i < count; ++i) rings.push_back({curve[i], along(i), radius(float(i) / float(count - 1)), 0});
    // Repeats the first ring, so that the last quads close the loop.
    if (closed) rings.push_back(rings.front());
    if (!closed)
        for (int i = 1; i <= capSteps; ++i) cap(count - 1, 1, i);
    return rings;
}

Hull Tube(const std::vector<Vec3>& path, const std::function<float(float)>& radius, bool closed, Fineness fine) {
    Hull hull;
    auto curve = Smooth(path, closed, fine.steps);
    auto rings = TubeRings(curve, radius, closed, fine.around < 5 ? 1 : fine.around < 8 ? 2 : 3);
    // The helper axis must not be nearly parallel to the tube, or the cross product would have
    // almost no length to normalize.
    Vec3 right = glm::normalize(glm::cross(std::abs(rings[0].along.y) < 0.9f ? Vec3(0, 1, 0) : Vec3(1, 0, 0), rings[0].along));
    auto width = std::uint32_t(fine.around + 1);
    for (const TubeRing& ring : rings) {
        // Taken over from ring to ring, so that the tube does not twist.
        right = glm::normalize(right - ring.along * glm::dot(right, ring.along));
        Vec3 up = glm::cross(ring.along, right);
        for (std::uint32_t i = 0; i < width; ++i) {
            float angle = 2 * pi * float(i) / float(fine.around);
            Vec3 out = right * std::cos(angle) + up * std::sin(angle);
            // The root makes the normal's length 1 for every lean; the maximum guards against a
            // slightly negative value from rounding.
            hull.corners.push_back(
                {ring.at + out * ring.radius, out * std::sqrt(std::max(0.0f, 1 - ring.lean * ring.lean)) + ring.along * ring.lean});
        }
    }
    for (std::uint32_t i = 0; i + 1 < rings.size(); ++i)
        for (std::uint32_t j = 0; j + 1 < width; ++j) AddQuad(hull, i * width + j, width);
    hull.distance = [curve, radius, closed](Vec3 p) {
        float nearest = 1e9f;
        std::size_t count = curve.size();
        for (std::size_t i = 0; i < (closed ? count : count - 1); ++i) {
            Vec3 a = curve[i], run = curve[(i + 1) % count] - a;
            float t = glm::clamp(glm::dot(p - a, run) / std::max(glm::dot(run, run), 1e-12f), 0.0f, 1.0f);
            // The radius is taken off for each piece before comparing, because it can vary along
            // the tube and a thick piece further away may be nearer. Clamping `t` makes the open
            // ends round, like their caps.
            nearest = std::min(nearest, glm::length(p - a - run * t) - radius((float(i) + t) / float(count - 1)));
        }
        return nearest;
    };
    return hull;
}

}  // namespace engine::solids
