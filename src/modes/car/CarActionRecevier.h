#pragma once
#include "modes/car/CarControl.h"

namespace pimlo {

class ActionLogger;
class SignAttack;
class SignAttack2;
class SignTeleport;
class SignTurn;

/// What the track does to the player's car: signs, damage, things to pick up.
class CarActionRecevier : public CarControl {
    struct Description;

public:
    CarActionRecevier();
    ~CarActionRecevier() override;

    void OnSign_Turn(SignTurn& sign, ACTION_RESULT result, int score, bool isPerfectAction);
    void OnSign_Pause(bool on);
    void OnSign_Teleport(SignTeleport& sign);
    void OnSign_Fever(float duration);
    void OnSign_EnergyCharge(int amount);
    void OnSign_Align(engine::Vec3 sign, int to);  // 0 its centre, 1 and -1 the sides
    void OnSign_Attack(SignAttack& sign);          // a missile for each turn of the combo
    void OnSign_Attack2(SignAttack2& sign);        // with the car itself

    void OnEffect_Damage(int damage);
    void OnHit_FieldItem(int tid, TYPE_ITEM type);
    void OnHit_Pickable(int tid, engine::Vec3 pos);

    std::unique_ptr<ActionLogger> ctlLogger;

private:
    bool isFirstTurn = true;  // whose record says more
};

}  // namespace pimlo
