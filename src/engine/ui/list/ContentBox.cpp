/*
 * Measures the box around the active widgets below an object by walking down its children and
 * turning their corners into the object's space. In stacks it skips the parts of rows that cannot
 * widen the box.
 */
#include "engine/ui/list/ContentBox.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Widget.h"

namespace engine {

void ContentBox::Add(Vec2 point) {
    // The first point replaces the zeros, which are no part of the content.
    low = isEmpty ? point : glm::min(low, point);
    high = isEmpty ? point : glm::max(high, point);
    isEmpty = false;
}

/// Whether a row is so far from both ends of its stack that its parts, at most one row length away, cannot reach them.
static bool IsInMiddle(const ContentBox& row, Stack stack, const ContentBox& all) {
    if (stack == Stack::none) return false;
    const int along = stack == Stack::right ? 0 : 1;
    const float length = row.Size()[along];
    // A row from 40 to 50 in a box from 0 to 100 passes: 30 > 0 and 60 < 100.
    return length > 0 && row.low[along] - length > all.low[along] && row.high[along] + length < all.high[along];
}

static void AddChildren(SceneObject& object, const Mat4& intoSpace, Stack stack, ContentBox& box) {
    for (SceneObject& child : object.Children()) {
        if (!child.IsSelfActive()) continue;
        Widget* widget = child.Get<Widget>();
        if (widget) {
            ContentBox own;
            for (Vec3 corner : widget->Corners()) own.Add(Vec2(TransformPoint(intoSpace, corner)));
            // The box only grows, so a row found in the middle stays there and its parts need no
            // visit.
            const bool isInMiddle = !box.isEmpty && IsInMiddle(own, stack, box);
            box.Add(own.low), box.Add(own.high);
            if (isInMiddle) continue;
        }
        AddChildren(child, intoSpace, widget ? widget->stack : Stack::none, box);
    }
}

ContentBox BoxAround(SceneObject& object) {
    ContentBox box;
    const Widget* widget = object.Get<Widget>();
    AddChildren(object, Inverse(object.WorldMatrix()), widget ? widget->stack : Stack::none, box);
    return box;
}

}  // namespace engine
