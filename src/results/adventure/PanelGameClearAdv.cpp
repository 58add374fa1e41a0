#include "results/adventure/PanelGameClearAdv.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/SceneChanger.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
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
#include "results/rewards/ResultRewardAdBase.h"
#include "results/rewards/ResultRewardBase.h"
#include "ui/PopupControl.h"
#include "ui/common/ResultStarGauge.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

using engine::JsonValue;

DESCRIBE(PanelGameClearAdv) {
    FIELDS(btnRetry, btnNextStage, pimloView, petView, resultScore, coin, mission, gameReward, star, starGauge, rewardAd);
}

void PanelGameClearAdv::Fill(const JsonValue& reply) {
    pimloView->Init();
    pimloView->SetAnimation("Clear");
    petView->Init();
    resultScore->Init();  // still knows the old record
    if (reply.Has("stage")) G::LOBBY_ADV->stage->UpdateByJson(reply["stage"]);
    InitButtons();
    InitGameReward(reply);
    if (mission) mission->Init(ReadRewards(reply, "rewardMission"));
    coin->Init(Game::result->coin);
    if (star) star->Init();
    if (starGauge) starGauge->Init();
    if (rewardAd) rewardAd->Init(reply);
}

/// The reward for a whole chapter is shown here; what another stage leaves for the lobby waits there.
void PanelGameClearAdv::InitGameReward(const JsonValue& reply) {
    const std::vector<DReward> lobby = ReadRewards(reply, "rewardLobby"), game = ReadRewards(reply, "rewardGame");
    const DAdventureStage& stage = *G::LOBBY_ADV->stage;
    const bool endsChapter = stage.id == stage.chapterNo * DAdventureLobby::STAGE_PER_CHAPTER;
    if (!lobby.empty() && !endsChapter) G::advClearReward = std::make_shared<DReward>(lobby.front());
    if (!gameReward) return;
    lobby.empty() || !endsChapter ? gameReward->Init(game) : gameReward->Init(game, lobby.front());
}

// ---- the ways out

void PanelGameClearAdv::InitButtons() {
    const bool isFirstClear = G::isNewAdvStageOpen && G::LOBBY_ADV->stage->id == 1;
    const bool isFinal = RequestAdventureClear::IsFinalStage(), isFinalFirst = isFinal && G::isFinalStageCleardFirst;
    const bool onlyOn = isFirstClear || isFinalFirst;
    btnClose->Owner().SetActive(!onlyOn);
    SetRetryBtnActive(!onlyOn && (isFinal || !G::isNewAdvChapterOpen));
    SetNextStageBtnActive(!isFinal || isFinalFirst, isFinalFirst);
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

void PanelGameClearAdv::OnClick_OpenUpdateSoonPanel() { PopupControl::OpenPopup(TYPE_POPUP::UpdateSoon); }

void PanelGameClearAdv::Leave() {
    if (btnClose->IsActive()) SceneChanger::ChangeIntoLobby(LobbySceneType::Stage);
}

void PanelGameClearAdv::ShowSample() { Init(SampleRun::Adventure()); }

}  // namespace pimlo
