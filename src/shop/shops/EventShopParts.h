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

/// A product of the event shop: a box that is free or costs a video ad, or a package of several items.
struct DEventProduct {
    DEventProduct() = default;
    explicit DEventProduct(const engine::JsonValue& product);
    int RemainFree() const { return Remain(remainFree); }  // seconds until the box is free again
    int RemainAd() const { return Remain(remainAd); }      // seconds until it can be had for an ad again
    /// Returns the characters and pets in it that the player owns already, characters first.
    std::vector<DReward> GetOverlapProductInfo() const;

    std::string id, name, imgUrl;
    bool isBox = false;
    TYPE_MONEY moneyType = TYPE_MONEY::bube;
    int price = 0;
    std::vector<DReward> rewardList;
    bool block = false;  // not for sale at the moment

private:
    int Remain(int seconds) const;
    int remainFree = 0, remainAd = 0;  // seconds, at the time of `read`
    double read = 0;                   // real time when the reply was read
};

/// Shows how a product is paid: with money, with a video ad, or not at all.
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

/// The picture of a product: up to three of its rewards, or an image from the web.
class EventShopProductImage : public engine::Component {
    struct Description;

public:
    /// `param` is the image's address, "1" to "3" for a picture of so many rewards, or "0" for the reward of a box. Several rewards are
    /// sorted into the order in which they are shown.
    void Set(const std::string& param, std::vector<DReward>& rewardList);
    void Reset();

private:
    engine::Ref<engine::SceneObject> adRewardRoot;
    engine::Ref<engine::Sprite> adRewardIcon;
    engine::Ref<engine::Label> lblAdRewardAmount;
    engine::Ref<engine::TextureWidget> webImg;
    std::vector<engine::Ref<ItemImage>> set1Image, set2Image, set3Image;
};

/// Lobby button of the event shop. Has a mark while a box there is free.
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
