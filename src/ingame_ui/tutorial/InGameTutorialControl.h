#pragma once
#include "core/singletons/SingletonMB.h"
#include "engine/base/Callback.h"

namespace pimlo {

class GameModeBase;
class SignTutorial2;
class SignTutorialMessage;

/// Shows new players what to do, in the middle of a run.
class InGameTutorialControl : public SingletonMB2<InGameTutorialControl> {
    struct Description;

public:
    void Init(GameModeBase& gameMode);
    void ResetId() { shown = 0; }
    static bool IsOpen() { return IsExistInstance() && instance().isOpened; }  // the game waits for the player

    // What has no panel is over at once.
    void OpenTutorial(int type);
    void OpenMessagePopup(SignTutorialMessage& sign);
    void OpenActionPopup(SignTutorial2& sign, engine::Callback<> onClose = {});

private:
    engine::Ref<GameModeBase> gameModeBase;
    bool isOpened = false;
    int shown = 0;  // in this game
};

}  // namespace pimlo
