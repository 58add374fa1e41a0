#pragma once
#include "core/GameTypes.h"
#include "hazards/signs/SignBase.h"

namespace pimlo {

/// Turns the car when the player taps. The closer the car is to the sign's centre, the better the turn is graded.
class SignTurn : public SignBase {
    struct Description;

public:
    bool IsCorrectDirection(int heading) override;
    bool NeedTouchGuide(int heading) override { return IsCorrectDirection(heading); }
    void ClearActionState() override { ForgetAction(); }
    void OnSignAction(CarActor& car) override;

    int turn = 0;            // quarter turns added to the car's heading; 0: the car takes the sign's heading
    bool hasDamage = false;  // a bad turn costs energy

private:
    /// `widening` enlarges the ranges for great and good turns: 0.1 = by 10 %.
    ACTION_RESULT Grade(float score, float widening) const;
};

}  // namespace pimlo
