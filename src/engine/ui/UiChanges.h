#pragma once
#include <vector>
#include "engine/base/Object.h"
#include "engine/scene/Moved.h"

namespace engine {

class Widget;

/// What has changed in the user interface since the last picture. If nothing has, the old quads are drawn again.
struct UiChanges {
    static inline MovedList moved;
    static inline bool layout = true;  // sizes, texts, or which widgets are visible
    static inline bool looks = true;

    static inline std::vector<Ref<Widget>> anchored;  // widgets that are anchored to other objects, which may move at any time
};

}  // namespace engine
