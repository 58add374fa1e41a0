#pragma once
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// What lies in the distance. Its parts go along with the camera, so that they hardly seem to move; who leaves the picture comes
/// back on the other side, and a few of them last for the longest road. They stand in the template as the camera sees them: to its
/// right, above it, and away from it.
class FarAway : public engine::Component {
    struct Description;

protected:
    void Start() override;
    void LateUpdate() override;

private:
    float share = 0.5f;               // of the road's speed at which they pass
    engine::Vec2 field{84, 56};       // blocks to the sides and away that they fill together
    float nearest = 6;                // blocks from the camera to the field
    std::vector<engine::Vec3> homes;  // of the parts
};

}  // namespace pimlo
