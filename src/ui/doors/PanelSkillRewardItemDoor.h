#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

struct DReward;

/// Cards of what the player's characters and pets have found, opened one by one by whoever takes it from the heap.
class PanelSkillRewardItemDoor : public BasePanel {
public:
    virtual void Init() = 0;
    virtual void SetCardTable(int count) = 0;
    virtual void AddItemInfo(const DReward& reward) = 0;  // the next card
    virtual void ShowOkBtns() = 0;
};

}  // namespace pimlo
