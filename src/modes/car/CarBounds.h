#pragma once
#include "engine/base/Object.h"
#include "engine/math/Math.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

/// How large a car's body is, as the box on its model says.
class CarBounds {
public:
    CarBounds() = default;
    CarBounds(engine::SceneObject& car, engine::SceneObject& model);

    float width = 0, length = 0, height = 0;
    float halfWidth = 0, halfLength = 0, halfHeight = 0;
    float centerY = 0;                                              // above the model's own place
    engine::Ref<engine::SceneObject> headTransform, tailTransform;  // its ends
};

}  // namespace pimlo
