/*
 * Shows an adventure stage before play and starts it, with G::LOBBY_ADV->stage as the shared
 * record. The panel opens blank, because the goal, stars, score and ranking are filled in when the
 * ready reply arrives. That reply updates the record first, and the widgets then read from it. The
 * start reply updates the record again before the map is taken from it, and StartGame() copies the
 * player's totals and loads the game.
 */
#include "ingame_ui/ready/PanelGameReadyStage.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/SceneChanger.h"
#include "data/texts/Localization2.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/tween/Tweens.h"
#include "net/DRequestParam.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "ui/doors/AdvStageRankDoor.h"
#include "ui/lobby/TG.h"
#include "ui/progress/ResultStarGauge.h"
#include "ui/progress/StageStar.h"

namespace pimlo {

DESCRIBE(PanelGameReadyStage) { FIELDS(lblStageNum, lblGoal, stageStar, starGauge, checkMission, advStageRank, rankTween); }

// Requires G::LOBBY_ADV and its stage to be set. The record is looked up on each call, so a stage
// chosen by SetStage() is seen at once.
static DAdventureStage& Stage() { return *G::LOBBY_ADV->stage; }

void PanelGameReadyStage::InitPanel() {
    PanelGameReadyBase::InitPanel();
    if (lblStageNum) lblStageNum->Owner().SetActive(false);
    if (lblGoal) lblGoal->SetText("");
    if (checkMission) checkMission->SetActive(false);
    if (stageStar) {
        stageStar->Reset();
        stageStar->TurnOff();
    }
    if (starGauge) starGauge->Clear();
    if (advStageRank) advStageRank->Reset();
}

void PanelGameReadyStage::InitGameMode() { Game::gameMode = Stage().gameMode; }

/// Requests the chosen stage, or the last available one.
void PanelGameReadyStage::RequestGameReady() {
    // Chosen before the request is sent, since the reply is written into whatever Stage() then
    // returns.
    G::LOBBY_ADV->SetStage(G::stageId);
    if (rankTween) rankTween->SetEnabled(false);
    AskReady(&GSApiImpl::PrepareAdventureMode, DRequestParam("stage", G::stageId));
}

void PanelGameReadyStage::HandleRequestGameReady(const JsonValue& reply) {
    PanelGameReadyBase::HandleRequestGameReady(reply);
    // Comes before the reads of Stage() below, which would otherwise show the values from before
    // the reply.
    Stage().UpdateByJson(reply["stage"]);
    Game::isFirstPlay = Stage().isFirst;
    if (lblStageNum) {
        lblStageNum->Owner().SetActive(true);
        lblStageNum->SetText(Localization2::Get("@UI_0019") + " " + std::to_string(Stage().id));
    }
    InitGoal();
    if (advStageRank) advStageRank->Init(reply["rankAll"], reply["rankMe"]);
    if (rankTween) {
        // Held back since RequestGameReady(), so that the ranking is filled in before it moves.
        rankTween->ResetToBeginning();
        rankTween->PlayForward();
    }
    InitBooster();
    if (stageStar) stageStar->TurnOn(Stage().star);
    if (starGauge) {
        starGauge->Init(Stage().starMission);
        starGauge->SetGauge(Stage().score);
    }
    using enum TG::TUTO_FLOW;
    for (TG::TUTO_FLOW lesson :
         {guideStageReadyStart, guideStageReadyStart2, guideStageReadyStart3, guideBooster1, guideBooster2, guideBooster3})
        TG::OpenFlowTutorial(lesson, *this);
}

void PanelGameReadyStage::InitGoal() {
    if (lblGoal) lblGoal->SetText(Stage().descMission);
    // A stage without a mission counts as not cleared, and its check mark stays hidden.
    if (checkMission) checkMission->SetActive(Stage().mission && Stage().mission->isClear);
}

void PanelGameReadyStage::RequestGameStart() { AskStart(&GSApiImpl::StartAdventureMode, DRequestParam("stage", Stage().id), "ADV"); }

void PanelGameReadyStage::HandleRequestGameStart(const JsonValue& reply) {
    Stage().UpdateByJson(reply["stage"]);
    InitGame(Stage().map, Stage().heart, reply);
}

/// Saves the current progress, so that the result can be compared with it.
void PanelGameReadyStage::StartGame() {
    UserStorage::Game::lastPlayedStageId = G::curPlayingAdvStage = G::stageId;
    G::ME->totalStarBeforAdv = G::ME->totalStar;
    G::ME->chapterIdBeforAdv = G::chapterId;
    G::ME->missionClearBeforeAdv = {Stage().mission && Stage().mission->isClear};
    SceneChanger::ChangeToGameLoading();
}

}  // namespace pimlo
