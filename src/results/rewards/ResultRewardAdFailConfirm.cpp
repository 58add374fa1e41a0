/*
 * Puts the icons of the offered rewards into a dialog and switches its content on or off.
 */
#include "results/rewards/ResultRewardAdFailConfirm.h"
#include <algorithm>
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Sprite.h"
#include "net/records/goods/DReward.h"

namespace pimlo {

DESCRIBE(ResultRewardAdFailConfirm) {
    FIELDS(root, iconList);
    OPERATIONS(Show, Hide);
}

void ResultRewardAdFailConfirm::Init(const std::vector<DReward>& rewardList) {
    // Stops at the shorter list: of four rewards, three icons show the first three.
    for (std::size_t i = 0; i < std::min(iconList.size(), rewardList.size()); i++) iconList[i]->SetSprite(rewardList[i].icon);
    // Activates the widget itself, whereas Show() and Hide() switch only root.
    Owner().SetActive(true);
}

void ResultRewardAdFailConfirm::Show() { root->SetActive(true); }
void ResultRewardAdFailConfirm::Hide() { root->SetActive(false); }

}  // namespace pimlo
