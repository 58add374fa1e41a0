#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Keeps rain, snow and sand where the player looks: a whole track of them would be far too many.
class WeatherFollower : public engine::Component {
    struct Description;

protected:
    void LateUpdate() override;

private:
    float ahead = 21;  // blocks along the view, where the car is
};

}  // namespace pimlo
