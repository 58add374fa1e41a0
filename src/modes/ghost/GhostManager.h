#pragma once
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "engine/scene/Component.h"

namespace pimlo {

class CarControl;
class CarGhost;
class GameModeBase;

/// Creates and controls the opponents of a race: one ghost car for each valid recorded run.
class GhostManager : public engine::Component {
    struct Description;

public:
    void Init(GameModeBase& ctlGame);
    void CreateRoadPathManager(const std::string& roadPath);  // also for the player's car
    void StartRace(const std::string& roadPath, TYPE_GAME_MODE gameMode);
    void ShowAllGhost();
    void HideAllGhost();
    void DestroyAllGhost();

    bool IsLoaded() const;
    int Finished() const;  // number of ghosts at the finish

    std::vector<engine::Ref<CarGhost>> ghosts;
    std::vector<engine::Ref<CarControl>> userCars;  // all cars of the race, the player's first

private:
    engine::Ref<GameModeBase> ctlGame;
    bool dataLoaded = false;
};

}  // namespace pimlo
