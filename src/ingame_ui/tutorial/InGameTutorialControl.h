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

/// Opens the tutorials that appear during a run.
class InGameTutorialControl : public SingletonMB2<InGameTutorialControl> {
    struct Description;

public:
    void Init(GameModeBase& gameMode);
    void ResetId() { shown = 0; }                                              // restarts the numbering for analytics
    static bool IsOpen() { return IsExistInstance() && instance().isOpened; }  // the game waits for the player

    void OpenTutorial(int type);
    void OpenMessagePopup(SignTutorialMessage& sign);
    void OpenActionPopup(SignTutorial2& sign, engine::Callback<> onClose = {});
    void CloseActionPopup();  // called after the last step

private:
    void OnCreateActionTutorial(EGameEvent& e);
    void OnCloseTutorialPopup(EUIEvent&) { isOpened = false; }
    TutorialArrow* CreateArrow(TYPE_TUTORIAL_ARROW type);

    engine::Ref<GameModeBase> gameModeBase;
    engine::Ref<PanelTutorialInGameAction> actionPopup;  // shared by all signs, hidden between tutorials
    std::map<TYPE_TUTORIAL_ARROW, engine::Ref<TutorialArrow>> arrows;
    engine::Callback<> onClosePanel;
    engine::Ref<SignTutorial2> openSign;
    bool isOpened = false;
    int shown = 0;  // number of tutorials in this game, for analytics
};

}  // namespace pimlo
