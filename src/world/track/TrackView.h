#pragma once
#include <vector>
#include "engine/scene/Component.h"
#include "world/track/RoadPath.h"

namespace pimlo {

/// Shows a track to whoever makes it: the camera goes along the road as it will with a car.
class TrackView : public engine::Component {
    struct Description;

protected:
    void Start() override;
    void Update() override;

private:
    int stage = 1;
    engine::Ref<engine::SceneObject> eye;
    float distance = 18.5f;  // blocks from the eye to the road
    float speed = 4;         // blocks per second

    std::vector<RoadPathPoint> way;
    std::size_t next = 0;
    engine::Vec3 place{0};  // that it looks at
};

}  // namespace pimlo
