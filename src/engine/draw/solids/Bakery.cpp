/*
 * Turns the solids of a part into one mesh whose corners carry colour, gloss and baked shade. The
 * constructor of Oven first moves all solids into the space of the part and then cuts their
 * triangles at the planes. Mesh() afterwards drops hidden triangles and computes the light for the
 * corners that are left. Light is measured with the distance functions of the whole solids, so
 * what a plane has cut away still casts shade.
 */
#include "engine/draw/solids/Bakery.h"
#include <algorithm>
#include <cmath>

namespace engine::solids {

/// A piece with values that are needed often during baking.
struct Placed {
    const Piece* piece;
    Mat4 inverse;
    // The smallest of the three axis scales. For scales of 2, 1 and 1, a local distance of 0.5
    // counts as 0.5, though along x it is 1: rather too near than too far.
    float scale;
    // Starts inside out, so that the first corner sets both. A solid without corners stays out of
    // everyone's reach.
    Vec3 low{1e9f}, high{-1e9f};

    float Distance(Vec3 at) const { return piece->hull.distance(Vec3(inverse * Vec4(at, 1))) * scale; }
    bool MayBeWithin(Vec3 at, float reach) const {
        // The way from the point to the bounding box, 0 inside it. This cheap test saves most
        // calls of the distance function.
        Vec3 off = glm::max(glm::max(low - at, at - high), Vec3(0));
        return glm::dot(off, off) <= reach * reach;
    }
};

struct Corner {
    Vec3 at, normal;
    // Index into `placed`. The corners of a triangle share one owner.
    std::uint32_t owner;
};

/// Does the work of Bake().
class Oven {
public:
    explicit Oven(const Part& part) : part(part) {
        for (const Piece& piece : part.pieces) Place(piece);
        for (Vec4 plane : part.cuts) Cut(plane);
    }
    MeshData Mesh() const;

private:
    void Place(const Piece& piece);
    void Cut(Vec4 plane);
    std::uint32_t CutEdge(std::uint32_t from, std::uint32_t to, Vec4 plane);
    float Nearest(Vec3 at, float reach) const;
    float Openness(const Corner& corner) const;
    float EdgeLight(const Corner& corner) const;
    MeshCorner Finish(const Corner& corner) const;
    bool IsHidden(const std::uint32_t* triangle) const;
    bool IsInside(const Placed& solid, const std::uint32_t* triangle) const;

    // Has to outlive the oven, as `placed` points into its pieces, too.
    const Part& part;
    std::vector<Placed> placed;
    std::vector<Corner> corners;
    std::vector<std::uint32_t> triangles;
};

void Oven::Place(const Piece& piece) {
    const Mat4& place = piece.place;
    Placed p{&piece, glm::inverse(place),
             std::min({glm::length(Vec3(place[0])), glm::length(Vec3(place[1])), glm::length(Vec3(place[2]))})};
    // Normals need the inverse transpose, or an uneven scale would tilt them off their surface.
    glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(place)));
    auto first = std::uint32_t(corners.size()), owner = std::uint32_t(placed.size());
    for (const Hull::Corner& c : piece.hull.corners) {
        Vec3 at(place * Vec4(c.at, 1));
        p.low = glm::min(p.low, at), p.high = glm::max(p.high, at);
        corners.push_back({at, glm::normalize(turn * c.normal), owner});
    }
    placed.push_back(p);
    // An unseen solid is still in `placed`, so it casts shade. Its corners are used by no
    // triangle, and Mesh() leaves them out.
    if (!piece.seen) return;
    for (std::size_t i = 0; i + 2 < piece.hull.triangles.size(); i += 3) {
        std::uint32_t a = first + piece.hull.triangles[i], b = first + piece.hull.triangles[i + 1], c = first + piece.hull.triangles[i + 2];
        Vec3 face = glm::cross(corners[b].at - corners[a].at, corners[c].at - corners[a].at);
        if (glm::dot(face, face) < 1e-16f) continue;
        // A mirrored place reverses the order of the corners. Swapping two makes the face agree
        // with its normals again.
        if (glm::dot(face, corners[a].normal + corners[b].normal + corners[c].normal) < 0) std::swap(b, c);
        triangles.insert(triangles.end(), {a, b, c});
    }
}

