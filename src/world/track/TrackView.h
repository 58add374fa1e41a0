#pragma once
#include <vector>
#include "engine/scene/Component.h"
#include "world/track/RoadPath.h"

namespace pimlo {

/// Preview of a track for level designers (see ./play --show): the camera moves along the road as it does in a game.
class TrackView : public engine::Component {
    struct Description;

protected:
    void Start() override;
    void Update() override;

private:
    int stage = 1;
    engine::Ref<engine::SceneObject> eye;  // the camera
    float distance = 18.5f;                // blocks from the camera to the road
    float speed = 4;                       // blocks per second

    std::vector<RoadPathPoint> way;
    std::size_t next = 0;
    engine::Vec3 place{0};  // point on the road that the camera looks at
};

}  // namespace pimlo
