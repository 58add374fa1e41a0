#pragma once
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace pimlo {

/// Keeps a widget over a point of the 3D world.
class UIFollowPos : public engine::Component {
    struct Description;

public:
    void Follow();
    engine::Vec3 target{0};  // in the world
    float above = 0;         // units that it stands higher

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    engine::Ref<engine::Camera> cam3D, cam2D;
};

}  // namespace pimlo
