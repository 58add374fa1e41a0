#include "engine/ui/list/Grid.h"
#include <algorithm>
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/list/ContentBox.h"

namespace engine {

DESCRIBE(ChildLayout) { OPERATIONS(Reposition); }
DESCRIBE(Grid) { FIELDS(cell, columns, downwards, centred); }
DESCRIBE(Table) { FIELDS(columns, gap); }

template <class F>
void ChildLayout::EachShown(const F& f) {
    for (SceneObject& child : Owner().Children())
        if (child.IsSelfActive()) f(child);
}

/// A checksum of the visible children and their order.
std::uint32_t ChildLayout::Shown() {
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

static void PutAt(SceneObject& child, Vec2 at) { child.SetLocalPosition({at, child.LocalPosition().z}); }

void Grid::Arrange() {
    int count = 0, index = 0;
    EachShown([&](SceneObject&) { ++count; });
    int line = columns > 0 ? std::min(columns, std::max(count, 1)) : std::max(count, 1);
    EachShown([&](SceneObject& child) {
        int along = index % line, across = index / line;
        int inLine = std::min(line, count - across * line);
        float start = centred ? -float(inLine - 1) / 2 : 0;
        ++index;
        if (downwards)
            PutAt(child, {float(across) * cell.x, -(float(along) + start) * cell.y});
        else
            PutAt(child, {(float(along) + start) * cell.x, -float(across) * cell.y});
    });
}

void Table::Arrange() {
    int line = std::max(columns, 1), index = 0;
    std::vector<float> widths(std::size_t(line), 0.f), heights;
    std::vector<ContentBox> boxes;
    EachShown([&](SceneObject& child) {
        boxes.push_back(BoxAround(child, child, true));
        float& width = widths[std::size_t(index % line)];
        if (index % line == 0) heights.push_back(0);
        width = std::max(width, boxes.back().Size().x);
        heights.back() = std::max(heights.back(), boxes.back().Size().y);
        ++index;
    });
    Vec2 pen{0};
    index = 0;
    EachShown([&](SceneObject& child) {
        const ContentBox& box = boxes[std::size_t(index)];
        std::size_t column = std::size_t(index % line), row = std::size_t(index / line);
        PutAt(child, {pen.x - box.low.x * child.LocalScale().x, pen.y - box.high.y * child.LocalScale().y});
        pen.x += widths[column] + gap.x;
        if (++index % line == 0) pen = {0, pen.y - heights[row] - gap.y};
    });
}

}  // namespace engine
