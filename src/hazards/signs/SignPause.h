#pragma once
#include "hazards/signs/SignBase.h"

namespace pimlo {

struct EActionEvent;

/// Stops the car at the first tap, and lets it drive on at the next one.
class SignPause : public SignBase {
    struct Description;

public:
    bool IsCorrectDirection(int heading) override { return heading % 2 == dirIdx % 2; }
    bool NeedTouchGuide(int heading) override { return IsCorrectDirection(heading); }
    void OnSignAction(CarActor& car) override;

protected:
    void Awake() override;

private:
    void OnPauseEnd(EActionEvent&);
    void SetHolding(bool on);  // pressed look and larger trigger, while a car stands here

    engine::Vec3 sizeOrig{0};  // usual size of the trigger
};

}  // namespace pimlo
