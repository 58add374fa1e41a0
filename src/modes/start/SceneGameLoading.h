#pragma once
#include "core/scenes/BaseScene.h"

namespace pimlo {

/// Scene between the lobby and a game: loads the map text and changes to the scene of the game mode. Unlike other scenes it creates no
/// event dispatcher and starts no services.
class SceneGameLoading : public BaseScene {
    struct Description;

public:
    void InitScene() override;

protected:
    void Awake() override;

private:
    static void GoToGame();
};

}  // namespace pimlo
