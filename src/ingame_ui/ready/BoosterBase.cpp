/*
 * Keeps a row of boosters in step with the player's money and the saved selection. Init, Refresh
 * and a tap all end in a state where a selected booster without stock has been paid and the
 * selection is saved. Clear undoes the payments but leaves the saved selection alone, which is why
 * Check can restore it afterwards. When the game starts, Spend must run before the row is
 * destroyed, or OnDestroy would refund boosters already in use.
 */
#include "ingame_ui/ready/BoosterBase.h"
#include "core/G.h"
#include "core/services/AnalyticService.h"
#include "engine/template/Describe.h"
#include "ingame_ui/ready/ItemShopBoost.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/DProd.h"
#include "net/records/people/DUserMe.h"
#include "ui/dialogs/PanelNeedCoin.h"

namespace pimlo {

DESCRIBE(BoosterBase) { FIELDS(boostItems); }
DESCRIBE(StageBooster) {}
DESCRIBE(CrazyBooster) {}
DESCRIBE(RaceBooster) {}

void BoosterBase::Init() {
    // Refunds go first, because GiveBack reads the price from the old info, which the loop
    // replaces.
    Clear();
    for (std::size_t i = 0; i < boostItems.size(); ++i)
        boostItems[i]->Init(*this, std::make_shared<DProdItemBoost>(TYPE_REWARD(int(TYPE_REWARD::booster1) + int(i))));
    Check();
}

// ---- payment

static DPrice PriceOf(const ItemShopBoost& item) { return {item.info->moneyType, item.info->price}; }

// The result of Take becomes the selection, so a booster that can't be afforded stays deselected.
bool BoosterBase::Pay(ItemShopBoost& item) { return item.isSelected = G::MONEY->Take(PriceOf(item)); }

void BoosterBase::GiveBack(ItemShopBoost& item) {
    G::MONEY->GiveBack(PriceOf(item));
    item.isSelected = false;
}

// ---- selection

void BoosterBase::Check() {
    const Choice saved = GetSaveData();
    for (std::size_t i = 0; i < boostItems.size(); ++i) {
        ItemShopBoost& item = *boostItems[i];
        if (!item.info || i >= saved.size() || saved[i] != 1) continue;
        // Boosters are paid from left to right. If two unstocked ones of equal price were saved as
        // 1, 1, 0 and the money covers one, the result is 1, 0, 0, and Save stores that.
        item.IsNoFree() ? void(Pay(item)) : item.FlipFree();
        item.Refresh();
    }
    Save();
}

void BoosterBase::Clear() {
    for (auto& item : boostItems) {
        if (!item || !item->info) return;
        if (item->isSelected && item->IsNoFree()) GiveBack(*item);
        item->count = item->info->count;
        item->isSelected = false;
        item->Refresh();
    }
}

void BoosterBase::Refresh() {
    Clear();
    Check();
}

void BoosterBase::Save() {
    Choice chosen;
    for (auto& item : boostItems) chosen.push_back(item->isSelected);
    GetSaveData() = chosen;
}

void BoosterBase::Spend() {
    ClearSaveData();
    // Deselecting without GiveBack keeps the payment: a later Clear finds nothing to refund.
    for (auto& item : boostItems) item->isSelected = false;
}

void BoosterBase::ClearSaveData() {
    using Game = UserStorage::Game;
    for (Saved<Choice>* saved : {&Game::boosterLockAdv, &Game::boosterLockCrazy, &Game::boosterLockRace}) *saved = Choice{0, 0, 0};
}

void BoosterBase::OnClick_Boost(ItemShopBoost& item) {
    if (!item.IsNoFree()) {
        item.FlipFree();
    } else if (item.isSelected) {
        GiveBack(item);
    } else if (!Pay(item)) {
        // Returns before Refresh and Save, since Pay has left the booster deselected and nothing
        // has changed.
        return PanelNeedCoin::Offer({item.info->moneyType, item.info->price});
    }
    item.Refresh();
    Save();
}

// ---- server and analytics

std::string BoosterBase::GetBoosterInfoForServer() const {
    std::string chosen;
    for (const auto& item : boostItems) chosen += item->isSelected ? '1' : '0';
    return chosen;
}

void BoosterBase::TrackBuy(std::string_view place) const {
    for (std::size_t i = 0; i < boostItems.size(); ++i) {
        const ItemShopBoost& item = *boostItems[i];
        if (item.isSelected && item.IsNoFree()) AnalyticService::impl->TrackBuy("BOOSTER_" + std::to_string(i + 1), 1, place);
    }
}

// Changes only the stock in info; the displayed count follows at the next Clear. Call Clear before
// this: a paid booster whose stock rises from 0 to 1 would no longer pass IsNoFree, and its price
// would not be refunded.
void BoosterBase::UpdateAmount(TYPE_REWARD type) {
    for (auto& item : boostItems) {
        if (item->info && item->info->type == type) item->info->count = G::ME->GetItemCount(type);
    }
}

}  // namespace pimlo
