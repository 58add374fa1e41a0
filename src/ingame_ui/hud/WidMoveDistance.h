#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class ProgressBar;
}

namespace pimlo {

class CarControl;
class RoadPathChecker;
struct EGameEvent;

/// Shows how much of the way to the goal the car has driven. Hidden on tracks without a known route.
class WidMoveDistance : public engine::Component {
    struct Description;

protected:
    void Awake() override;
    void Update() override;

private:
    struct Leg {
        float length;       // blocks
        float start, part;  // fractions of the whole way, 0..1
    };
    void OnRoadPathInit(EGameEvent& e);
    void OnBatteryReviveShow(EGameEvent& e);
    void ShowValue(float value);

    engine::Ref<engine::SceneObject> shape;
    engine::Ref<engine::ProgressBar> progressBar;
    engine::Ref<RoadPathChecker> roadPathChecker;
    engine::Ref<CarControl> car;
    std::vector<Leg> legs;  // way to each point of the route, by its index
};

}  // namespace pimlo