// Positive on the side that is kept. For the plane (0, 0, 1, 0.5), z = -0.6 gives -0.1 and is cut
// off.
static float Side(Vec4 plane, Vec3 at) { return glm::dot(Vec3(plane), at) + plane.w; }

std::uint32_t Oven::CutEdge(std::uint32_t from, std::uint32_t to, Vec4 plane) {
    if (from > to) std::swap(from, to);  // so that both triangles at this edge get exactly the same point
    const Corner a = corners[from], b = corners[to];
    // The share of the way at which the plane is met: 0.3 before it and 0.1 behind it give 0.3 /
    // 0.4 = 0.75.
    float before = Side(plane, a.at), t = before / (before - Side(plane, b.at));
    corners.push_back({glm::mix(a.at, b.at, t), glm::normalize(glm::mix(a.normal, b.normal, t)), a.owner});
    return std::uint32_t(corners.size() - 1);
}

// Walks around each triangle and keeps the corners in front of the plane, plus a new one wherever
// an edge crosses it. That leaves nothing, a triangle, or four corners that are split into two
// triangles. The opening is not closed with a new face.
void Oven::Cut(Vec4 plane) {
    std::vector<std::uint32_t> rest;
    for (std::size_t i = 0; i < triangles.size(); i += 3) {
        std::vector<std::uint32_t> kept;
        for (std::size_t k = 0; k < 3; ++k) {
            std::uint32_t here = triangles[i + k], next = triangles[i + (k + 1) % 3];
            // The tolerance keeps corners that lie on the plane from being cut into slivers.
            bool inside = Side(plane, corners[here].at) >= -1e-5f, nextInside = Side(plane, corners[next].at) >= -1e-5f;
            if (inside) kept.push_back(here);
            if (inside != nextInside) kept.push_back(CutEdge(here, next, plane));
        }
        for (std::size_t k = 2; k < kept.size(); ++k) rest.insert(rest.end(), {kept[0], kept[k - 1], kept[k]});
    }
    triangles = std::move(rest);
}

// Distance to the closest solid that casts shade, including the corner's own, or to the ground.
// Solids farther away than `reach` may be left out, so larger results only mean "far".
float Oven::Nearest(Vec3 at, float reach) const {
    float nearest = part.onGround ? at.y : 1e9f;
    for (const Placed& p : placed)
        if (p.piece->casts && p.MayBeWithin(at, reach)) nearest = std::min(nearest, p.Distance(at));
    return nearest;
}

/// Walks outwards along the normal. Where another solid is nearer than the way walked, less light arrives.
float Oven::Openness(const Corner& corner) const {
    float taken = 0, all = 0, weight = 1;
    // Five steps, each 1.86 times as long as the last, from a twelfth of the reach to almost all
    // of it (1.86^4 is about 11.97). The reach has to be above 0, or the way would not grow.
    for (float way = part.reach / 12; way <= part.reach * 1.01f; way *= 1.86f) {
        taken += weight * glm::clamp(1 - Nearest(corner.at + corner.normal * way, way) / way, 0.0f, 1.0f);
        all += weight;
        weight *= 0.82f;
    }
    // With 1.1 rather than 1, a normal that points straight down still leaves a vector that can be
    // normalized.
    Vec3 skywards = glm::normalize(corner.normal + Vec3(0, 1.1f, 0));
    float way = part.reach * 0.8f, roof = glm::clamp(0.7f - Nearest(corner.at + skywards * way, way) / way, 0.0f, 1.0f);
    return glm::clamp(1 - part.strength * placed[corner.owner].piece->shade * (0.95f * taken / all + 0.35f * roof), 0.0f, 1.0f);
}

