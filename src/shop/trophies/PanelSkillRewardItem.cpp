/*
 * Fills a fixed set of card slots with rewards and empties them again from the end, with curIndex
 * as the top of the stack. Callers go through Init, SetCardTable, AddItemInfo for each reward and
 * then ShowOkBtns. After that the buttons drive it: a click closes the top card, and OnCardClosed
 * lowers curIndex and then closes the next card, brings the button back or destroys the panel.
 */
#include "shop/trophies/PanelSkillRewardItem.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "net/records/goods/DReward.h"
#include "ui/PopupControl.h"
#include "ui/money/LobbyMoney.h"
#include "ui/rewards/ItemInfo.h"

namespace pimlo {

using engine::Vec3;

DESCRIBE(PanelSkillRewardItem) { FIELDS(itemInfoList, btnAllOk, btnOk, trfCards); }

void PanelSkillRewardItem::InitPanel() {
    autoStartTween = false;
    for (const auto& card : itemInfoList) card->Owner().SetActive(false);
    HideOkBtns();
    btnAllOk->onClick.Set({this, &PanelSkillRewardItem::OnClick_AllOk});
    btnOk->onClick.Set({this, &PanelSkillRewardItem::OnClick_Ok});
    BasePanel::InitPanel();
}

// ---- showing the cards

/// Moves the row so that this number of cards is centred.
void PanelSkillRewardItem::SetCardTable(int count) {
    // Three cards shift the row by 3 * 44 = 132 to the left. The shift is relative to the current
    // position, so a second call adds to the first.
    constexpr float HALF_STEP = 44;
    trfCards->SetLocalPosition(trfCards->LocalPosition() - Vec3(float(count) * HALF_STEP, 0, 0));
}

void PanelSkillRewardItem::AddItemInfo(const DReward& reward) {
    // Rewards beyond the last slot are dropped: with three slots and curIndex at 2, 2 + 1 >= 3
    // returns.
    if (curIndex + 1 >= int(itemInfoList.size())) return;
    ItemInfo& card = *itemInfoList[std::size_t(++curIndex)];
    IsRewardAct(reward.type) ? card.Init(reward, GetRewardActFinalTargetPos(reward.type)) : card.Init(reward);
    card.Open();
}

bool PanelSkillRewardItem::IsRewardAct(TYPE_REWARD type) { return type == TYPE_REWARD::coin || type == TYPE_REWARD::cube; }

template <class Counter>
static Vec3 IconOf() {
    const auto* counter = engine::world.FindComponent<Counter>();
    return counter ? counter->GetIconPos() : Vec3(0);
}
Vec3 PanelSkillRewardItem::GetRewardActFinalTargetPos(TYPE_REWARD type) {
    return type == TYPE_REWARD::coin ? IconOf<LobbyCoin>() : type == TYPE_REWARD::cube ? IconOf<LobbyCube>() : Vec3(0);
}

void PanelSkillRewardItem::ShowOkBtns() {
    if (curIndex < 0) return DestroyWithoutTween();  // there was no card to show
    btnOk->Owner().SetActive(true);
    btnAllOk->Owner().SetActive(true);
}

void PanelSkillRewardItem::HideOkBtns() {
    btnOk->Owner().SetActive(false);
    btnAllOk->Owner().SetActive(false);
}

// ---- taking the cards

void PanelSkillRewardItem::OnClick_Ok() {
    btnOk->Owner().SetActive(false);
    // This is the last card, so nothing is left for the other button to take.
    if (curIndex == 0) btnAllOk->Owner().SetActive(false);
    CloseCard(false);
}

void PanelSkillRewardItem::OnClick_AllOk() {
    HideOkBtns();
    CloseCard(true);
}

void PanelSkillRewardItem::CloseCard(bool thenAll) {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // The panel may be gone by the time the card has closed, hence the Ref that is tested in the
    // callback.
    itemInfoList[std::size_t(curIndex)]->Close([self = engine::Ref(this), thenAll] {
        if (self) self->OnCardClosed(thenAll);
    });
}

void PanelSkillRewardItem::OnCardClosed(bool thenAll) {
    --curIndex;
    // Returns before the block screen is closed, so it stays up until the whole run is done.
    if (thenAll && curIndex >= 0) return CloseCard(true);
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    curIndex < 0 ? DestroyWithoutTween() : btnOk->Owner().SetActive(true);
}

void PanelSkillRewardItem::ShowSample() {
    const std::vector<DReward> found{{TYPE_REWARD::coin, 1, 300}, {TYPE_REWARD::key1, 1, 2}, {TYPE_REWARD::cube, 1, 5}};
    Init();
    SetCardTable(int(found.size()));
    for (const DReward& reward : found) AddItemInfo(reward);
    ShowOkBtns();
}

}  // namespace pimlo
