/*
 * Fills the result of a race and poses the racers by their place. The base class handles what both
 * kinds of race share, and calls InitRacers() for the characters, which a duel shows as a pair and
 * a league race as a podium or as the player alone. Both read the outcome from Game::result and
 * the opponents from the ghosts of the race lobby. Retry sets a flag for the matching ready popup
 * and then leaves for the race lobby.
 */
#include "results/races/PanelGameResultRace.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/SceneChanger.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "net/SocialControl.h"
#include "net/records/people/DFriend.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DGameResult.h"
#include "net/records/runs/DRaceLobby.h"
#include "results/SampleRun.h"
#include "results/acts/ResultCoin.h"
#include "results/races/RaceRank.h"
#include "results/races/ResultRank.h"
#include "results/rewards/ResultRewardAdBase.h"
#include "results/rewards/ResultRewardBase.h"
#include "results/rewards/ResultRewardLucky.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelSendRace2MsgDoor.h"
#include "ui/lobby/TG.h"
#include "ui/share/PanelSnapShotView.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

using engine::JsonValue;

DESCRIBE(PanelGameResultRace) {
    FIELDS(myRank, btnRetry, btnShare, resultCoin, rankPoint, rank, resultReward, resultGlobalRank, rewardLucky, rewardAd);
}
DESCRIBE(PanelGameResultRace2) { FIELDS(pimloList, petList, msgChallenge, titleVs, titleChallenge); }
DESCRIBE(PanelGameResultRace5) { FIELDS(characterViewList, podiumLightList); }

// ---- both kinds of race

void PanelGameResultRace::Init(const JsonValue& reply, bool isFinished) {
    // Has to be stored before Present(), because Fill() passes it on to the rank.
    isClear = isFinished;
    Present(&reply);
}

void PanelGameResultRace::Fill(const JsonValue& reply) {
    btnRetry->onClick.Set({this, &PanelGameResultRace::OnClick_Retry});
    btnShare->Init(G::LOBBY_RAC->stage->type == TYPE_PVP::vs5 ? G::LOBBY_RAC->stage->leagueName : "--");
    InitRacers();
    InitRankPoint(reply["resetPeriod"].Text() == "1");
    resultCoin->Init(reply["coin"].Int());
    rank->Init(isClear);
    const std::vector<DReward> rewards = ReadRewards(reply, "rewardGame");
    // The next four parts do not exist in every layout, so each is tested first. The presence of
    // resultReward also tells rewardsVictory() which kind of panel this is.
    if (resultReward) resultReward->Init(rewards);
    if (resultGlobalRank) resultGlobalRank->Init(reply["rankO"].Int(), reply["rankN"].Int());
    if (rewardLucky) rewardLucky->Init(rewards.empty() ? nullptr : &rewards.front());
    if (rewardAd) rewardAd->Init(reply);
}

void PanelGameResultRace::InitRankPoint(bool hasReset) {
    const int before = G::ME->rankPointBeforeRace, now = G::ME->racScore;
    // After a reset the old points are no basis for a difference, so only the new ones are shown.
    // Otherwise 1200 before and 1230 now give Init(1200, 30); a loss of points gives a negative
    // difference.
    hasReset ? rankPoint->Init(now) : rankPoint->Init(before, now - before);
}

void PanelGameResultRace::Leave() {
    if (rewardLucky) rewardLucky->Owner().SetActive(false);
    SceneChanger::ChangeIntoLobby(LobbySceneType::Race);
}

static void Pose(Character3DView& view, int mid, const char* pose) {
    view.CreateModel(mid, false);
    view.SetAnimation(pose);
}

// ---- duel

void PanelGameResultRace2::InitRacers() {
    const auto& ghosts = G::LOBBY_RAC->stage->ghostUsers;
    const bool hasWon = Game::result->rank == 1;
    // Index 0 is the player, and ghost i - 1 stands at index i. Without ghosts only the player is
    // posed.
    for (std::size_t i = 0; i < std::min(pimloList.size(), ghosts.size() + 1); i++) {
        const DUser& racer = i == 0 ? static_cast<DUser&>(*G::ME) : *ghosts[i - 1];
        // The comparison gives the two racers opposite poses: after a victory index 0 gets WON and
        // index 1 LOST, after a defeat the other way round.
        Pose(*pimloList[i], racer.carMid, (i == 0) == hasWon ? WON : LOST);
        if (racer.petMid) petList[i]->CreateModel(racer.petMid, false);
    }
    myRank->Init();
    InitChallengeMsg();
    TG::SetTutorialFlag_Game(TG::TUTO_FLOW::guideRace2Played);
}

