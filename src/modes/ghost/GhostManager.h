#pragma once
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "engine/scene/Component.h"

namespace pimlo {

class CarControl;
class CarGhost;
class GameModeBase;

/// The opponents of a race: a car for each recorded run that can be read.
class GhostManager : public engine::Component {
    struct Description;

public:
    void Init(GameModeBase& ctlGame);
    void CreateRoadPathManager(const std::string& roadPath);  // for the player's car, too
    void StartRace(const std::string& roadPath, TYPE_GAME_MODE gameMode);
    void ShowAllGhost();
    void HideAllGhost();
    void DestroyAllGhost();

    bool IsLoaded() const;
    int Finished() const;  // how many have arrived by now

    std::vector<engine::Ref<CarGhost>> ghosts;
    std::vector<engine::Ref<CarControl>> userCars;  // all that drive, the player's first

private:
    engine::Ref<GameModeBase> ctlGame;
    bool dataLoaded = false;
};

}  // namespace pimlo
