#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

struct EBatteryEvent;

/// Stops the game clock for an instant whenever the car is hurt. Cars, ghosts and times stay in sync, because all of them use that clock.
class HitBlink : public engine::Component {
    struct Description;

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void OnDamage(EBatteryEvent& e);
    engine::Routine Hold();

    bool isHolding = false;
};

}  // namespace pimlo
