#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

class AutoRecycleAfterSecond;

/// Goes with a car as long as an item works: below the item's trail, it circles and bobs, and flutters when the time is nearly up.
class ItemBadge : public engine::Component {
    struct Description;

protected:
    void Awake() override;
    void OnEnable() override { time = 0; }
    void Update() override;

private:
    float Size() const;

    float spin = 0;     // degrees a second
    float swing = 0;    // to both sides, instead of all around
    float bob = 0;      // blocks up and down
    float flicker = 0;  // of its size
    float time = 0;     // seconds of the game clock
    float height = 0;
    engine::Ref<AutoRecycleAfterSecond> trail;
};

}  // namespace pimlo
