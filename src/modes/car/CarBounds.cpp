/*
 * Multiplies the size of the model's box collider by the model's world scale and stores the halves
 * as well; a model without such a collider leaves the sizes at zero.
 */
#include "modes/car/CarBounds.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

namespace pimlo {

CarBounds::CarBounds(engine::SceneObject& car, engine::SceneObject& model)
    : headTransform(car.Child("GUIDE_F")), tailTransform(car.Child("GUIDE_B")) {
    const auto* body = model.Get<engine::BoxCollider>();
    if (!body) return;
    const engine::Vec3 size = body->Size() * model.WorldScale();
    width = size.x;
    height = size.y;
    length = size.z;
    halfWidth = width / 2;
    halfHeight = height / 2;
    halfLength = length / 2;
    centerY = body->Centre().y;
}

}  // namespace pimlo
