/*
 * Shows how far a collection has got, as a bar with a reward button and as a row of marks. The
 * numbers are read only in Set(), so it has to be called again after a change.
 */
#include "shop/collection/CollectionLevel.h"
#include <algorithm>
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"
#include "shop/collection/PanelInvenBase.h"

namespace pimlo {

DESCRIBE(CollectionLevelGuage) { FIELDS(progressBar, rewardStateList, btnReward); }
DESCRIBE(CollectionLevelMark) { FIELDS(itemList, FIRST_STEP_MAX_LEVEL); }
DESCRIBE(CollectionLevelMarkItem) { FIELDS(enableObj, disableObj); }

void CollectionLevelGuage::Awake() { btnReward->onClick.Set({this, &CollectionLevelGuage::OnClickReward}); }

void CollectionLevelGuage::Set(PanelInvenBase& panel) {
    inven = &panel;
    // Converted to float, as integer division would give 0 until the goal is reached. 3 of 4 fills
    // 0.75, and 5 of 4 is capped at 1.
    progressBar->SetValue(std::min(1.f, float(panel.GetCollectionLevel()) / float(panel.GetCollectionCondition())));
    for (std::size_t i = 0; i < rewardStateList.size(); i++) rewardStateList[i]->SetActive(i == std::size_t(panel.GetRewardState()));
}

void CollectionLevelGuage::OnClickReward() {
    if (inven) inven->OnClickCollectionReward();
}

void CollectionLevelMark::Set(int level, int maxLevel) {
    // With a first step of 5 and 8 members, level 0 shows no places, level 3 shows five with three
    // filled, and level 6 shows eight with six filled.
    const int places = level <= 0 ? 0 : level <= FIRST_STEP_MAX_LEVEL ? FIRST_STEP_MAX_LEVEL : maxLevel;
    for (int i = 0; i < int(itemList.size()); i++) {
        CollectionLevelMarkItem& item = *itemList[std::size_t(i)];
        i < places ? item.Show(i < level) : item.Hide();
    }
}

void CollectionLevelMarkItem::Hide() { Owner().SetActive(false); }
void CollectionLevelMarkItem::Show(bool isFilled) {
    Owner().SetActive(true);
    enableObj->SetActive(isFilled);
    disableObj->SetActive(!isFilled);
}

}  // namespace pimlo
