#include "ingame_ui/pause/PanelGamePauseBase.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(PanelGamePauseBase) {
    Operation("OnClick_Close", &PanelGamePauseBase::OnClick_Close);
    Operation("OnClick_Exit", &PanelGamePauseBase::OnClick_Exit);
}
DESCRIBE(PanelGamePauseStage) {}

void PanelGamePauseBase::InitPanel() {
    autoStartTween = false;
    BasePanel::InitPanel();
    StartTweenDelay();
}

void PanelGamePauseBase::Close() { DestroyWithTween(); }

void PanelGamePauseBase::OnClick_Close() {
    Game::becamePaused = false;
    Close();
}

void PanelGamePauseBase::OnClick_Exit() { OnClick_Exit_Yes(); }

/// The run ends here: it must not go on when the panel has closed.
void PanelGamePauseBase::OnClick_Exit_Yes() {
    OnClosePanel = nullptr;
    G::DispatchEvent(EventCreator::ClickExitInGame());
    DestroyWithoutTween();
}

}  // namespace pimlo
