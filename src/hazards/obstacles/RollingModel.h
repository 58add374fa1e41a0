#pragma once
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// On the model of an obstacle that rolls: turns it as far as the obstacle has come, forwards and backwards.
class RollingModel : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;
    void LateUpdate() override;

private:
    float radius = 0.3f;
    engine::Vec3 last{0};
};

}  // namespace pimlo
