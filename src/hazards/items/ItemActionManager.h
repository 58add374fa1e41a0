#pragma once
#include "core/GameTypes.h"

namespace pimlo {

class CarControl;
class GameModeBase;

/// Items that work for a while: doubled points, the magnet, the giant car.
class ItemActionManager {
public:
    ItemActionManager(GameModeBase& ctlGame, CarControl& ctlCar);

    /// Gives how long it works: as long as the car's values say, when none is given. -1: nothing that works for a while.
    float Create(TYPE_ITEM type, float duration = 0);
    void Check();  // every frame of the race
    void Clear();  // the car has died

private:
    GameModeBase& ctlGame;
    CarControl& ctlCar;
};

}  // namespace pimlo
