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

/// Shows a reward that its opener hands over: `panel->Init(reward)`. Of the card, the icon and the number it fills what the template has.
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

/// With a show of its own, for whose length nobody can leave.
class PanelRewardConfirmWithTween : public PanelRewardConfirmBase {
protected:
    struct Description;

public:
    void InitPanel() override;
    void StopRewardTweens();

private:
    void OnEnd_RewardTween();
    void HoldOn(bool isShowing);

    engine::Ref<engine::SceneObject> rewardTweener;  // carries the tweens of the show
    std::vector<engine::Ref<engine::UiTween>> rewardTweenList;
};

/// Knows by itself what there is to show.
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

/// A prize of the lucky wheel.
class PanelSpinRewardConfirm : public PanelRewardConfirmBase {
    struct Description;
};

/// What a letter, an achievement or a whole collection brings.
class PanelMsgReward : public PanelRewardConfirmBase {
    struct Description;

public:
    using PanelRewardConfirmBase::Init;
    void Init(const DMail& mail);
};
class PanelAchievementReward : public PanelRewardConfirmBase {
    struct Description;

public:
    using PanelRewardConfirmBase::Init;
    void Init(const DQuest& quest);
};
class PanelInvenReward : public PanelRewardConfirmBase {
    struct Description;
};

/// For a film that was watched: one reward, or two side by side.
class PanelAdRewardConfirm : public PanelRewardConfirmBase {
    struct Description;

public:
    void Init(const DReward& reward) override;
    void Init(const std::vector<DReward>& rewardList);
    void ShowSample() override;

private:
    engine::Ref<engine::Grid> grid;
    engine::Ref<engine::Widget> paper;  // wide enough for one
    engine::Ref<ItemInfo> itemInfo2;
};

}  // namespace pimlo
