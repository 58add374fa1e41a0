#pragma once
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// Distant scenery with a parallax effect. The children move along with the camera and wrap around at the edges of a field in front of it,
/// so a few of them are enough for any road. Their positions in the template are relative to the view: x to the right, y up, z away from
/// the camera.
class FarAway : public engine::Component {
    struct Description;

protected:
    void Start() override;
    void LateUpdate() override;

private:
    float share = 0.5f;               // speed at which the parts pass, relative to the road
    std::vector<engine::Vec3> homes;  // positions of the children in the template
};

}  // namespace pimlo
