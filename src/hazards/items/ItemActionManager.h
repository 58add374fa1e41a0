#pragma once
#include <map>
#include <memory>
#include <vector>
#include "core/GameTypes.h"

namespace pimlo {

class CarControl;
class GameModeBase;
class ItemActionBase;

/// Runs the items whose effect lasts for a while: double score, magnet, giant car.
class ItemActionManager {
public:
    ItemActionManager(GameModeBase& ctlGame, CarControl& ctlCar);
    ~ItemActionManager();

    /// Starts an item and returns its duration in seconds, or -1 if it has no lasting effect. Without `duration`, that of the car's values
    /// is used.
    float Create(TYPE_ITEM type, float duration = 0);
    float GetItemDuration(TYPE_ITEM type) const;  // seconds; 0 if the car's values have none
    void Check();                                 // call every frame of the race
    void Clear();                                 // called when the car has died

private:
    CarControl& ctlCar;
    std::map<TYPE_ITEM, std::unique_ptr<ItemActionBase>> itemActions;
    std::vector<ItemActionBase*> actions;  // running, in the order of their start
};

}  // namespace pimlo
