/*
 * Fills the result panel of a cleared adventure stage from a reply, and decides which ways out the
 * player gets. Fill() first brings the shared stage record up to date, because the buttons and the
 * reward are then derived from it and from global flags. The handlers for retry and next stage set
 * a global flag before they change the scene, so the choice outlives this panel. Optional widgets
 * are skipped if the template lacks them.
 */
#include "results/adventure/PanelGameClearAdv.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/SceneChanger.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "net/SocialControl.h"
#include "net/records/people/DFriend.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DGameResult.h"
#include "results/EndOfGame.h"
#include "results/RetryButton.h"
#include "results/SampleRun.h"
#include "results/acts/ResultCoin.h"
#include "results/acts/ResultScoreBase.h"
#include "results/adventure/ResultMission.h"
#include "results/adventure/ResultStar.h"
#include "results/popups/PanelUpdateSoon.h"
#include "results/rewards/ResultRewardAdBase.h"
#include "results/rewards/ResultRewardBase.h"
#include "ui/PopupControl.h"
#include "ui/doors/AdvStageRankDoor.h"
#include "ui/doors/PanelCrazyOpenDoor.h"
#include "ui/doors/PanelFriendListDoor.h"
#include "ui/doors/PanelSocialLoginConfirmDoor.h"
#include "ui/lobby/TG.h"
#include "ui/progress/ResultStarGauge.h"
#include "ui/share/PanelSnapShotView.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

using engine::JsonValue;

DESCRIBE(PanelGameClearAdv) {
    FIELDS(btnRetry, btnNextStage, pimloView, petView, resultScore, coin, mission, gameReward, star, starGauge, rewardAd);
    FIELDS(advStageRank, panelCrazyOpen, btnShare, facebookInfo, facebookLogin, btnFacebook, invite, btnInvitation);
}

void PanelGameClearAdv::Fill(const JsonValue& reply) {
    pimloView->Init();
    pimloView->SetAnimation("Clear");
    petView->Init();
    // Has to precede the calls below: InitGameReward() and InitButtons() read the stage's id,
    // chapterNo and chapterName from this record.
    if (reply.Has("stage")) G::LOBBY_ADV->stage->UpdateByJson(reply["stage"]);
    if (advStageRank) advStageRank->Init(reply["rankAll"], reply["rankMe"]);
    InitButtons();
    // Follows InitButtons(), since it reads whether the close button has been left active.
    InitFacebookInfo();
    InitGameReward(reply);
    if (mission) mission->Init(ReadRewards(reply, "rewardMission"));
    const int crazy = TG::IsLocked(LOCK_NAV::Crazy) ? reply["crazy"].Int() : 0;  // IsLocked() returns true if the mode is unlocked
    if (panelCrazyOpen && crazy) panelCrazyOpen->Init(crazy);
    resultScore->Init();
    coin->Init(Game::result->coin);
    if (star) star->Init();
    if (starGauge) starGauge->Init();
    if (rewardAd) rewardAd->Init(reply);
}

/// Shows the reward for a complete chapter here. That of another stage is kept for the lobby.
void PanelGameClearAdv::InitGameReward(const JsonValue& reply) {
    const std::vector<DReward> lobby = ReadRewards(reply, "rewardLobby"), game = ReadRewards(reply, "rewardGame");
    const DAdventureStage& stage = *G::LOBBY_ADV->stage;
    // True for the last stage of a chapter. With 20 stages to a chapter, for example, stage 60 of
    // chapter 3 matches and stage 59 doesn't.
    const bool endsChapter = stage.id == stage.chapterNo * DAdventureLobby::STAGE_PER_CHAPTER;
    // Comes before the check of gameReward, so the reward is kept for the lobby even if this panel
    // has no widget for rewards.
    if (!lobby.empty() && !endsChapter) G::advClearReward = std::make_shared<DReward>(lobby.front());
    if (!gameReward) return;
    // front() is reached only if the list has an entry, because an empty one takes the first
    // branch.
    lobby.empty() || !endsChapter ? gameReward->Init(game) : gameReward->Init(game, lobby.front());
}

