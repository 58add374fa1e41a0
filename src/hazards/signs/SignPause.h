#pragma once
#include "hazards/signs/SignBase.h"

namespace pimlo {

struct EActionEvent;

/// A tap stops the car, the next one lets it go on.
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
    void SetHolding(bool on);  // looks and feels as if a car stood on it

    engine::Vec3 sizeOrig{0};  // of its trigger, which is larger while the car stands
};

}  // namespace pimlo
