/*
 * Shows how a stage ended, and is used both with and without a mission view. Init() fills in the
 * values and merges the server's reply into the stage, LazyStart() then starts the music, stars
 * and mission, and Update() counts the score up. When the mission icon has finished moving, an
 * event adds the reward to the labels. Without a mission view, the stars, record and mission parts
 * are left out.
 */
#include "results/PanelGameResult.h"
#include "core/G.h"
#include "core/events/Payloads.h"
#include "core/scenes/SceneChanger.h"
#include "data/sound/GameResultBgmPlayer.h"
#include "engine/audio/AudioSource.h"
#include "engine/motion/Easing.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Label.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DGameResult.h"
#include "results/EndOfGame.h"
#include "ui/common/MissionViewAdv.h"
#include "ui/common/StageStar.h"
#include "world/stage/LightControl.h"

namespace pimlo {

using engine::Seconds;
using engine::world;

DESCRIBE(PanelGameResult) {
    FIELDS(lblScore, lblCoin, lblCube, lblTime, newBest, stageStar, missionView, starSounds, bgmPlayer);
    OPERATIONS(GoOn, Again);
}

void PanelGameResult::Init(const DGameResult& result) {
    score = result.score();
    star = result.star;
    coin = result.coin;
    stageStar->Reset();
    LightControl::instance().SetDefaultLightByTween();  // after a stage by night
    lblScore->SetText("0");
    lblCoin->SetText(engine::Format(":coin: {0:N0}", coin));
    lblTime->SetText(engine::Format("⏱️ {0:0.0} s", result.time));
    if (!missionView) return;

    DAdventureStage& stage = *G::LOBBY_ADV->stage;
    // Has to come before UpdateByJson(), which may replace the old score that this one is compared
    // with.
    newBest->SetActive(score > stage.score);
    const auto reply = RequestAdventureClear::response;
    if (reply && reply->Has("stage")) stage.UpdateByJson((*reply)["stage"]);
    // Read after the update, so the reward type is the one the server has just sent, if it sent a
    // stage.
    const bool givesCubes = reply && reply->Has("rewardMission") && stage.mission->reward->type == TYPE_REWARD::cube;
    lblCube->Owner().SetActive(givesCubes);
    missionView->Init();
    if (G::ED) G::ED->AddEventListener(PimloEventType::MOVE_END_NEW_CLEARED_MISSION_ICON, this, &PanelGameResult::OnMissionPaid);
}

void PanelGameResult::LazyStart() {
    BasePanel::LazyStart();
    // Starts the counting in Update(), which does nothing while this is negative.
    openedAt = world.time;
    bgmPlayer->Play();
    if (!missionView) return;
    stageStar->TurnOn(star);
    StartRoutine(RingStars());
    missionView->InitWithAct([] {});
}

/// As they pop.
engine::Routine PanelGameResult::RingStars() {
    for (int i = 0; i < star; ++i) {
        // With two stars, the sounds start at 0 and 0.25 seconds. The list needs at least as many
        // sounds as there are stars.
        starSounds[std::size_t(i)]->Play();
        co_await Seconds{0.25f};
    }
}

void PanelGameResult::Update() {
    constexpr float counts = 0.8f;  // seconds
    if (openedAt < 0) return;
    const auto seconds = float(world.time - openedAt);
    // Ends the counting, but this last frame still writes the full score, since `part` is then 1.
    if (seconds >= counts) openedAt = -1;
    // The count is fast at first and slows down. After 0.4 of 0.8 seconds, `part` is 0.75, so a
    // score of 2840 shows as 2,130.
    const float part = seconds < counts ? engine::Eased(engine::Ease::quadOut, seconds, counts) : 1;
    lblScore->SetText(engine::Format("{0:N0}", engine::RoundToInt(float(score) * part)));
}

void PanelGameResult::OnMissionPaid(EUIEvent& e) {
    if (e.rewardType == TYPE_REWARD::cube) lblCube->SetText(engine::Format("💎 {0:N0}", e.num));
    // Adds to the coins of the run, which stay unchanged: 63 coins and a reward of 90 show as 153.
    if (e.rewardType == TYPE_REWARD::coin) lblCoin->SetText(engine::Format(":coin: {0:N0}", coin + e.num));
}

void PanelGameResult::GoOn() { SceneChanger::ChangeToTitle(); }

void PanelGameResult::Again() {
    // Set before the scene change that GoOn() starts, as that is the only difference between
    // playing again and going on.
    G::isAdvRetry = true;
    GoOn();
}

void PanelGameResult::ShowSample() {
    auto stage = std::make_shared<DAdventureStage>();
    stage->descMission = "Collect 60 coins";
    stage->mission = std::make_shared<DAdventureMission>();
    stage->mission->isClear = true;
    stage->mission->reward = std::make_shared<DReward>();
    stage->mission->reward->type = TYPE_REWARD::cube;
    stage->mission->reward->amount = 5;
    G::LOBBY_ADV = std::make_shared<DAdventureLobby>();
    G::LOBBY_ADV->stage = stage;
    G::ME = std::make_shared<DUserMe>();
    G::ME->missionClearBeforeAdv = {false};

    DGameResult result;
    result.finalScore = std::make_shared<FinalGameScore>(FinalGameScore{2340, 300, 200});
    result.coin = 63;
    result.time = 41.3f;
    result.star = 2;
    Init(result);
    // Init() shows the cubes only if a reply with a mission reward exists, so the sample shows
    // them itself.
    if (lblCube) lblCube->Owner().SetActive(true);
}

}  // namespace pimlo
