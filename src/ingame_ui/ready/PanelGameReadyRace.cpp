/*
 * Prepares races in two forms, a duel and a league race, and lets the player pick the league.
 * PanelGameReadyRace holds what both share: it reads the map from G::LOBBY_RAC after the start
 * reply and then loads the game. The opener has to configure the panel right after opening it,
 * with Init() for a duel or SetLeague() for a league race. The chosen values are stored and go to
 * the server with the start request.
 */
#include "ingame_ui/ready/PanelGameReadyRace.h"
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/scenes/SceneChanger.h"
#include "data/tables/TableRaceLeague.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/tween/Tweens.h"
#include "net/DRequestParam.h"
#include "net/records/people/DUserMe.h"
#include "ui/doors/PanelGameReadyControl.h"
#include "ui/lobby/TG.h"

namespace pimlo {

using enum PimloEventType;

DESCRIBE(PanelGameReadyRace) { FIELDS(lblStageGoal); }
DESCRIBE(PanelGameReadyPvp2B) { FIELDS(tweenVS); }
DESCRIBE(PanelGameReadyPvp5B) { FIELDS(lblTitle, imgTrophy, tweenTrophy); }
DESCRIBE(PanelGameReadyPvp5) {
    FIELDS(btnLeague1, btnLeague2, btnLeague3, widLockSilver, widLockGold);
    OPERATIONS(OnClick_Close);
}

void PanelGameReadyRace::InitPanel() {
    PanelGameReadyBase::InitPanel();
    lblStageGoal->SetText(std::to_string(G::LOBBY_RAC->score));
}

void PanelGameReadyRace::OnShow() { G::DispatchEvent(EventCreator::OpenRaceReadyPopup()); }

void PanelGameReadyRace::HandleRequestGameReady(const JsonValue& reply) {
    PanelGameReadyBase::HandleRequestGameReady(reply);
    InitBooster();
}

void PanelGameReadyRace::HandleRequestGameStart(const JsonValue& reply) {
    // Must precede the read of the stage below. A missing stage gives InitGame() a null map, which
    // counts as a damaged reply.
    G::LOBBY_RAC->UpdateByJson(reply["rac"]);
    UserStorage::Game::leaguePlay = true;
    const auto& stage = G::LOBBY_RAC->stage;
    InitGame(stage ? stage->map : nullptr, stage ? stage->heart : 0, reply);
}

void PanelGameReadyRace::StartGame() {
    // Keeps the score from before the race apart from racScore, so that a later change of racScore
    // does not lose it.
    G::ME->rankPointBeforeRace = G::ME->racScore;
    Game::gameMode = TYPE_GAME_MODE::race;
    SceneChanger::ChangeToGameLoading();
}

// ---- duel

void PanelGameReadyPvp2B::InitPanel() {
    PanelGameReadyRace::InitPanel();
    if (!tweenVS) return;
    tweenVS->ResetToBeginning();
    tweenVS->PlayForward();
}

void PanelGameReadyPvp2B::Init(TYPE_PVP type, std::string id) {
    pvpType = type;
    rtid = std::move(id);
}

// This request names neither the duel type nor the rival, so it does not depend on Init() having
// run.
void PanelGameReadyPvp2B::RequestGameReady() { AskReady(&GSApiImpl::PrepareRace2Mode); }

void PanelGameReadyPvp2B::RequestGameStart() {
    DRequestParam rp;
    rp.Add("raceType", int(pvpType));
    rp.Add("rtid", rtid);
    AskStart(&GSApiImpl::StartRace2Mode, rp, "RAC2");
}

// ---- league race

void PanelGameReadyPvp5B::InitGameMode() {
    PanelGameReadyRace::InitGameMode();
    Game::gameMode = TYPE_GAME_MODE::race;
}

void PanelGameReadyPvp5B::SetLeague(int league) {
    // Kept for RequestGameStart(). Until this method runs, leagueId is 1.
    leagueId = league;
    const RowRaceLeague& row = TableRaceLeague::instance().GetInfo(league);
    imgTrophy->SetSprite(row.icon);
    lblTitle->SetText(row.name());
    if (!tweenTrophy) return;
    tweenTrophy->ResetToBeginning();
    tweenTrophy->PlayForward();
}

void PanelGameReadyPvp5B::RequestGameReady() { AskReady(&GSApiImpl::PrepareRace5Mode); }

void PanelGameReadyPvp5B::HandleRequestGameReady(const JsonValue& reply) {
    PanelGameReadyRace::HandleRequestGameReady(reply);
    TG::OpenFlowTutorial(TG::TUTO_FLOW::guideRaceReadyStart, *this);
}

void PanelGameReadyPvp5B::RequestGameStart() { AskStart(&GSApiImpl::StartRace5Mode, DRequestParam("league", leagueId), "RAC5"); }

// ---- choice of the league

void PanelGameReadyPvp5::InitPanel() {
    // The opening animation is started by hand below, after the buttons and locks are set.
    autoStartTween = false;
    btnLeague1->onClick.Set({this, &PanelGameReadyPvp5::OnClick_League1});
    btnLeague2->onClick.Set({this, &PanelGameReadyPvp5::OnClick_League2});
    btnLeague3->onClick.Set({this, &PanelGameReadyPvp5::OnClick_League3});
    widLockSilver->SetActive(!TG::IsLocked(LOCK_NAV::RaceSilver));
    widLockGold->SetActive(!TG::IsLocked(LOCK_NAV::RaceGold));
    Listen(true);
    BasePanel::InitPanel();
    StartTweenDelay();
    DoAfterTweenCompleted([this] { TG::OpenFlowTutorial(TG::TUTO_FLOW::guideRaceModeSelect, *this); });
}

void PanelGameReadyPvp5::Listen(bool on) {
    if (!G::ED) return;
    // Removing first makes repeated calls harmless: Listen(true) twice still leaves one
    // registration, so a click opens one league panel.
    G::ED->RemoveEventListener(CLICK_GAME_READY_BTN_RACE_BRONZE, this, &PanelGameReadyPvp5::OnClickBronze);
    if (on) G::ED->AddEventListener(CLICK_GAME_READY_BTN_RACE_BRONZE, this, &PanelGameReadyPvp5::OnClickBronze);
}

void PanelGameReadyPvp5::Close() {
    // Unregisters before the closing animation, so that an event during it does not open a league
    // panel.
    Listen(false);
    DestroyWithTween();
}

/// Opens the league's ready panel above this one, which stays open.
void PanelGameReadyPvp5::OpenLeague(int league) {
    // The cast gives null if no panel or one of another type was opened, and no league is set
    // then.
    if (auto* panel = dynamic_cast<PanelGameReadyPvp5B*>(PanelGameReadyControl::OpenRace5())) panel->SetLeague(league);
}

}  // namespace pimlo
