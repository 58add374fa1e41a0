#pragma once
#include <cstdint>
#include <vector>
#include "engine/draw/Material.h"
#include "engine/draw/frame/Facing.h"
#include "engine/math/Math.h"

namespace engine {

class Mesh;
class MeshRenderer;

/// One model as the graphics card reads it.
struct Instance {
    Vec4 x, y, z;  // rows of its matrix
    Colour colour;
    float world;  // whose palette it wears
};

constexpr std::uint32_t MOST_TOGETHER = 200;  // models that go in one call

/// The same mesh and look, many times.
struct DrawRun {
    const MeshData& Data() const;
    /// Too small for a call of its own: goes with its neighbours in the list.
    bool IsSmall() const;

    const Mesh* mesh;
    Shader::Look look;
    bool isCoarse;
    std::uint8_t facing = Facing::all;   // only these triangles
    std::uint32_t first = 0, count = 0;  // instances
    float nearest = 1e9f;
};

/// Which models are drawn coarsely, or not at all.
struct DetailLimits {
    float least = 0;            // those whose radius is below this share of their distance
    float farthest = 1e9f;      // those that are further away, in blocks, and not large
    bool isForShadows = false;  // all of them, and blocks as plain boxes
    float trifles = 0;          // those that are trifles and smaller than this share of their distance are left out
};

/// Items in sight, sorted into as few calls as can be: solid ones the nearest first, then fading ones the farthest first.
/// Asks for no memory once it has held its largest picture.
class DrawList {
public:
    /// `parallel`: towards whoever sees all things from the same side, such as the sun; none for an eye.
    void Build(const std::vector<std::uint32_t>& items, Vec3 eye, Vec3 along, const DetailLimits& wanted = {}, Vec3 parallel = zero3);

    std::vector<Instance> instances;
    std::vector<DrawRun> solid, fading;

private:
    /// Sees from where a model is looked at.
    struct Eye {
        Vec3 at, parallel;
        std::uint8_t Facing(std::uint32_t item, const Mesh& mesh) const;
    };
    struct Draft {
        DrawRun run;
        std::uint32_t next;       // of the same kind, looked at from another side
        std::uint32_t place = 0;  // in `solid`
    };
    struct Late {  // drawn by its order, not with its like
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

    std::vector<std::uint32_t> firstOf;  // by kind: its first draft, and one more
    std::vector<Draft> drafts;
    std::vector<std::uint32_t> order;  // of the drafts in `solid`
    std::vector<Plain> plain;          // go to `solid`
    std::vector<Late> late;
    int world = 0;
};

}  // namespace engine
