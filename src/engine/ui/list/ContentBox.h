#pragma once
#include "engine/math/Math.h"

namespace engine {

class SceneObject;

struct ContentBox {
    Vec2 low{0}, high{0};
    bool isEmpty = true;

    Vec2 Size() const { return high - low; }
    void Add(Vec2 point);
};

/// The box around all visible widgets below an object, in its own space.
ContentBox BoxAround(SceneObject& object);

}  // namespace engine
