/*
 * Drives the HUD during a run and manages its pause panel. Init() has to come first, since nearly
 * everything else reads ctlGame. The displays get their data in two ways: UpdateStatus() polls
 * time, energy and ability, while battery events show changes at once. Messages are handed to the
 * game's effects together with the parent object they belong to. For a pause, OpenPausePanel()
 * opens the panel that fits the game mode, and OnPauseClosed() decides by exitGameClicked whether
 * the run goes on or ends.
 */
#include "ingame_ui/hud/PanelGameUiBase.h"
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "ingame_ui/hud/BtnJump.h"
#include "ingame_ui/hud/BtnSkill.h"
#include "ingame_ui/hud/WidCounts.h"
#include "ingame_ui/hud/WidEnergyGauge.h"
#include "ingame_ui/pause/PanelGamePauseBase.h"
#include "ingame_ui/tutorial/InGameTutorialControl.h"
#include "modes/GameModeBase.h"
#include "modes/InGamePanelControl.h"
#include "modes/car/CarActor.h"
#include "modes/counting/LapManager.h"
#include "modes/motion/states/EnergyParam.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DCrazyLobby.h"
#include "ui/progress/ResultStarGauge.h"
#include "ui/widgets/UiKitUtil.h"
#include "world/effects/GameFX.h"

