#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

class AutoRecycleAfterSecond;

/// Icon that floats beside a car while an item is active. Child of the item's trail; spins and bobs, and pulses in the last 2 seconds.
class ItemBadge : public engine::Component {
    struct Description;

protected:
    void Awake() override;
    void OnEnable() override { time = 0; }
    void Update() override;

private:
    float Size() const;

    float spin = 0;     // degrees per second
    float swing = 0;    // degrees to either side
    float bob = 0;      // blocks up and down from its initial height
    float flicker = 0;  // amplitude of a rapid size change, as a fraction of the size
    float time = 0;     // seconds on the game clock since it appeared
    float height = 0;
    engine::Ref<AutoRecycleAfterSecond> trail;
};

}  // namespace pimlo
