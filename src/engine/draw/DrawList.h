#pragma once
#include <cstdint>
#include <vector>
#include "engine/draw/Material.h"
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

/// What is drawn in one call: the same mesh and look, many times.
struct DrawRun {
    const Mesh* mesh;
    Shader::Look look;
    bool isCoarse;
    std::uint32_t first = 0, count = 0;  // instances
    float nearest = 1e9f;
};

/// Which models are drawn coarsely.
struct Fineness {
    float least = 0;            // those whose radius is below this share of their distance
    float farthest = 1e9f;      // those that are further away, in blocks, and not large
    bool isForShadows = false;  // all of them, and blocks as plain boxes
    float trifles = 0;          // left out: what casts no shadow and is smaller than this share of its distance, such as grass
};

/// Items in sight, sorted into as few calls as can be: solid ones the nearest first, then fading ones the farthest first.
/// Asks for no memory once it has held its largest picture.
class DrawList {
public:
    void Build(const std::vector<std::uint32_t>& items, Vec3 eye, Vec3 along, const Fineness& wanted = {});

    std::vector<Instance> instances;
    std::vector<DrawRun> solid, fading;

private:
    struct Late {  // drawn by its order, not with its like
        int order;
        float distance;
        std::uint32_t item;
    };
    struct Plain {
        std::uint32_t item, kind;
    };
    void Count(std::uint32_t item, Vec3 eye, Vec3 along, const Fineness& wanted);
    void LayOut();
    void AddLate(bool isCoarse);
    void Write(std::uint32_t item, const Material& material, Instance* to) const;

    std::vector<std::uint32_t> runOf;  // by kind: its place in `solid`, and one more
    std::vector<Plain> plain;          // go to `solid`
    std::vector<Late> late;
    int world = 0;
};

}  // namespace engine
