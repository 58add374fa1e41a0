#pragma once
#include "engine/scene/Component.h"

namespace engine {
class ProgressBar;
class Widget;
}  // namespace engine

namespace pimlo {

/// Shows the car's energy as hearts. A loss leaves a pale part that drains; a gain shows at once how far the bar will grow.
/// All values are fractions of the nine hearts that a car can have at most.
class WidEnergyGauge : public engine::Component {
    struct Description;

public:
    void Init(float now, float limit);
    void SetEnergy(float to);    // called at every refresh of the HUD
    void SetDamage(float left);  // called after each loss
    void SetCharge(float left);  // called after each gain
    void ToggleEnergyEmptyAlert(bool on);

protected:
    void Awake() override;
    void Update() override;

private:
    void Follow(float to, float from);
    void Draw();

    engine::Ref<engine::ProgressBar> barCurr, barDecr, barIncr, barBase;
    engine::Ref<engine::Widget> ground;  // background, as wide as the energy limit
    float room = 1;                      // energy limit for which its width is set
    engine::Ref<engine::SceneObject> widEnergyLowAlert, widEnergyEmptyAlert;

    float energy = 1;  // actual value
    float shown = 1;   // displayed value, which moves towards `energy`
    float speed = 0;   // change of `shown` per second
    bool energyLowAlertEnabled = false, energyEmptyAlertEnabled = false;
};

}  // namespace pimlo
