#pragma once
#include <vector>
#include "engine/base/Object.h"
#include "engine/scene/Moved.h"

namespace engine {

class Widget;

/// What has happened to widgets since the last picture. While nothing has, the old quads are drawn again.
struct UiChanges {
    static inline MovedList moved;
    static inline bool layout = true;  // sizes, texts, shown and hidden widgets
    static inline bool looks = true;

    static inline std::vector<Ref<Widget>> anchored;  // to other objects, which may move at any time
};

}  // namespace engine
