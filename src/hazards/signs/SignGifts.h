#pragma once
#include "hazards/signs/SignBase.h"

namespace pimlo {

// Signs that help the car when the player taps on them. The reward is larger near their centre.

/// Starts a fever of one or two seconds.
class SignFever : public SignBase {
    struct Description;

public:
    bool NeedTouchGuide(int heading) override { return IsCorrectDirection(heading); }
    void OnSignAction(CarActor& car) override;
};

/// Gives one or two points of energy.
class SignBatteryCharge : public SignBase {
    struct Description;

public:
    bool GetCheckDirection() override { return false; }
    bool NeedTouchGuide(int heading) override { return IsCorrectDirection(heading); }
    void OnSignAction(CarActor& car) override;
};

/// Moves the car to the middle of the road.
class SignAlignCenter : public SignBase {
    struct Description;

public:
    bool NeedTouchGuide(int heading) override { return IsCorrectDirection(heading); }
    void OnSignAction(CarActor& car) override;
};

}  // namespace pimlo
