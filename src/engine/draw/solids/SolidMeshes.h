#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>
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

    /// For the build: bakes all of them with all cores, and gives the file that the game reads.
    static std::string Pack(const std::vector<Recipe>& recipes);
    /// Uses such a file, whose bytes have to stay: each mesh is read when it is asked for. A broken one is told and does no harm.
    static void Open(std::string_view file);
};

}  // namespace engine
