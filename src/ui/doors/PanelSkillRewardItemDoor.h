#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

struct DReward;

/// Cards for the items that the player's characters and pets have found, added one by one while the items are collected.
class PanelSkillRewardItemDoor : public BasePanel {
public:
    virtual void Init() = 0;
    virtual void SetCardTable(int count) = 0;
    virtual void AddItemInfo(const DReward& reward) = 0;  // shows the next card
    virtual void ShowOkBtns() = 0;
};

}  // namespace pimlo