namespace pimlo {

using engine::Vec3;

DESCRIBE(PanelGameUiBase) {
    FIELDS(lblStage, lapTime, energyGauge, btnJump, btnSkill, widAlertBase, widComboMessageBase, widComboScoreBase);
    OPERATIONS(OnClickPause, ExitGame, OnClickExit);
}
DESCRIBE(PanelGameUiStage) { FIELDS(starGauge); }
DESCRIBE(PanelGameUiCrazy) {}

void PanelGameUiBase::Init(GameModeBase& game) {
    ctlGame = &game;
    btnJump->Init(game);
    lapTime->Init(game.mgrLap->TotalLap());
    for (auto& base : {widAlertBase, widComboMessageBase, widComboScoreBase}) base->ReserveChildren(32);
    G::ED->AddEventListener(PimloEventType::BATTERY_CHARGE, this, &PanelGameUiBase::OnBatteryCharge);
    G::ED->AddEventListener(PimloEventType::BATTERY_DAMAGE, this, &PanelGameUiBase::OnBatteryDamage);
}

// Both values become fractions of ENERGY_LIMIT. They are converted to float before the division,
// which would otherwise be at risk of cutting them to whole numbers if the limit were an integer.
void PanelGameUiBase::LazyInit(int energy, int energyLimit) {
    constexpr float whole = EnergyParam::ENERGY_LIMIT;
    if (energyGauge) energyGauge->Init(float(energy) / whole, float(energyLimit) / whole);
}

void PanelGameUiBase::ShowSample() {
    LazyInit(5, 8);
    ToggleEnergyEmptyAlert(true);
}

void PanelGameUiStage::Init(GameModeBase& game) {
    // The base comes first, because it sets ctlGame and the common widgets.
    PanelGameUiBase::Init(game);
    // The part after the bar is the stage number: stage 12 asks for "@UI_DYN_STAGE|12".
    UiKitUtil::SetText(lblStage, Localization2::Get("@UI_DYN_STAGE|" + std::to_string(G::LOBBY_ADV->stage->id)));
    if (starGauge) starGauge->Init();
}

void PanelGameUiCrazy::Init(GameModeBase& game) {
    PanelGameUiBase::Init(game);
    const DCrazyLobby& chapter = *G::LOBBY_CRA;
    // stageToClear counts from 0, so a value of 4 with a limit of 10 is shown as "5/10".
    UiKitUtil::SetText(lblStage, engine::Format("{0} {1}/{2}", chapter.name, chapter.stageToClear + 1, chapter.stageLimit));
}

void PanelGameUiBase::UpdateStatus() {
    // While the time is held, the lap count stands still too.
    if (lapTime->Owner().IsActive() && !isTimeHeld) {
        lapTime->UpdateLapCount(ctlGame->mgrLap->CurrentLap());
        lapTime->UpdateTime(ctlGame->mgrLap->time);
    }
    if (energyGauge) energyGauge->SetEnergy(Game::carEnergyPercent);
    if (btnSkill) btnSkill->UpdateStatus();
}

void PanelGameUiBase::OnBatteryCharge(EBatteryEvent& e) {
    if (e.amount <= 0) return;
    // One effect serves both directions: a charge passes a positive amount, damage a negative one.
    // Both handlers drop amounts of 0 or less beforehand, so the sign is reliable.
    ctlGame->ctlFx->PlayBatteryLoss(e.amount, *widComboScoreBase);
    if (energyGauge) energyGauge->SetCharge(Game::carEnergyPercent);
}

void PanelGameUiBase::OnBatteryDamage(EBatteryEvent& e) {
    if (e.amount <= 0) return;
    ctlGame->ctlFx->PlayBatteryLoss(-e.amount, *widComboScoreBase);
    if (energyGauge) energyGauge->SetDamage(Game::carEnergyPercent);
}

// ---- messages

/// Goes round the point in eight steps, so that numbers in quick succession don't cover each other.
Vec3 PanelGameUiBase::NextPlace(Vec3 pos) {
    constexpr float d = 0.1f;
    static constexpr float ring[8][2]{{-d, d}, {0, d}, {d, d}, {d, 0}, {d, -d}, {0, -d}, {-d, -d}, {-d, 0}};
    // std::exchange returns the old index and stores the next one. At index 7 this gives the
    // offset (-0.1, 0) and wraps to 0, so the ninth message is back at the first place. All kinds
    // of score share the index.
    const auto& [x, z] = ring[std::exchange(spawnOffsetIdx, (spawnOffsetIdx + 1) % std::size(ring))];
    return pos + Vec3(x, 0, z);
}

void PanelGameUiBase::SpawnNormalScoreMessage(int score, Vec3 pos) {
    ctlGame->ctlFx->PlayNormalScores(score, *widComboScoreBase, NextPlace(pos));
}
void PanelGameUiBase::SpawnBigScoreMessage(int score, Vec3 pos) {
    ctlGame->ctlFx->PlayBigScores(score, *widComboScoreBase, NextPlace(pos));
}
void PanelGameUiBase::SpawnComboScoreMessage(int score, Vec3 pos) {
    ctlGame->ctlFx->PlayComboScores(score, *widComboScoreBase, NextPlace(pos));
}
void PanelGameUiBase::SpawnComboMessage(int combo) { ctlGame->ctlFx->PlayComboMessage(combo, *widComboMessageBase); }
void PanelGameUiBase::ShowItemAlert(TYPE_ITEM type, float seconds) { ctlGame->ctlFx->ShowItemAlert(type, *widAlertBase, seconds); }
void PanelGameUiBase::HideItemAlert() { ctlGame->ctlFx->HideItemAlert(); }
void PanelGameUiBase::ToggleEnergyEmptyAlert(bool on) {
    if (energyGauge) energyGauge->ToggleEnergyEmptyAlert(on);
}

void PanelGameUiBase::ToggleCarControls(bool on) {
    btnJump->Toggle(on);
    if (btnSkill) btnSkill->Toggle(on);
}

// ---- pause

void PanelGameUiBase::OnClickPause() {
    // Unlike OpenPausePanel(), this respects the state of the game: no pause before the run is
    // ready, during another pause or over an open tutorial.
    if (!Game::isPaused && ctlGame->IsReady() && !InGameTutorialControl::IsOpen()) OpenPausePanel();
}

// Has no default branch, so that a compiler can warn when a new mode is not handled. `none` stands
// for a mode without a pause panel.
static TYPE_POPUP PausePanelOf(TYPE_GAME_MODE mode) {
    using enum TYPE_GAME_MODE;
    switch (mode) {
        case adventure:
        case adventureBoss:
        case mArenaPractice:
            return TYPE_POPUP::gamePauseStage;
        case crazy:
            return TYPE_POPUP::gamePauseCrazy;
        case race:
        case mArenaTournament:
        case raceReplay:
            return TYPE_POPUP::gamePauseRace;
        case tutorial:
            break;
    }
    return TYPE_POPUP::none;
}

bool PanelGameUiBase::OpenPausePanel() {
    // An open panel counts as success, without a second pause event.
    if (ctlPause) return true;
    auto* panel = InGamePanelControl::OpenPanel<PanelGamePauseBase>(PausePanelOf(Game::gameMode));
    if (!panel) return false;
    if (auto* race = dynamic_cast<PanelGamePauseRace*>(panel)) race->Init(Game::gameMode == TYPE_GAME_MODE::raceReplay);
    // The state changes only after the panel exists, so a failed opening leaves the game running.
    Game::isPaused = true;
    // Clears the choice of an earlier pause; otherwise closing this panel could end the run.
    exitGameClicked = false;
    G::DispatchEvent(EventCreator::GamePauseEvent());
    ctlPause = panel;
    panel->OnClosePanel = [self = engine::Ref(this)] {
        // The HUD may be gone by the time the panel closes.
        if (self) self->OnPauseClosed();
    };
    return true;
}

// Three outcomes: without an exit the run becomes ready again, unless a tutorial is open; with an
// exit the car ends the run through ProcDead(); if there is no car, the game-over event is sent
// directly.
void PanelGameUiBase::OnPauseClosed() {
    ctlPause = nullptr;
    Game::becamePaused = false;
    if (!exitGameClicked) {
        if (!InGameTutorialControl::IsOpen()) G::DispatchEvent(EventCreator::GameReadyEvent(false));
    } else if (ctlGame->ctlCar) {
        ctlGame->ctlCar->ProcDead(TYPE_GAMEOVER::exit);
    } else {
        G::DispatchEvent(EventCreator::GameOverEvent(Vec3(0), TYPE_GAMEOVER::exit));
    }
}

void PanelGameUiBase::ClosePausePanel() {
    if (ctlPause) ctlPause->DestroyWithoutTween();
}

void PanelGameUiBase::ExitGame() {
    // Opens the panel if none is there. During a pause this call does nothing and the open panel
    // is used; if no panel can be opened, there is no exit either.
    OnClickPause();
    if (ctlPause) ctlPause->OnClick_Exit();
}

void PanelGameUiBase::OnClickExit() {
    // Has to be set before the panel is destroyed, because OnPauseClosed() reads it.
    exitGameClicked = true;
    if (ctlPause) ctlPause->DestroyWithoutTween();
}

}  // namespace pimlo
