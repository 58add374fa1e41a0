#pragma once
#include "core/GameTypes.h"
#include "modes/car/looks/GiantSwing.h"

namespace pimlo {

class CarControl;
class GameModeBase;

/// What an item does as long as it works.
class ItemActionBase {
public:
    ItemActionBase(TYPE_ITEM type, GameModeBase& ctlGame, CarControl& ctlCar) : type(type), ctlGame(ctlGame), ctlCar(ctlCar) {}
    virtual ~ItemActionBase() = default;
    virtual void Execute() = 0;
    virtual void Rollback(bool immediately) = 0;
    void Start();       // for its whole time
    void Reset();       // the same, while it works
    bool IsFinished();  // counts this frame in
    float Left() const { return duration - elapsedTime; }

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

/// Pickups come from farther away.
class IAMagnet : public ItemActionBase {
public:
    using ItemActionBase::ItemActionBase;
    void Execute() override;
    void Rollback(bool immediately) override;
};

/// The car is large, and crashes what it meets.
class IAGiant : public ItemActionBase {
public:
    IAGiant(TYPE_ITEM type, GameModeBase& ctlGame, CarControl& ctlCar);
    void Execute() override;
    void Rollback(bool immediately) override;

private:
    GiantSwing swing;
};

}  // namespace pimlo
