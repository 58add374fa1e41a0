/*
 * Presents the ad offer after a lost run and shows its reward in a popup. Init() of the base class
 * reads the rewards, then one of the presenting characters is picked. The second part puts reward
 * icons into a confirmation dialog.
 */
#include "results/rewards/ResultRewardAdFail.h"
#include <algorithm>
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Random.h"
#include "engine/ui/Sprite.h"
#include "ui/PopupControl.h"
#include "ui/rewards/PanelRewardConfirmBase.h"

namespace pimlo {

DESCRIBE(ResultRewardAdFail) { FIELDS(txPimloList); }
DESCRIBE(ResultRewardAdFailAdv) {}
DESCRIBE(ResultRewardAdFailRace) {}
DESCRIBE(ResultRewardAdFailConfirm) {
    FIELDS(root, iconList);
    OPERATIONS(Show, Hide);
}

void ResultRewardAdFail::Init(const engine::JsonValue& reply) {
    ResultRewardAdBase::Init(reply);
    const int chosen = engine::Random::Range(0, int(txPimloList.size()));
    // Goes through the whole list, so that a character left visible by an earlier choice is
    // switched off.
    for (int i = 0; i < int(txPimloList.size()); i++) txPimloList[std::size_t(i)]->SetActive(i == chosen);
}

void ResultRewardAdFail::PlayRewardAct(Done onEnd) {
    if (auto* panel = PopupControl::OpenPopup<PanelAdRewardConfirm>(TYPE_POPUP::adRewardConfirm)) panel->Init(rewardList);
    // Doesn't wait for the popup to close: the offer leaves the screen at once, even if no popup
    // was opened.
    onEnd();
}

// ---- ResultRewardAdFailConfirm

void ResultRewardAdFailConfirm::Init(const std::vector<DReward>& rewardList) {
    // The shorter list sets the limit. With three icons and two rewards, the third icon keeps its
    // sprite.
    for (std::size_t i = 0; i < std::min(iconList.size(), rewardList.size()); i++) iconList[i]->SetSprite(rewardList[i].icon);
    Owner().SetActive(true);
}

void ResultRewardAdFailConfirm::Show() { root->SetActive(true); }
void ResultRewardAdFailConfirm::Hide() { root->SetActive(false); }

}  // namespace pimlo
