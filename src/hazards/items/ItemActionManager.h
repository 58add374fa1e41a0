#pragma once
#include <memory>
#include <vector>
#include "core/GameTypes.h"

namespace engine {
class Sequence;
}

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
    struct Action {
        TYPE_ITEM type;
        float left;  // seconds
    };
    void Begin(TYPE_ITEM type);
    void End(TYPE_ITEM type, bool immediately);
    void Grow(float overshoot, float size);

    GameModeBase& ctlGame;
    CarControl& ctlCar;
    std::vector<Action> actions;  // under way, in the order of their start
    std::shared_ptr<engine::Sequence> growth;
};

}  // namespace pimlo
