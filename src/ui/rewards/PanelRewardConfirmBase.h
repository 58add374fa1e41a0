#pragma once
#include <vector>
#include "net/records/goods/DReward.h"
#include "ui/BasePanel.h"

namespace engine {
class Button;
class Grid;
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace pimlo {

class ItemInfo;
struct DMail;
struct DQuest;

/// Shows a reward that was received: `panel->Init(reward)`. The card, the icon and the amount are all optional in the template.
class PanelRewardConfirmBase : public BasePanel {
protected:
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void InitPanel() override;
    virtual void Init(const DReward& reward);
    virtual void OnClick_Close() { Close(); }
    void ShowSample() override { Init(DReward(TYPE_REWARD::car, 9, 1)); }
    bool IsCloseBtnEnabled() const;

protected:
    void Fill(const DReward& reward);

    engine::Ref<engine::Button> btnClose;
    engine::Ref<ItemInfo> itemInfo;
    engine::Ref<engine::Sprite> imgRewardIcon;
    engine::Ref<engine::Label> lbRewardNum;
};

/// Starts with an animation, during which it cannot be closed.
class PanelRewardConfirmWithTween : public PanelRewardConfirmBase {
protected:
    struct Description;

public:
    void InitPanel() override;
    void StopRewardTweens();

private:
    void OnEnd_RewardTween();
    void HoldOn(bool isShowing);

    engine::Ref<engine::SceneObject> rewardTweener;  // holds the tweens of the animation
    std::vector<engine::Ref<engine::UiTween>> rewardTweenList;
};

/// Gets the reward to show from GetRewardInfo().
class PanelRewardViewBase : public BasePanel {
protected:
    struct Description;

public:
    void Close() override;
    void InitPanel() override;
    void ShowSample() override {}
    virtual DReward GetRewardInfo() = 0;
    void OnClick_Close() { Close(); }

protected:
    engine::Ref<engine::Button> btnClose;
    engine::Ref<ItemInfo> itemInfo;
};

/// Prize of the lucky wheel.
class PanelSpinRewardConfirm : public PanelRewardConfirmBase {
    struct Description;
};

/// Reward attached to a message in the mailbox.
class PanelMsgReward : public PanelRewardConfirmBase {
    struct Description;

public:
    using PanelRewardConfirmBase::Init;
    void Init(const DMail& mail);
};
/// Reward for an achievement.
class PanelAchievementReward : public PanelRewardConfirmBase {
    struct Description;

public:
    using PanelRewardConfirmBase::Init;
    void Init(const DQuest& quest);
};
/// Reward for a completed collection.
class PanelInvenReward : public PanelRewardConfirmBase {
    struct Description;
};

/// Reward for watching a video ad: one card, or two side by side.
class PanelAdRewardConfirm : public PanelRewardConfirmBase {
    struct Description;

public:
    void Init(const DReward& reward) override;
    void Init(const std::vector<DReward>& rewardList);
    void ShowSample() override;

private:
    engine::Ref<engine::Grid> grid;
    engine::Ref<engine::Widget> paper;  // background, widened for a second card
    engine::Ref<ItemInfo> itemInfo2;
};

}  // namespace pimlo
