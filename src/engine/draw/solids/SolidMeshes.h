#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "engine/draw/Mesh.h"

namespace engine {

class Node;

/// The meshes of all solids. The content build bakes them in advance, and again after every change to the engine. A solid that it has not
/// seen is baked at its first use.
class SolidMeshes {
public:
    struct Recipe {
        const Node* shapes;
        float reach, shade, detail;
        bool onGround;
        int openSides;
    };
    static std::shared_ptr<const Mesh> Get(const Recipe& recipe);

    /// For the content build: bakes all recipes on all cores and returns the file that the game reads.
    static std::string Pack(const std::vector<Recipe>& recipes);
    /// Uses a file made by Pack(). Its bytes must stay valid, because meshes are read when they are needed. If the file is damaged, this is
    /// logged, and what is missing is baked again.
    static void Open(std::string_view file);
};

}  // namespace engine
