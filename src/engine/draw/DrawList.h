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
    std::uint32_t first = 0, count = 0;  // instances
    float nearest = 1e9f;
};

/// Items in sight, sorted into as few calls as can be: solid ones the nearest first, then fading ones the farthest first.
/// Asks for no memory once it has held its largest picture.
class DrawList {
public:
    void Build(const std::vector<std::uint32_t>& items, Vec3 eye, Vec3 along);

    std::vector<Instance> instances;
    std::vector<DrawRun> solid, fading;

private:
    struct Late {  // drawn by its order, not with its like
        int order;
        float distance;
        std::uint32_t item;
    };
    void Count(std::uint32_t item, Vec3 eye, Vec3 along);
    void LayOut();
    void AddLate();
    void Write(std::uint32_t item, const Material& material, Instance* to) const;

    std::vector<std::uint32_t> runOf;  // by mesh and look: its place in `solid`, and one more
    std::vector<std::uint32_t> plain;  // items that go to `solid`
    std::vector<Late> late;
    int world = 0;
};

}  // namespace engine
