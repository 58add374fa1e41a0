#pragma once
#include "core/GameTypes.h"
#include "modes/car/looks/GiantSwing.h"

namespace pimlo {

class CarControl;
class GameModeBase;

/// Effect of an item that lasts for a while.
class ItemActionBase {
public:
    ItemActionBase(TYPE_ITEM type, GameModeBase& ctlGame, CarControl& ctlCar) : type(type), ctlGame(ctlGame), ctlCar(ctlCar) {}
    virtual ~ItemActionBase() = default;
    virtual void Execute() = 0;
    virtual void Rollback(bool immediately) = 0;
    void Start();       // begins the effect with its full duration
    void Reset();       // restarts a running effect
    bool IsFinished();  // call once per frame, as it also advances the time

    const TYPE_ITEM type;
    float duration = 0;  // seconds

protected:
    GameModeBase& ctlGame;
    CarControl& ctlCar;

private:
    float elapsedTime = 0;
};

/// Every score counts twice.
class IAScore2X : public ItemActionBase {
public:
    using ItemActionBase::ItemActionBase;
    void Execute() override;
    void Rollback(bool immediately) override;
};

/// Attracts pickups from farther away.
class IAMagnet : public ItemActionBase {
public:
    using ItemActionBase::ItemActionBase;
    void Execute() override;
    void Rollback(bool immediately) override;
};

/// Makes the car large, so that it beats most obstacles.
class IAGiant : public ItemActionBase {
public:
    IAGiant(TYPE_ITEM type, GameModeBase& ctlGame, CarControl& ctlCar);
    void Execute() override;
    void Rollback(bool immediately) override;

private:
    GiantSwing swing;
};

}  // namespace pimlo
