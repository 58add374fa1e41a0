/*
 * Panels that present a received reward and differ in where it comes from. PanelRewardConfirmBase
 * is given it through Init(), also by the mail and quest panels, which take it out of their
 * record, while PanelRewardViewBase asks its subclass for it. Both bases turn autoStartTween off
 * and fill their contents in the function passed to StartTweenDelay(). PanelRewardConfirmWithTween
 * adds a hold on closing, and PanelAdRewardConfirm a second card.
 */
#include "ui/rewards/PanelRewardConfirmBase.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Widget.h"
#include "engine/ui/list/Grid.h"
#include "engine/ui/tween/UiTween.h"
#include "net/records/news/DMail.h"
#include "net/records/runs/DQuest.h"
#include "ui/PopupControl.h"
#include "ui/rewards/ItemInfo.h"

namespace pimlo {

DESCRIBE(PanelRewardConfirmBase) { FIELDS(btnClose, itemInfo, imgRewardIcon, lbRewardNum); }
DESCRIBE(PanelRewardConfirmWithTween) { FIELDS(rewardTweener); }
DESCRIBE(PanelRewardViewBase) { FIELDS(btnClose, itemInfo); }
DESCRIBE(PanelSpinRewardConfirm) {}
DESCRIBE(PanelMsgReward) {}
DESCRIBE(PanelAchievementReward) {}
DESCRIBE(PanelInvenReward) {}
DESCRIBE(PanelAdRewardConfirm) { FIELDS(grid, paper, itemInfo2); }

// ---- reward passed to Init()

void PanelRewardConfirmBase::InitPanel() {
    autoStartTween = false;
    btnClose->onClick.Set({this, &PanelRewardConfirmBase::OnClick_Close});
    BasePanel::InitPanel();
}

void PanelRewardConfirmBase::Init(const DReward& reward) {
    // Captures the reward by value, so the delayed fill doesn't depend on the caller's object
    // still existing.
    StartTweenDelay([this, reward] { Fill(reward); });
}

void PanelRewardConfirmBase::Fill(const DReward& reward) {
    if (itemInfo) itemInfo->Init(reward);
    if (imgRewardIcon) imgRewardIcon->SetSprite(reward.icon);
    if (lbRewardNum) lbRewardNum->SetText(engine::Format("{0:N0}", reward.amount));
}

// In PanelRewardConfirmWithTween this is false during the hold, because HoldOn() hides the button.
bool PanelRewardConfirmBase::IsCloseBtnEnabled() const { return btnClose->Owner().IsSelfActive(); }

// ---- with an animation

void PanelRewardConfirmWithTween::InitPanel() {
    PanelRewardConfirmBase::InitPanel();
    rewardTweenList.clear();
    for (engine::UiTween* tween : rewardTweener->GetAll<engine::UiTween>()) {
        tween->onFinished.Add(this, &PanelRewardConfirmWithTween::OnEnd_RewardTween);
        rewardTweenList.push_back(tween);
    }
    // Without tweens, nothing would call OnEnd_RewardTween() to lift the hold, so it isn't
    // started.
    if (!rewardTweenList.empty()) HoldOn(true);
}

void PanelRewardConfirmWithTween::HoldOn(bool isShowing) {
    // The block popup and the button are switched together, so each HoldOn(true) needs a
    // HoldOn(false) to give control back.
    isShowing ? PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal) : PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    btnClose->Owner().SetActive(!isShowing);
}

void PanelRewardConfirmWithTween::OnEnd_RewardTween() { HoldOn(false); }
void PanelRewardConfirmWithTween::StopRewardTweens() {
    for (const auto& tween : rewardTweenList) tween->SetEnabled(false);
}

// ---- reward from GetRewardInfo()

void PanelRewardViewBase::InitPanel() {
    autoStartTween = false;
    BasePanel::InitPanel();
    // GetRewardInfo() is asked only when this function runs, so a subclass must have its reward
    // ready by then.
    StartTweenDelay([this] {
        btnClose->onClick.Set({this, &PanelRewardViewBase::OnClick_Close});
        itemInfo->Init(GetRewardInfo());
    });
}

void PanelRewardViewBase::Close() {
    // Does nothing while the button is hidden, so hiding it also keeps the panel open against
    // calls from code.
    if (btnClose->Owner().IsSelfActive()) DestroyWithTween();
}

// ---- rewards of messages and achievements

void PanelMsgReward::Init(const DMail& mail) { Init(mail.reward ? *mail.reward : DReward()); }
// A quest without a reward falls back to a default DReward, as a mail does above.
void PanelAchievementReward::Init(const DQuest& quest) { Init(quest.reward ? *quest.reward : DReward()); }

// ---- one or two rewards

void PanelAdRewardConfirm::Init(const DReward& reward) {
    PanelRewardConfirmBase::Init(reward);
    itemInfo2->Owner().SetActive(false);
}

void PanelAdRewardConfirm::Init(const std::vector<DReward>& rewards) {
    // One reward takes the single-card path, and an empty list closes the panel. From two on, the
    // first two are shown and the rest ignored.
    if (rewards.size() == 1) return Init(rewards.front());
    if (rewards.empty()) return Close();
    StartTweenDelay([this, rewards] {
        itemInfo->Init(rewards[0]);
        itemInfo2->Owner().SetActive(true);
        itemInfo2->Init(rewards[1]);
        // Both cards have to be under the grid before Reposition(), so that it lays them out side
        // by side.
        for (const auto& card : {itemInfo, itemInfo2}) card->Owner().SetParent(&grid->Owner());
        grid->Reposition();
        // Adds one cell to the current width: 600 with a cell of 400 becomes 1000. As it adds
        // rather than sets, it is meant to run once per panel.
        paper->size.x += grid->cell.x;
        paper->RulesChanged();
    });
}

void PanelAdRewardConfirm::ShowSample() { Init({DReward(TYPE_REWARD::coin, 0, 300), DReward(TYPE_REWARD::booster1, 0, 1)}); }

}  // namespace pimlo
