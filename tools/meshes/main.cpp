// Builds the meshes of all models in CONTENT/templates and writes them to CONTENT/meshes.
#include <algorithm>
#include <cstdio>
#include "engine/draw/solids/Solid.h"
#include "engine/files/Files.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/template/text/Package.h"

using namespace engine;

int main(int count, char** arguments) {
    if (count != 2)
        return std::fprintf(stderr, "bake-meshes CONTENT    writes the meshes of all models in CONTENT/templates to CONTENT/meshes\n"), 2;
    std::string folder = arguments[1];
    Files::Open(folder, folder);
    language::Package package;
    // Exit code 1 stands for bad content or a failed write, 2 for a wrong call.
    if (!package.Open(Files::ReadShipped("templates").value_or(""))) return std::fprintf(stderr, "no templates in %s\n", arguments[1]), 1;

    Problems problems;
    SceneObject nobody("");
    // Loading wants scene objects, but no scene exists here, so an empty one fills both places.
    Loading loading{problems, nobody, &nobody};
    std::vector<std::vector<Node>> templates;
    // Solids stay alive at fixed addresses until main returns, so anything a recipe refers to in
    // its solid is still there when the recipes are packed.
    std::vector<std::unique_ptr<Solid>> solids;
    std::vector<SolidMeshes::Recipe> recipes;
    for (const std::string& path : package.Paths()) templates.push_back(package.Read(path));
    for (const std::vector<Node>& nodes : templates) {
        // One UiPanel node anywhere in a template marks all solids of that template as close.
        bool isPanel = std::any_of(nodes.begin(), nodes.end(), [](const Node& node) { return node.name == "UiPanel"; });
        for (const Node& node : nodes) {
            if (node.kind != Node::Kind::Component || node.name != "Solid") continue;
            solids.push_back(std::make_unique<Solid>());
            ReadRecord(static_cast<Component*>(solids.back().get()), *ClassOf<Solid>(), node, loading);
            // Set after ReadRecord, so it replaces whatever the record gave, and before the recipe
            // is taken.
            solids.back()->isClose = isPanel;
            // Solids without shapes add nothing to the packed meshes.
            if (solids.back()->Recipe().shapes) recipes.push_back(solids.back()->Recipe());
        }
    }
    // Problems from all templates are printed together, and any of them stops the run before the
    // meshes are written.
    for (const std::string& line : problems.lines) std::fprintf(stderr, "%s\n", line.c_str());
    if (!problems.lines.empty()) return 1;
    return Files::Write("meshes", SolidMeshes::Pack(recipes)) ? 0 : 1;
}
