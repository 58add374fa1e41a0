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

/// How much of the way to the goal the car has driven. Hidden on tracks that tell no way.
class WidMoveDistance : public engine::Component {
    struct Description;

protected:
    void Awake() override;
    void Update() override;

private:
    struct Leg {
        float length;       // blocks
        float start, part;  // of the whole way, 0..1
    };
    void OnRoadPathInit(EGameEvent& e);
    void OnBatteryReviveShow(EGameEvent& e);
    void ShowValue(float value);

    engine::Ref<engine::SceneObject> shape;
    std::vector<engine::Ref<engine::SceneObject>> late;  // shown only from there on
    float lateFrom = 0;                                  // 0..1
    engine::Ref<engine::ProgressBar> progressBar;
    engine::Ref<RoadPathChecker> roadPathChecker;
    engine::Ref<CarControl> car;
    std::vector<Leg> legs;  // to each point of the way, by its number
};

}  // namespace pimlo
