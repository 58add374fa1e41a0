#pragma once
#include "modes/car/CarControl.h"

namespace pimlo {

class ActionLogger;
class SignAttack;
class SignAttack2;
class SignTeleport;
class SignTurn;

/// Part of the player's car that reacts to the track: signs, damage and pickups.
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
    void OnSign_Align(engine::Vec3 sign, int to);  // to: 0 = centre of the lane, 1 and -1 = its sides
    void OnSign_Attack(SignAttack& sign);          // fires one missile for each turn of the combo
    void OnSign_Attack2(SignAttack2& sign);        // the car itself flies at the boss

    void OnEffect_Damage(int damage);
    void OnHit_FieldItem(int tid, TYPE_ITEM type);
    void OnHit_Pickable(int tid, engine::Vec3 pos);

    std::unique_ptr<ActionLogger> ctlLogger;

private:
    bool isFirstTurn = true;  // its ghost record also contains the sync parameters
};

}  // namespace pimlo
