#include "engine/ui/list/ContentBox.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Widget.h"

namespace engine {

void ContentBox::Add(Vec2 point) {
    low = isEmpty ? point : glm::min(low, point);
    high = isEmpty ? point : glm::max(high, point);
    isEmpty = false;
}

static void AddTree(SceneObject& object, SceneObject& space, bool withItself, ContentBox& box) {
    if (Widget* widget = withItself ? object.Get<Widget>() : nullptr)
        for (Vec3 corner : widget->Corners()) box.Add(Vec2(space.ToLocal(corner)));
    for (SceneObject& child : object.Children())
        if (child.IsSelfActive()) AddTree(child, space, true, box);
}

ContentBox BoxAround(SceneObject& object, SceneObject& space, bool withItself) {
    ContentBox box;
    AddTree(object, space, withItself, box);
    return box;
}

}  // namespace engine
