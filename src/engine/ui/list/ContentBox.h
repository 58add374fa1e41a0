#pragma once
#include "engine/math/Math.h"

namespace engine {

class SceneObject;

struct ContentBox {
    Vec2 low{0}, high{0};
    bool isEmpty = true;

    Vec2 Size() const { return high - low; }
    Vec2 Centre() const { return (low + high) * 0.5f; }
    void Add(Vec2 point);
};

/// The box around all visible widgets below an object (with `withItself`, also around its own), in the space of another object.
ContentBox BoxAround(SceneObject& object, SceneObject& space, bool withItself);

}  // namespace engine
