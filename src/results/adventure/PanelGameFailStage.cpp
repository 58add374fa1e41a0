/*
 * Shows the coins and the ad reward of a lost adventure stage and, if Init() was told so, opens
 * the retry popup on top shortly after the start.
 */
#include "results/adventure/PanelGameFailStage.h"
#include "core/G.h"
#include "engine/template/Describe.h"
#include "results/SampleRun.h"
#include "results/rewards/ResultRewardAdBase.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(PanelGameFailStage) { FIELDS(rewardAd); }

void PanelGameFailStage::Init(bool retry, int coins, const engine::JsonValue* reply) {
    // Both values are stored before Present(), because Fill() receives only the reply and takes
    // the coins from the member.
    gameRetry = retry;
    coinAmount = coins;
    Present(reply);
}

void PanelGameFailStage::Fill(const engine::JsonValue& reply) {
    PanelGameFailBase::Fill(coinAmount);
    if (rewardAd) rewardAd->Init(reply);
}

engine::SceneObject* PanelGameFailStage::Extra() { return rewardAd ? &rewardAd->Owner() : nullptr; }
void PanelGameFailStage::OnRetry() { G::isAdvRetry = true; }

// ---- offer of an immediate retry

void PanelGameFailStage::LazyStart() {
    PanelGameFailBase::LazyStart();
    if (!gameRetry) return;
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    StartFreeRoutine(OpenPopup_Retry(0.2f));
}

engine::Routine PanelGameFailStage::OpenPopup_Retry(float delay) {
    co_await Seconds{delay};
    PopupControl::OpenPopup(TYPE_POPUP::gameRetry);
    // Lifted only after the popup is open, so there is no gap in which the panel below could take
    // a tap. It must name the same type that LazyStart() has opened.
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}

void PanelGameFailStage::ShowSample() {
    const engine::JsonValue reply = SampleRun::AdventureFail();
    Init(false, 23, &reply);
}

}  // namespace pimlo
