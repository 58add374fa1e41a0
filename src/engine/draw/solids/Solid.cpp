#include "engine/draw/solids/Solid.h"
#include <unordered_set>
#include "engine/draw/solids/Recipe.h"
#include "engine/template/Describe.h"
#include "engine/ui/UiPanel.h"

namespace engine {

/// Reads the shapes once to check them, so that errors are reported when the template is loaded.
bool ReadField(Solid::Shapes& to, const Node& node, Loading& in) {
    static std::unordered_set<const Node*> known;
    to.list = &node;
    if (!known.insert(&node).second) return true;
    std::size_t before = in.problems.lines.size();
    solids::ReadPart(node, 1, 15, in.problems);
    return in.problems.lines.size() == before;
}

DESCRIBE(Solid) { FIELDS(shapes, reach, shade, detail, ground, open); }

void Solid::Load() {
    if (!shapes.list || GetMesh()) return;
    isClose = Owner().GetAbove<UiPanel>();
    SetMesh(SolidMeshes::Get(Recipe()));
}

}  // namespace engine
