#pragma once
#include <map>
#include <memory>
#include <vector>
#include "core/GameTypes.h"

namespace pimlo {

class CarControl;
class GameModeBase;
class ItemActionBase;

/// Items that work for a while: doubled points, the magnet, the giant car.
class ItemActionManager {
public:
    ItemActionManager(GameModeBase& ctlGame, CarControl& ctlCar);
    ~ItemActionManager();

    /// Gives how long it works: as long as the car's values say, when none is given. -1: nothing that works for a while.
    float Create(TYPE_ITEM type, float duration = 0);
    float GetItemDuration(TYPE_ITEM type) const;  // seconds; 0: the car's values don't know it
    void Check();                                 // every frame of the race
    void Clear();                                 // the car has died

private:
    CarControl& ctlCar;
    std::map<TYPE_ITEM, std::unique_ptr<ItemActionBase>> itemActions;
    std::vector<ItemActionBase*> actions;  // under way, in the order of their start
};

}  // namespace pimlo
