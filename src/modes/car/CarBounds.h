#pragma once
#include "engine/base/Object.h"
#include "engine/math/Math.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

/// Size of a car's body in blocks, from the box collider of its model.
class CarBounds {
public:
    CarBounds() = default;
    CarBounds(engine::SceneObject& car, engine::SceneObject& model);

    float width = 0, length = 0, height = 0;
    float halfWidth = 0, halfLength = 0, halfHeight = 0;
    float centerY = 0;                                              // height of its centre above the model's origin
    engine::Ref<engine::SceneObject> headTransform, tailTransform;  // front and rear end
};

}  // namespace pimlo
