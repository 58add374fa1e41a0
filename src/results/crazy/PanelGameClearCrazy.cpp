/*
 * Fills the result of a cleared crazy-mode stage from the server's reply and decides where the
 * player can go next. Fill() sets up the views, progress, coins and rewards, and InitButtons()
 * picks between two sets of buttons. After the last stage it also leaves a record of the completed
 * chapter in DCrazyLobby before the player returns to the lobby.
 */
#include "results/crazy/PanelGameClearCrazy.h"
#include "core/G.h"
#include "core/scenes/SceneChanger.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Json.h"
#include "engine/ui/Button.h"
#include "net/records/runs/DCrazyLobby.h"
#include "results/SampleRun.h"
#include "results/acts/ResultCoin.h"
#include "results/rewards/ResultRewardBase.h"
#include "ui/lobby/TG.h"
#include "ui/progress/ProgressState_Crazy.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

DESCRIBE(PanelGameClearCrazy) { FIELDS(btnNextStage, btnClear, state, resultCoin, pimloView, petView, gameReward); }

/// In this reply, `stageToClear` still is the stage that has just been cleared.
void PanelGameClearCrazy::Fill(const engine::JsonValue& reply) {
    TG::SetTutorialFlag_Game(TG::TUTO_FLOW::guideCrazyPlayed);
    const DCrazyLobby& lobby = *G::LOBBY_CRA;
    pimloView->Init();
    pimloView->SetAnimation("Clear");
    petView->Init();
    state->Init(lobby.stageToClear);
    // stageToClear counts from 0. With a limit of 5, stage 4 is the last (4 + 1 >= 5), while stage
    // 3 still has a successor.
    InitButtons(lobby.stageToClear + 1 >= lobby.stageLimit);
    resultCoin->Init(reply["coin"].Int());
    gameReward->Init(ReadRewards(reply, "rewardGame"));
}

void PanelGameClearCrazy::InitButtons(bool isLastStep) {
    btnClose->Owner().SetActive(!isLastStep);
    btnNextStage->Owner().SetActive(!isLastStep);
    btnClear->Owner().SetActive(isLastStep);
    btnNextStage->onClick.Set({this, &PanelGameClearCrazy::OnClick_NextStage});
    btnClear->onClick.Set({this, &PanelResultBase::OnClick_Close});
    if (!isLastStep) return;
    const DCrazyLobby& lobby = *G::LOBBY_CRA;
    // A chapter may have no reward; the record then carries a default DReward.
    const DReward reward = lobby.reward ? *lobby.reward : DReward();
    // completeInfo is a static member, so it outlives this panel and the change of scene.
    DCrazyLobby::completeInfo = std::make_shared<DCrazyCompleteInfo>(DCrazyCompleteInfo{lobby.id, lobby.stage->id, reward});
}

void PanelGameClearCrazy::OnClick_NextStage() { SceneChanger::ChangeIntoLobbyAndOpenReady(); }
void PanelGameClearCrazy::Leave() { SceneChanger::ChangeIntoLobby(LobbySceneType::Crazy); }
void PanelGameClearCrazy::ShowSample() { Init(SampleRun::Crazy()); }

}  // namespace pimlo
