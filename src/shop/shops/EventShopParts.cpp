/*
 * Turns the server's event products into data and shows how each is paid, its picture and the
 * lobby mark. DEventProduct parses the JSON once and keeps the waiting times together with the
 * moment of reading, so countdowns are computed on demand. The payment and picture components
 * switch prepared widgets on and off, and can be filled again for another product. The lobby
 * button works apart from them and follows an event that carries a number.
 */
#include "shop/shops/EventShopParts.h"
#include <algorithm>
#include <iterator>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "data/texts/Localization2.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Json.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "net/RequestUtil.h"
#include "net/records/people/DUserMe.h"
#include "shop/shops/ProductCard.h"
#include "ui/PopupControl.h"
#include "ui/lobby/TG.h"
#include "ui/rewards/ItemParts.h"

namespace pimlo {

using enum PimloEventType;
using enum TYPE_REWARD;

DESCRIBE(EventShopPurchaseWay) { FIELDS(lbNormalPrice, sprMoney, purchaseWayList); }
DESCRIBE(EventShopProductImage) { FIELDS(adRewardRoot, adRewardIcon, lblAdRewardAmount, webImg, set1Image, set2Image, set3Image); }
DESCRIBE(EventShopButton) {
    FIELDS(newMark);
    OPERATIONS(Init, OnClick_Shop);
}

// ---- a product

DEventProduct::DEventProduct(const engine::JsonValue& product)
    : id(product["id"].Text()),
      name(Localization2::Get(product["name"].Text())),
      imgUrl(product["img"].Text()),
      isBox(product["slot"].Int() == 1),
      moneyType(TYPE_MONEY(product["mt"].Int())),
      price(product["price"].Int()),
      block(product["lock"].Int() == 1),
      read(engine::world.realTime) {
    for (const engine::JsonValue& reward : product["packages"].Items()) rewardList.emplace_back(reward);
    // Packages have no waiting times, so both stay 0.
    if (!isBox) return;
    const std::string remain = product["remain"].Text();  // "free|ad": seconds until the box is free, and until it can be had for an ad
    // Without a '|', find returns npos, which becomes the text's length here. "120|30" gives 120
    // and 30, as atoi stops at the bar; "120" alone gives 120 for both, and an empty text gives 0.
    const std::size_t cut = std::min(remain.find('|'), remain.size());
    remainFree = std::atoi(remain.c_str());
    remainAd = cut < remain.size() ? std::atoi(remain.c_str() + cut + 1) : remainFree;
}

// With 120 seconds left at a `read` of 50, a real time of 80.5 gives 90, since the elapsed 30.5 is
// cut to 30. Once the time is over, the result stays 0.
int DEventProduct::Remain(int seconds) const { return std::max(0, seconds - int(engine::world.realTime - read)); }

std::vector<DReward> DEventProduct::GetOverlapProductInfo() const {
    const auto owns = [](const auto& cards, int pid) {
        return std::ranges::any_of(cards, [pid](const auto& card) { return card->pid == pid; });
    };
    std::vector<DReward> owned;
    std::ranges::copy_if(rewardList, std::back_inserter(owned), [&](const DReward& reward) {
        // The type picks the list to search, so a car and a pet with the same number are not
        // mistaken for each other.
        return (reward.type == car && owns(G::ME->purchasedCarList, reward.param)) ||
               (reward.type == pet && owns(G::ME->purchasedPetList, reward.param));
    });
    // Sorts by the numeric value of TYPE_REWARD, so whether cars precede pets depends on that
    // enum. Rewards of one type keep their order in the package.
    std::ranges::stable_sort(owned, {}, &DReward::type);
    return owned;
}

// ---- way of paying

void EventShopPurchaseWay::Init(const DEventProduct& product) {
    const PurchaseWayType way = product.moneyType == TYPE_MONEY::ad ? Ad : product.moneyType == TYPE_MONEY::free ? Free : Normal;
    // The position in the list is compared with the enum, so the template must list its objects in
    // the order Normal, Free, Ad.
    for (std::size_t i = 0; i < purchaseWayList.size(); ++i) purchaseWayList[i]->SetActive(i == std::size_t(way));
    // For Free and Ad the price label and icon keep their old content.
    if (way == Normal) ShowPrice(*lbNormalPrice, *sprMoney, product.moneyType, product.price);
}

// ---- picture

void EventShopProductImage::Reset() {
    RequestUtil::Texture("", *webImg);  // drops a download that is still running
    webImg->Owner().SetActive(false);
    adRewardRoot->SetActive(false);
    for (const auto* set : {&set1Image, &set2Image, &set3Image})
        for (const auto& image : *set) image->Reset();
}

/// Unknown types come last.
static std::ptrdiff_t OrderOf(const DReward& reward) {
    // The position in this table is the sort key: car gives 0 and petGatchaTicket 19. A type that
    // is not listed gives 20, one past the end.
    static constexpr TYPE_REWARD order[] = {
        car,    pet,    coin,     cube,     bube,     key1,   key2,      key3,      spin1D,          spin4H,
        tbox1D, tbox4H, booster1, booster2, booster3, revive, carGatcha, petGatcha, carGatchaTicket, petGatchaTicket};
    return std::ranges::find(order, reward.type) - std::begin(order);
}

void EventShopProductImage::Set(const std::string& param, std::vector<DReward>& rewardList) {
    // Clears whatever the previous product has left, including a download that could otherwise
    // still arrive in the new picture.
    Reset();
    if (param.find("http") != std::string::npos) {
        webImg->Owner().SetActive(true);
        return RequestUtil::Texture(param, *webImg);
    }
    if (rewardList.empty()) return;
    if (param == "0") {
        adRewardRoot->SetActive(true);
        adRewardIcon->SetSprite(rewardList.front().icon);
        lblAdRewardAmount->SetText(std::to_string(rewardList.front().amount));
        return;
    }
    const auto* set = param == "1" ? &set1Image : param == "2" ? &set2Image : param == "3" ? &set3Image : nullptr;
    if (!set) return;
    // Reorders the caller's own list, not a copy. For coin, pet, car and "2", the list becomes
    // car, pet, coin, so the first images show the car and the pet. For "1" the list is left alone
    // and its first reward, the coin, is shown.
    if (set != &set1Image) std::ranges::stable_sort(rewardList, {}, OrderOf);
    for (std::size_t i = 0; i < std::min(set->size(), rewardList.size()); ++i) (*set)[i]->Init(rewardList[i]);
}

// ---- lobby button

void EventShopButton::Init() {
    newMark->SetActive(false);
    G::ED->AddEventListener(CHANGE_NEW_FREE_EVENT_SHOP_ITEM_NUM, this, &EventShopButton::OnNotice);
}
// Evaluated only when a notice arrives: a notice that comes while TG::IsOpenedHome() is false
// hides the mark until the next one.
void EventShopButton::OnNotice(EUIEvent& e) { newMark->SetActive(TG::IsOpenedHome() && e.num > 0); }
void EventShopButton::OnClick_Shop() { PopupControl::OpenPopup_Shop(TYPE_POPUP::eventShop); }

}  // namespace pimlo
