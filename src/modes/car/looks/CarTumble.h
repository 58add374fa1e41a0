#pragma once
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

struct EGameEvent;

/// A car that has fallen off the road is gone at once. What one sees go down is its double, head over wheels, and the hat after it,
/// until a cloud swallows them.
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
    engine::Vec3 from{0}, way{0};  // where the road was left, and how the car flew on
    float elapsed = -1;            // seconds of the fall; below 0: none
};

}  // namespace pimlo
