#pragma once
#include "core/singletons/SingletonMB.h"

namespace pimlo {

class GameModeBase;

/// Shows new players what to do, in the middle of a run.
class InGameTutorialControl : public SingletonMB2<InGameTutorialControl> {
    struct Description;

public:
    void Init(GameModeBase& gameMode);
    void ResetId() { shown = 0; }
    static bool IsOpen() { return IsExistInstance() && instance().isOpened; }  // the game waits for the player

private:
    engine::Ref<GameModeBase> gameModeBase;
    bool isOpened = false;
    int shown = 0;  // in this game
};

}  // namespace pimlo
