#include "ingame_ui/tutorial/InGameTutorialControl.h"
#include "engine/template/Describe.h"
#include "modes/GameModeBase.h"

namespace pimlo {

DESCRIBE(InGameTutorialControl) {}

void InGameTutorialControl::Init(GameModeBase& gameMode) { gameModeBase = &gameMode; }

}  // namespace pimlo
