#pragma once
#include <map>
#include "core/singletons/SingletonMB.h"
#include "engine/base/Callback.h"

namespace pimlo {

class GameModeBase;
class PanelTutorialInGameAction;
class SignTutorial2;
class SignTutorialMessage;
class TutorialArrow;
struct EGameEvent;
struct EUIEvent;
enum class TYPE_TUTORIAL_ARROW;

/// Shows new players what to do, in the middle of a run.
class InGameTutorialControl : public SingletonMB2<InGameTutorialControl> {
    struct Description;

public:
    void Init(GameModeBase& gameMode);
    void ResetId() { shown = 0; }
    static bool IsOpen() { return IsExistInstance() && instance().isOpened; }  // the game waits for the player

    void OpenTutorial(int type);
    void OpenMessagePopup(SignTutorialMessage& sign);
    void OpenActionPopup(SignTutorial2& sign, engine::Callback<> onClose = {});
    void CloseActionPopup();  // after its last step

private:
    void OnCreateActionTutorial(EGameEvent& e);
    void OnCloseTutorialPopup(EUIEvent&) { isOpened = false; }
    TutorialArrow* CreateArrow(TYPE_TUTORIAL_ARROW type);

    engine::Ref<GameModeBase> gameModeBase;
    engine::Ref<PanelTutorialInGameAction> actionPopup;  // one for all signs, asleep between them
    std::map<TYPE_TUTORIAL_ARROW, engine::Ref<TutorialArrow>> arrows;
    engine::Callback<> onClosePanel;
    engine::Ref<SignTutorial2> openSign;
    bool isOpened = false;
    int shown = 0;  // counts what was shown in this game
};

}  // namespace pimlo
