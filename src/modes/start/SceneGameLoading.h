#pragma once
#include "core/scenes/BaseScene.h"

namespace pimlo {

/// Between the lobby and a game: fetches the track's text and goes on to the scene of the mode.
/// It has no events and no services of its own.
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
