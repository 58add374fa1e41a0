#pragma once
#include <vector>
#include "engine/math/Math.h"
#include "ui/doors/PanelSkillRewardItemDoor.h"

namespace engine {
class Button;
}

namespace pimlo {

class ItemInfo;
enum class TYPE_REWARD;

/// Shows the items from the heap in the lobby as cards, side by side. The player takes them from the last to the first: one by one, or all
/// in a row.
class PanelSkillRewardItem : public PanelSkillRewardItemDoor {
    struct Description;

public:
    void InitPanel() override;
    void Init() override { StartTweenDelay(); }
    void SetCardTable(int count) override;
    void AddItemInfo(const DReward& reward) override;
    void ShowOkBtns() override;
    void ShowSample() override;

private:
    void OnClick_Ok();
    void OnClick_AllOk();
    void CloseCard(bool thenAll);
    void OnCardClosed(bool thenAll);
    void HideOkBtns();
    static bool IsRewardAct(TYPE_REWARD rewardType);
    static engine::Vec3 GetRewardActFinalTargetPos(TYPE_REWARD rewardType);

    std::vector<engine::Ref<ItemInfo>> itemInfoList;
    engine::Ref<engine::Button> btnAllOk, btnOk;
    engine::Ref<engine::SceneObject> trfCards;
    int curIndex = -1;  // the last card that is shown
};

}  // namespace pimlo
