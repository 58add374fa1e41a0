#pragma once
#include <memory>
#include <string>
#include <string_view>
#include "engine/draw/Mesh.h"

namespace engine {

class Node;

/// The meshes of all solids. The build bakes them ahead; one that it has not seen is baked when it is first asked for.
class SolidMeshes {
public:
    struct Recipe {
        const Node* shapes;
        float reach, shade, detail;
        bool onGround;
        int openSides;
    };
    static std::shared_ptr<const Mesh> Get(const Recipe& recipe);

    /// All that were asked for, to be unpacked by a later run.
    static std::string Pack();
    static void Unpack(std::string_view file);

private:
    static constexpr float coarse = 0.65f;
};

}  // namespace engine