/// How convex the surface is at a corner. One step below a flat face, the surface is one step away; below a convex edge it is nearer.
float Oven::EdgeLight(const Corner& corner) const {
    float step = std::min(0.045f, part.reach * 0.15f);
    // Below a flat face, the distance is -step, which gives 0. Below a right-angled edge it is
    // about -0.7 steps, which gives 0.3 * 2.2 = 0.66.
    return glm::clamp(Nearest(corner.at - corner.normal * step, step * 2) / step + 1, 0.0f, 1.0f) * 2.2f;
}

MeshCorner Oven::Finish(const Corner& corner) const {
    const Placed& own = placed[corner.owner];
    const Paint& paint = own.piece->paint;
    // A solid without height gets the colour of its top.
    float height = own.high.y - own.low.y, up = height > 1e-4f ? (corner.at.y - own.low.y) / height : 1;
    Vec3 colour = glm::mix(paint.foot, paint.top, up) * (1 + paint.edge * EdgeLight(corner));
    MeshCorner out{};
    out.at = corner.at;
    for (int i = 0; i < 3; ++i) {
        out.normal[i] = std::int8_t(std::lround(corner.normal[i] * 127));
        // Stores the root of half the colour, so that lightened colours up to 2 fit and dark ones
        // get finer steps: 1 becomes 180, 2 becomes 255.
        out.colour[i] = std::uint8_t(std::lround(std::sqrt(glm::clamp(colour[i] / 2, 0.0f, 1.0f)) * 255));
    }
    // Glow and gloss share a signed byte, with glow as the negative half. Both have to stay within
    // 0 to 1.
    out.gloss = std::int8_t(std::lround((paint.glow > 0 ? -paint.glow : paint.gloss) * 127));
    out.open = std::uint8_t(std::lround(Openness(corner) * 255));
    out.paint = std::uint8_t(paint.palette);
    out.isTile = part.isTile;
    return out;
}

bool Oven::IsInside(const Placed& solid, const std::uint32_t* triangle) const {
    for (int i = 0; i < 3; ++i) {
        Vec3 at = corners[triangle[i]].at;
        // The margin keeps faces that only touch the other solid or lie flush with it.
        if (!solid.MayBeWithin(at, 0) || solid.Distance(at) > -0.004f) return false;
    }
    return true;
}

bool Oven::IsHidden(const std::uint32_t* triangle) const {
    if (part.onGround && std::max({corners[triangle[0]].at.y, corners[triangle[1]].at.y, corners[triangle[2]].at.y}) < 0.012f) return true;
    // Unseen solids hide nothing: what they stand for can move away and bare the surface.
    for (std::uint32_t i = 0; i < placed.size(); ++i)
        if (i != corners[triangle[0]].owner && placed[i].piece->casts && placed[i].piece->seen && IsInside(placed[i], triangle))
            return true;
    return false;
}

MeshData Oven::Mesh() const {
    MeshData mesh;
    // New index of each corner, ~0u while it has none. Finish() is costly, so it runs once per
    // corner and only for those that remain.
    std::vector<std::uint32_t> kept(corners.size(), ~0u);
    for (std::size_t i = 0; i < triangles.size(); i += 3) {
        if (IsHidden(&triangles[i])) continue;
        for (std::size_t k = i; k < i + 3; ++k) {
            std::uint32_t& corner = kept[triangles[k]];
            if (corner == ~0u) {
                corner = std::uint32_t(mesh.corners.size());
                mesh.corners.push_back(Finish(corners[triangles[k]]));
            }
            mesh.triangles.push_back(corner);
        }
    }
    return mesh;
}

MeshData Bake(const Part& part) { return Oven(part).Mesh(); }

}  // namespace engine::solids