/// Hides the opponent if the player has just sent a challenge, which the opponent has yet to answer by a race.
void PanelGameResultRace2::InitChallengeMsg() {
    const DRaceStage& stage = *G::LOBBY_RAC->stage;
    // A challenge counts as just sent if there is no opponent yet or the opponent has no recorded
    // race. The test for an empty list protects the access to the first ghost.
    const bool isFirst = stage.type == TYPE_PVP::challenge && (stage.ghostUsers.empty() || stage.ghostUsers[0]->ghostData.empty());
    msgChallenge->SetActive(isFirst);
    titleVs->SetActive(!isFirst);
    titleChallenge->SetActive(isFirst);
    if (!isFirst) return;
    pimloList[1]->Owner().SetActive(false);
    petList[1]->Owner().SetActive(false);
}

/// Lets the winner send a message to the opponent if they are friends.
void PanelGameResultRace2::OnEndAllAct() {
    const auto& ghosts = G::LOBBY_RAC->stage->ghostUsers;
    const bool knowsFriends = SocialControl::isFriendLoggedIn() && G::FRIENDS;
    // Needs a friend login, a loaded friend list, a victory and an opponent. If one is missing, or
    // the opponent is not found among the friends, rival is null and no popup opens.
    const auto rival = knowsFriends && Game::result->rank == 1 && !ghosts.empty() ? G::FRIENDS->GetUser(ghosts[0]->uid, true) : nullptr;
    if (auto* panel = rival ? PopupControl::OpenPopup<PanelSendRace2MsgDoor>(TYPE_POPUP::SendRace2Msg) : nullptr) panel->Init(rival);
    PanelGameResultRace::OnEndAllAct();
}

void PanelGameResultRace2::OnClick_Retry() {
    G::openReadyPopupRace2 = true;
    Leave();
}

void PanelGameResultRace2::ShowSample() { Init(SampleRun::Race(TYPE_PVP::revenge, rewardsVictory() ? 1 : 2), true); }

// ---- league race

void PanelGameResultRace5::InitRacers() {
    const int place = Game::result->rank;
    std::vector<int> models;
    // Off the podium the ghosts are left out, so the list holds the player alone.
    if (place <= PODIUM) {
        for (const auto& ghost : G::LOBBY_RAC->stage->ghostUsers) models.push_back(ghost->carMid);
    }
    // Puts the player among the ghosts by place. In second place, ghosts A, B, C, D become A,
    // player, B, C, D. The bounds keep the position inside the list: in fifth place the list is
    // empty, so index 4 is cut to 0.
    models.insert(models.begin() + std::min<std::ptrdiff_t>(std::max(place - 1, 0), std::ssize(models)), G::ME->carMid);
    for (std::size_t i = 0; i < std::min(models.size(), characterViewList.size()); i++) {
        // On the podium, indexes 0 to 3 cheer and index 4 cries. Off the podium the player, alone
        // at index 0, cries.
        const bool isHappy = place <= PODIUM && i <= PODIUM;  // <=: the fourth place cheers, too
        Pose(*characterViewList[i], models[i], !isHappy ? LOST : models[i] == CALM_MODEL ? "Pause" : WON);
    }
    // Second place lights index 1 only; a place beyond the list lights none.
    for (int i = 0; i < int(podiumLightList.size()); i++) podiumLightList[std::size_t(i)]->SetActive(i == place - 1);
    myRank->Init(place);
    TG::SetTutorialFlag_Game(TG::TUTO_FLOW::guideRace5Played);
}

void PanelGameResultRace5::OnClick_Retry() {
    G::openReadyPopupRace5 = true;
    Leave();
}

// The sample takes a place that suits the layout: second for a victory, fourth, just off the
// podium, for a defeat.
void PanelGameResultRace5::ShowSample() { Init(SampleRun::Race(TYPE_PVP::vs5, rewardsVictory() ? 2 : 4), true); }

}  // namespace pimlo
