#pragma once
#include "engine/scene/Moved.h"

namespace engine {

/// What has happened to widgets since the last picture. While nothing has, the old quads are drawn again.
struct UiChanges {
    static inline MovedList moved;
    static inline bool layout = true;  // sizes, texts, shown and hidden widgets
    static inline bool looks = true;
};

}  // namespace engine
