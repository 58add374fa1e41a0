#pragma once
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace pimlo {

/// Keeps its widget above a point in the 3D world.
class UIFollowPos : public engine::Component {
    struct Description;

public:
    void Follow();
    engine::Vec3 target{0};  // world position
    float above = 0;         // upward offset in UI units

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    engine::Ref<engine::Camera> cam3D, cam2D;
};

}  // namespace pimlo
