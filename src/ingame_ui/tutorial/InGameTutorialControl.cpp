#include "ingame_ui/tutorial/InGameTutorialControl.h"
#include "core/Game.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "modes/GameModeBase.h"
#include "ui/PopupControl.h"

namespace pimlo {

DESCRIBE(InGameTutorialControl) {}

void InGameTutorialControl::Init(GameModeBase& gameMode) { gameModeBase = &gameMode; }

void InGameTutorialControl::OpenTutorial(int type) {
    PopupControl::CreatePopup(TYPE_POPUP::gameTutorial, engine::Format("Scene/Panels/Tutorial/PanelTutoIngameMsg_{0:0000}", type), true);
}

void InGameTutorialControl::OpenMessagePopup(SignTutorialMessage&) {
    ++shown;
    PopupControl::OpenPopup(TYPE_POPUP::inGameTutorialMessage);
}

void InGameTutorialControl::OpenActionPopup(SignTutorial2&, engine::Callback<> onClose) {
    ++shown;
    if (PopupControl::OpenPopup(TYPE_POPUP::inGameTutorialAction)) return;
    Game::isPaused = false;
    onClose();
}

}  // namespace pimlo
