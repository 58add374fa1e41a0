#pragma once
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

struct EGameEvent;

/// Shows the fall of a car off the road. The real car is hidden at once; a copy of it and the driver's hat tumble down and vanish in a
/// cloud.
class CarTumble : public engine::Component {
    struct Description;

protected:
    void Awake() override;
    void Update() override;

private:
    void OnFall(EGameEvent& e);
    void Vanish();
    void Place(engine::SceneObject& thing, float depth, engine::Vec3 angles, float size) const;

    engine::Ref<engine::SceneObject> car, hat, cloud, puff;
    engine::Vec3 from{0}, way{0};  // start of the fall, and horizontal velocity in blocks per second
    float elapsed = -1;            // seconds since the start of the fall; -1 = no fall
};

}  // namespace pimlo
