#pragma once
#include "hazards/signs/SignBase.h"

namespace pimlo {

// Signs that give the car something for a tap near enough to their centre.

/// A burst of fever.
class SignFever : public SignBase {
    struct Description;

public:
    bool NeedTouchGuide(int heading) override { return IsCorrectDirection(heading); }
    void OnSignAction(CarActor& car) override;
};

/// Energy.
class SignBatteryCharge : public SignBase {
    struct Description;

public:
    bool GetCheckDirection() override { return false; }
    bool NeedTouchGuide(int heading) override { return IsCorrectDirection(heading); }
    void OnSignAction(CarActor& car) override;
};

/// The middle of the road.
class SignAlignCenter : public SignBase {
    struct Description;

public:
    bool NeedTouchGuide(int heading) override { return IsCorrectDirection(heading); }
    void OnSignAction(CarActor& car) override;
};

}  // namespace pimlo
