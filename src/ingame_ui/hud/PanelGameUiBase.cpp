#include "ingame_ui/hud/PanelGameUiBase.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "ingame_ui/hud/BtnJump.h"
#include "modes/GameModeBase.h"
#include "modes/ScoreManager.h"
#include "modes/car/CarActor.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/EnergyParam.h"
#include "ui/PopupControl.h"

namespace pimlo {

DESCRIBE(PanelGameUiBase) {
    Field("lblEnergy", &PanelGameUiBase::lblEnergy);
    Field("lblCoin", &PanelGameUiBase::lblCoin);
    Field("lblScore", &PanelGameUiBase::lblScore);
    Field("btnJump", &PanelGameUiBase::btnJump);
    Field("messages", &PanelGameUiBase::messages);
    Operation("OnClickPause", &PanelGameUiBase::OnClickPause);
}

DESCRIBE(PanelGamePause) {
    Operation("Close", &PanelGamePause::Close);
    Operation("OnClick_Exit", &PanelGamePause::OnClick_Exit);
}

void PanelGameUiBase::Init(GameModeBase& game) {
    ctlGame = &game;
    btnJump->Init(game);
    UpdateStatus();
}

void PanelGameUiBase::ResetJump() { btnJump->Reset(); }

/// A heart for two of energy, a broken one for the odd one.
void PanelGameUiBase::UpdateStatus() {
    if (!ctlGame || !ctlGame->ctlCar || !ctlGame->ctlCar->ctlParam->energy) return;
    const int energy = ctlGame->ctlCar->ctlParam->energy->remains;
    std::string hearts;
    for (int i = 0; i < energy / 2; i++) hearts += "❤️";
    lblEnergy->SetText(hearts + (energy % 2 ? "💔" : ""));
    lblCoin->SetText(":coin: " + std::to_string(ctlGame->mgrScore->Coin()));
    lblScore->SetText(engine::Format("{0:N0}", ctlGame->mgrScore->Score()));
}

// ---- pause

void PanelGameUiBase::OnClickPause() {
    if (!ctlGame || !ctlGame->IsReady() || ctlGame->IsActorDead()) return;
    if (Game::isPaused && !Game::becamePaused) return;  // it comes back to life, or counts down
    OpenPausePanel();
}

void PanelGameUiBase::OpenPausePanel() {
    if (pausePanel) return;
    Game::isPaused = true;
    G::DispatchEvent(EventCreator::GamePauseEvent());
    auto* panel = PopupControl::OpenPopup<PanelGamePause>(TYPE_POPUP::gamePauseStage);
    if (!panel) return G::DispatchEvent(EventCreator::GameReadyEvent(false));
    pausePanel = panel;
    panel->OnClosePanel = [self = engine::Ref(this), panel = engine::Ref(panel)] {
        Game::becamePaused = false;
        if (!self || !panel) return;
        self->pausePanel = nullptr;
        if (!panel->leaves) return G::DispatchEvent(EventCreator::GameReadyEvent(false));
        if (self->ctlGame && self->ctlGame->ctlCar) self->ctlGame->ctlCar->ProcDead(TYPE_GAMEOVER::exit);
    };
}

void PanelGamePause::OnClick_Exit() {
    leaves = true;
    Close();
}

}  // namespace pimlo
