/*
 * Fills a reward card by handing one reward to its parts, and takes the card through opening and
 * closing. Close() stores the follow-up action, lets the reward fly if there is a
 * rewardActControl, slides the card out and finishes in End(), which hides the card and runs the
 * action. A missing tween or reward act only skips its own stage, so closing still reaches End().
 */
#include "ui/rewards/ItemInfo.h"
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/tween/Tweens.h"
#include "ui/rewards/ItemParts.h"
#include "ui/rewards/ItemRewardAct.h"

namespace pimlo {

using engine::Vec3;

DESCRIBE(ItemInfo) { FIELDS(baseDepth, tweenPos, itemTitle, itemImage, itemIcon, itemGrade, itemDesc, itemSkill, itemZoom); }
DESCRIBE(PanelItemInfo) { FIELDS(itemInfo, btnClose); }

/// Sets up the slide-in from above the screen to the card's position in the template.
void ItemInfo::Awake() {
    if (!tweenPos) return;
    constexpr float ABOVE = 1500;
    // Read before the tween first moves the card, because this position becomes the end of the
    // slide; the start has the same x but y = 1500.
    const Vec3 place = Owner().LocalPosition();
    tweenPos->SetEnabled(false);
    tweenPos->from = {place.x, ABOVE, 0};
    tweenPos->to = place;
    tweenPos->onFinished.Add(this, &ItemInfo::OnEnd_Tween);
}

void ItemInfo::Init(const DReward& shown) {
    reward = shown;
    itemTitle->Init(reward);
    itemImage->Init(reward);
    itemIcon->Init(reward);
    itemGrade->Init(reward);
    itemDesc->Init(reward);
    itemZoom->Init(reward);
    if (itemSkill) itemSkill->Init(reward);
    if (engine::SceneObject* close = Owner().Child("TopBar/BtnClose")) close->SetActive(false);
}

void ItemInfo::Init(const DReward& shown, Vec3 finalTargetPos) {
    Init(shown);
    rewardActFinalTargetPos = finalTargetPos;
    engine::SceneObject* act = ResourceAssetService::CreateGameObject(&Owner(), "LobbyKit/UI/ItemRewardActControl");
    if (!act) return;
    act->SetLocalPosition(Vec3(0));
    act->SetLocalScale(Vec3(1));
    rewardActControl = act->Get<ItemRewardActControl>();
}

void ItemInfo::Open() {
    Owner().SetActive(true);
    if (!tweenPos) return;
    tweenPos->ResetToBeginning();
    tweenPos->PlayForward();
    G::DispatchEvent(EventCreator::ItemInfoOpen());
}

// ---- closing

void ItemInfo::Close(Action next) {
    onClose = std::move(next);
    // The action is replaced before this check, so a second call swaps the follow-up without
    // starting the flight or the slide again.
    if (std::exchange(isClosing, true)) return;
    if (!rewardActControl) return Leave();
    // The Ref is tested when the flight ends, so nothing happens if the card is gone by then.
    rewardActControl->Play(reward.type, reward.amount, rewardActFinalTargetPos, [self = engine::Ref(this)] {
        if (self) self->Leave();
    });
}

void ItemInfo::Leave() {
    if (!tweenPos) return End();
    tweenPos->PlayReverse();
    G::DispatchEvent(EventCreator::ItemInfoClose());
}

/// Also called at the end of the slide-in, when Close() may already be letting the reward fly.
void ItemInfo::OnEnd_Tween() {
    if (isClosing && !tweenPos->IsForward()) End();
}

void ItemInfo::End() {
    isClosing = false;
    Owner().SetActive(false);
    // Emptying onClose before the call lets the action set a new one through Close() without
    // losing it.
    if (const Action next = std::exchange(onClose, {})) next();
}

// ---- the panel

void PanelItemInfo::InitPanel() {
    autoStartTween = false;
    btnClose->onClick.Set({this, &BasePanel::Close});
    BasePanel::InitPanel();
}

void PanelItemInfo::Init(TYPE_REWARD rewardType) {
    // Amount 0 makes ItemDesc hide the amount label of an item, so only the explanation shows.
    StartTweenDelay([this, rewardType] { itemInfo->Init(DReward(rewardType, 0, 0)); });
}

}  // namespace pimlo
