#pragma once
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace pimlo {

struct EScoreEvent;

/// Lets every coin that the car takes fly to this widget, the coin counter.
class FlyingCoins : public engine::Component {
    struct Description;

protected:
    void Awake() override;
    void Update() override;

private:
    void OnIncreaseCoin(EScoreEvent& e);

    std::vector<engine::Ref<engine::SceneObject>> coins;  // used in turn
    std::vector<engine::Vec3> from;                       // start position of each coin
    std::vector<float> elapsed;                           // seconds since each coin has started
    std::size_t next = 0;
    engine::Ref<engine::Camera> cam3D, cam2D;
};

}  // namespace pimlo
