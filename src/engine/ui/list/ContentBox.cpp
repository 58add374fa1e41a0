#include "engine/ui/list/ContentBox.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Widget.h"

namespace engine {

void ContentBox::Add(Vec2 point) {
    low = isEmpty ? point : glm::min(low, point);
    high = isEmpty ? point : glm::max(high, point);
    isEmpty = false;
}

/// Whether a row is so far from both ends of its stack that its parts, at most one row length away, cannot reach them.
static bool IsInMiddle(const ContentBox& row, Stack stack, const ContentBox& all) {
    if (stack == Stack::none) return false;
    const int along = stack == Stack::right ? 0 : 1;
    const float length = row.Size()[along];
    return length > 0 && row.low[along] - length > all.low[along] && row.high[along] + length < all.high[along];
}

static void AddTree(SceneObject& object, const Mat4& intoSpace, bool withItself, Stack around, ContentBox& box) {
    Widget* widget = object.Get<Widget>();
    if (widget && withItself) {
        ContentBox own;
        for (Vec3 corner : widget->Corners()) own.Add(Vec2(TransformPoint(intoSpace, corner)));
        const bool isInMiddle = !box.isEmpty && IsInMiddle(own, around, box);
        box.Add(own.low), box.Add(own.high);
        if (isInMiddle) return;
    }
    for (SceneObject& child : object.Children())
        if (child.IsSelfActive()) AddTree(child, intoSpace, true, widget ? widget->stack : Stack::none, box);
}

ContentBox BoxAround(SceneObject& object, SceneObject& space, bool withItself) {
    ContentBox box;
    AddTree(object, Inverse(space.WorldMatrix()), withItself, Stack::none, box);
    return box;
}

}  // namespace engine
