#pragma once
#include "engine/base/NamedEnum.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// Rotates its object continuously, on the game clock.
class CTSTransformRotate : public engine::Component {
    struct Description;

protected:
    void Update() override;

private:
    NAMED_ENUM_IN_CLASS(Space, World, Self)

    engine::Vec3 rotation{0};  // degrees per second
    Space space = Space::Self;
};

}  // namespace pimlo
