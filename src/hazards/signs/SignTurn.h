#pragma once
#include "core/GameTypes.h"
#include "hazards/signs/SignBase.h"

namespace pimlo {

/// Turns the car when the player taps on it; the nearer to its centre, the better.
class SignTurn : public SignBase {
    struct Description;

public:
    bool IsCorrectDirection(int heading) override;
    bool NeedTouchGuide(int heading) override { return IsCorrectDirection(heading); }
    void ClearActionState() override { ForgetAction(); }
    void OnSignAction(CarActor& car) override;

    int turn = 0;            // added to the car's heading; 0 sets the sign's own
    bool hasDamage = false;  // a bad turn costs energy

private:
    ACTION_RESULT Grade(float score, float widening) const;
};

}  // namespace pimlo
