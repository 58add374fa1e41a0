#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class ProgressBar;
class UiTween;
class Widget;
}  // namespace engine

namespace pimlo {

/// The hearts that the car drives on. What is lost leaves a pale trail that drains, what is gained shows where the bar grows to.
/// Values are parts of the nine hearts that a car may have at most.
class WidEnergyGauge : public engine::Component {
    struct Description;

public:
    void Init(float now, float limit);
    void SetEnergy(float to);    // at every refresh of the HUD
    void SetDamage(float left);  // after each loss
    void SetCharge(float left);  // after each gain
    void ToggleEnergyEmptyAlert(bool on);

protected:
    void Awake() override;
    void Update() override;

private:
    void Follow(float to, float from);
    void Draw();
    void Break(float heart);

    engine::Ref<engine::ProgressBar> barCurr, barDecr, barIncr, barBase;
    engine::Ref<engine::Widget> ground;  // as wide as the hearts there can be
    float room = 1;                      // the share of all nine that it is wide enough for
    engine::Ref<engine::SceneObject> widEnergyLowAlert, widEnergyEmptyAlert;
    engine::Ref<engine::SceneObject> broken;  // a lost heart
    std::vector<engine::UiTween*> breaking;   // how it drops

    float energy = 1;  // the truth
    float shown = 1;   // follows it: above it there is a trail, below it room to grow
    float speed = 0;   // a second
    bool energyLowAlertEnabled = false, energyEmptyAlertEnabled = false;
};

}  // namespace pimlo
