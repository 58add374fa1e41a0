#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

struct EBatteryEvent;

/// Whatever hurts the car holds the clock of the game for a blink: cars, ghosts and times agree about it.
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
