#pragma once
#include <cstdint>
#include <vector>
#include "engine/draw/Material.h"
#include "engine/draw/frame/Facing.h"
#include "engine/math/Math.h"

namespace engine {

class Mesh;

/// One model in the layout that the shaders read.
struct Instance {
    Vec4 x, y, z;  // rows of its world matrix
    Colour colour;
    float world;  // index of the world whose palette it uses
};

constexpr std::uint32_t MOST_TOGETHER = 200;  // most small models that are drawn together in one call

/// Neighbouring instances that share mesh and look, drawn in one call.
struct DrawRun {
    const MeshData& Data() const;
    /// True if it is not worth a draw call of its own. It is then drawn together with its neighbours in the list.
    bool IsSmall() const;

    const Mesh* mesh;
    Shader::Look look;
    bool isCoarse;
    std::uint8_t facing = Facing::all;   // the sector that it is seen from; only triangles visible from there are drawn
    std::uint32_t first = 0, count = 0;  // range in DrawList::instances
    float nearest = 1e9f;                // distance of the nearest instance
};

/// Which models are drawn coarsely, or not at all.
struct DetailLimits {
    float least = 0;            // coarse if the radius is below this share of the distance
    float farthest = 1e9f;      // coarse beyond this distance in blocks, unless they are large
    bool isForShadows = false;  // all of them coarse, and blocks as plain boxes
    float trifles = 0;          // isTrifle models are left out if the radius is below this share of the distance
};

/// Sorts the visible models into as few draw calls as possible: small solid ones, other solid ones from front to back, then fading ones
/// from back to front. Does not allocate any more once it has held the largest picture.
class DrawList {
public:
    /// `along` is the direction of the view. `parallel` is for parallel projections, such as that of the sun: the direction towards the
    /// viewer. It is zero for a perspective view from `eye`.
    void Build(const std::vector<std::uint32_t>& items, Vec3 eye, Vec3 along, const DetailLimits& wanted = {}, Vec3 parallel = zero3);

    std::vector<Instance> instances;
    std::vector<DrawRun> solid, fading;

private:
    /// Where models are seen from.
    struct Eye {
        Vec3 at, parallel;
        std::uint8_t Facing(std::uint32_t item, const Mesh& mesh) const;
    };
    /// A run whose instances are still being counted.
    struct Draft {
        DrawRun run;
        std::uint32_t next;       // draft of the same kind with another facing: its index + 1, or 0
        std::uint32_t place = 0;  // index in `solid`
    };
    struct Late {  // drawn in sorted order instead of together with equal models
        int order;
        float distance;
        std::uint32_t item;
    };
    struct Plain {
        std::uint32_t item, draft;
    };
    void Count(std::uint32_t item, const Eye& eye, Vec3 along, const DetailLimits& wanted);
    std::uint32_t DraftOf(const DrawRun& own);
    void LayOut();
    void AddLate(const Eye& eye, bool isCoarse);
    void Write(std::uint32_t item, const Material& material, Instance* to) const;

    std::vector<std::uint32_t> firstOf;  // for each kind, the index of its first draft + 1, or 0
    std::vector<Draft> drafts;
    std::vector<std::uint32_t> order;  // in which the drafts go to `solid`
    std::vector<Plain> plain;          // models that go to `solid`
    std::vector<Late> late;
    int world = 0;
};

}  // namespace engine
