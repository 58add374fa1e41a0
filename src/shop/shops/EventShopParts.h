#pragma once
#include <string>
#include <vector>
#include "engine/scene/Component.h"
#include "net/records/goods/DPrice.h"
#include "net/records/goods/DReward.h"

namespace engine {
class Label;
class Sprite;
class TextureWidget;
}  // namespace engine

namespace pimlo {

class ItemImage;
struct EUIEvent;

/// Something in the event shop: a box that is free or costs a film, or a package of several things.
struct DEventProduct {
    DEventProduct() = default;
    explicit DEventProduct(const engine::JsonValue& product);
    int RemainFree() const { return Remain(remainFree); }  // seconds from now
    int RemainAd() const { return Remain(remainAd); }
    /// What the player has already: characters first, then pets.
    std::vector<DReward> GetOverlapProductInfo() const;

    std::string id, name, imgUrl;
    bool isBox = false;
    TYPE_MONEY moneyType = TYPE_MONEY::bube;
    int price = 0;
    std::vector<DReward> rewardList;
    bool block = false;  // not for sale just now

private:
    int Remain(int seconds) const;
    int remainFree = 0, remainAd = 0;  // when it was read
    double read = 0;
};

/// How something is paid: with money, with a film, or not at all.
class EventShopPurchaseWay : public engine::Component {
    struct Description;

public:
    void Init(const DEventProduct& product);

private:
    enum PurchaseWayType { Normal, Free, Ad };
    engine::Ref<engine::Label> lbNormalPrice;
    engine::Ref<engine::Sprite> sprMoney;
    std::vector<engine::Ref<engine::SceneObject>> purchaseWayList;
};

/// The picture of a product: what is in it, up to three things, or one from the web.
class EventShopProductImage : public engine::Component {
    struct Description;

public:
    /// Where it shows several things, it puts the rewards in that order.
    void Set(const std::string& param, std::vector<DReward>& rewardList);
    void Reset();

private:
    engine::Ref<engine::SceneObject> adRewardRoot;
    engine::Ref<engine::Sprite> adRewardIcon;
    engine::Ref<engine::Label> lblAdRewardAmount;
    engine::Ref<engine::TextureWidget> webImg;
    std::vector<engine::Ref<ItemImage>> set1Image, set2Image, set3Image;
};

/// In the lobby: opens the event shop, and says when a box there is free.
class EventShopButton : public engine::Component {
    struct Description;

public:
    void Init();
    void OnClick_Shop();

private:
    void OnNotice(EUIEvent& e);
    engine::Ref<engine::SceneObject> newMark;
};

}  // namespace pimlo