// ---- buttons

void PanelGameClearAdv::InitButtons() {
    const bool isFirstClear = G::isNewAdvStageOpen && G::LOBBY_ADV->stage->id == 1;
    const bool isFinal = RequestAdventureClear::IsFinalStage(), isFinalFirst = isFinal && G::isFinalStageCleardFirst;
    // After the first clear of stage 1 the player can only go on. After the first clear of the
    // final stage, the same button opens the popup instead.
    const bool onlyOn = isFirstClear || isFinalFirst;  // the button for the next stage is the only one
    btnClose->Owner().SetActive(!onlyOn);
    // A newly opened chapter hides the retry button. The final stage is excepted, because on a
    // repeated clear the button for the next stage is hidden there.
    SetRetryBtnActive(!onlyOn && (isFinal || !G::isNewAdvChapterOpen));
    // A repeated clear of the final stage passes (false, false) and hides the button; a first
    // clear passes (true, true); all other stages pass (true, false).
    SetNextStageBtnActive(!isFinal || isFinalFirst, isFinalFirst);
    if (btnShare) {
        btnShare->Owner().SetActive(!onlyOn);
        btnShare->Init(G::LOBBY_ADV->stage->chapterName);
    }
    // Reset once it has been used, so the next clear of the final stage counts as a repeat unless
    // the flag is set again.
    G::isFinalStageCleardFirst = false;
}

void PanelGameClearAdv::SetRetryBtnActive(bool isEnabled) {
    btnRetry->Owner().SetActive(isEnabled);
    btnRetry->onClick = [] {
        G::isAdvRetry = true;
        SceneChanger::ChangeIntoLobbyAndOpenReady();
    };
}

void PanelGameClearAdv::SetNextStageBtnActive(bool isEnabled, bool isFinalStageClearFirst) {
    using Self = PanelGameClearAdv;
    btnNextStage->Owner().SetActive(isEnabled);
    btnNextStage->onClick.Set({this, isFinalStageClearFirst ? &Self::OnClick_OpenUpdateSoonPanel : &Self::OnClick_NextStage});
}

void PanelGameClearAdv::OnClick_NextStage() {
    G::isAdvNextStage = true;
    SceneChanger::ChangeIntoLobbyAndOpenReady();
}

void PanelGameClearAdv::OnClick_OpenUpdateSoonPanel() {
    if (auto* panel = PopupControl::OpenPopup<PanelUpdateSoon>(TYPE_POPUP::UpdateSoon)) panel->Init();
}

// ---- friends

/// Offers login or invitations to players without friends in the game. Hidden whenever the close button is.
void PanelGameClearAdv::InitFacebookInfo() {
    // The rest of the group is touched only after this check, so a template with facebookInfo
    // needs the other four members too.
    if (!facebookInfo) return;
    // A friend list that is null counts as one without friends.
    const bool isIn = SocialControl::isFriendLoggedIn(), hasFriends = G::FRIENDS && !G::FRIENDS->GetGameUsers().empty();
    facebookInfo->SetActive(btnClose->Owner().IsSelfActive() && !(isIn && hasFriends));
    facebookLogin->SetActive(!isIn);
    invite->SetActive(isIn);
    btnFacebook->onClick.Set({this, &PanelGameClearAdv::OnClick_Facebook});
    btnInvitation->onClick.Set({this, &PanelGameClearAdv::OnClick_Invite});
}

void PanelGameClearAdv::OnClick_Facebook() { PanelSocialLoginConfirmDoor::LogInFriends(); }

void PanelGameClearAdv::OnClick_Invite() {
    if (auto* panel = PopupControl::OpenPopup<PanelFriendListDoor>(TYPE_POPUP::friends)) panel->OpenInvitationTab();
}

void PanelGameClearAdv::Leave() {
    // Does nothing while the close button is inactive, so the player has to take the button that
    // InitButtons() has left.
    if (btnClose->IsActive()) SceneChanger::ChangeIntoLobby(LobbySceneType::Stage);
}

void PanelGameClearAdv::ShowSample() { Init(SampleRun::Adventure()); }

}  // namespace pimlo
