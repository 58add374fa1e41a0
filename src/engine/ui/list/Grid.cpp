/*
 * Lays out the shown children in equal cells. LateUpdate compares a checksum of their ids with the
 * last one and arranges again only after a difference.
 */
#include "engine/ui/list/Grid.h"
#include <algorithm>
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace engine {

DESCRIBE(ChildLayout) { OPERATIONS(Reposition); }
DESCRIBE(Grid) { FIELDS(cell, columns, centred); }

template <class F>
void ChildLayout::EachShown(const F& f) {
    for (SceneObject& child : Owner().Children())
        if (child.IsSelfActive()) f(child);
}

/// A checksum of the visible children and their order.
std::uint32_t ChildLayout::Shown() {
    // Order counts: ids 1, 2 give (17 * 31 + 1) * 31 + 2 = 16370, while ids 2, 1 give 16400.
    std::uint32_t mix = 17;
    EachShown([&](SceneObject& child) { mix = mix * 31 + child.id; });
    return mix;
}

void ChildLayout::Start() { Reposition(); }
void ChildLayout::LateUpdate() {
    if (Shown() != arranged) Reposition();
}
void ChildLayout::Reposition() {
    arranged = Shown();
    Arrange();
}

void Grid::Arrange() {
    int count = 0, index = 0;
    EachShown([&](SceneObject&) { ++count; });
    int line = columns > 0 ? std::min(columns, std::max(count, 1)) : std::max(count, 1);
    EachShown([&](SceneObject& child) {
        int along = index % line, across = index / line;
        // With 3 columns and 5 children the second row holds 2, so a centred one starts at -0.5
        // cells.
        int inLine = std::min(line, count - across * line);
        float start = centred ? -float(inLine - 1) / 2 : 0;
        ++index;
        child.SetLocalPosition({(float(along) + start) * cell.x, -float(across) * cell.y, child.LocalPosition().z});
    });
}

}  // namespace engine
