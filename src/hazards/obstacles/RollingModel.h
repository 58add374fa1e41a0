#pragma once
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class MeshRenderer;
}

namespace pimlo {

/// Rolls the model of an obstacle by the distance that the obstacle has moved, forwards or backwards. Off screen the rotation is not
/// updated; it catches up when the model is visible again.
class RollingModel : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;
    void Start() override;
    void LateUpdate() override;

private:
    float radius = 0.3f;
    engine::Vec3 last{0};  // position at the last rotation
    engine::Ref<engine::MeshRenderer> look;
};

}  // namespace pimlo
