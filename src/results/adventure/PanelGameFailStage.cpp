#include "results/adventure/PanelGameFailStage.h"
#include "core/G.h"
#include "core/scenes/SceneChanger.h"
#include "engine/template/Describe.h"
#include "net/records/people/DUserMe.h"
#include "results/RetryButton.h"
#include "results/SampleRun.h"
#include "results/acts/ResultCoin.h"
#include "results/rewards/ResultRewardAdBase.h"
#include "ui/PopupControl.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

using engine::Seconds;
DESCRIBE(PanelGameFailStage) { FIELDS(btnRetry, pimloView, petView, rewardAd, coin); }

void PanelGameFailStage::Init(bool retry, int coins, const engine::JsonValue* reply) {
    gameRetry = retry;
    coinAmount = coins;
    Present(reply);
}

void PanelGameFailStage::Fill(const engine::JsonValue& reply) {
    btnRetry->onBeforeRetry = [this] { HideModels(); };
    btnRetry->onClick = [this] {
        G::isAdvRetry = true;
        HideOffer();
        SceneChanger::ChangeIntoLobbyAndOpenReady();
    };
    coin->Init(coinAmount);
    if (rewardAd) rewardAd->Init(reply);
    pimloView->CreateModel(G::ME->car->mid, false);
    pimloView->SetAnimation("Cry");
    if (!G::ME->pet) return;  // a new player has none
    petView->CreateModel(G::ME->pet->mid, false);
    petView->SetAnimation("Stop");
}

void PanelGameFailStage::SetModelsActive(bool enabled) {
    pimloView->SetActive(enabled);
    petView->SetActive(enabled);
}

void PanelGameFailStage::HideOffer() {
    if (rewardAd) rewardAd->Owner().SetActive(false);
}

void PanelGameFailStage::Leave() {
    HideModels();
    HideOffer();
    SceneChanger::ChangeIntoLobby(LobbySceneType::Stage);
}

// ---- another try, right away

void PanelGameFailStage::LazyStart() {
    PanelResultBase::LazyStart();
    if (!gameRetry) return;
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    StartFreeRoutine(OpenPopup_Retry(0.2f));
}

engine::Routine PanelGameFailStage::OpenPopup_Retry(float delay) {
    co_await Seconds{delay};
    PopupControl::OpenPopup(TYPE_POPUP::gameRetry);
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}

void PanelGameFailStage::ShowSample() {
    const engine::JsonValue reply = SampleRun::AdventureFail();
    Init(false, 23, &reply);
}

}  // namespace pimlo
