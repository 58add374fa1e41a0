#pragma once
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class MeshRenderer;
}

namespace pimlo {

/// On the model of an obstacle that rolls: turns it as far as the obstacle has come, forwards and backwards. Out of sight it keeps its
/// turn, and catches up when somebody sees it again.
class RollingModel : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;
    void Start() override;
    void LateUpdate() override;

private:
    float radius = 0.3f;
    engine::Vec3 last{0};  // where it was when it was last turned
    engine::Ref<engine::MeshRenderer> look;
};

}  // namespace pimlo
