#pragma once
#include "shop/shops/EventShopParts.h"
#include "ui/BasePanel.h"
#include "ui/lists/ScrollViewBase.h"

namespace pimlo {

class RemainTimer;
struct EUIEvent;

/// The event shop: boxes that are free from time to time, and the packages of the week.
class PanelEventShop : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }

private:
    void RequestShopInfo();
    void RequestNewShopInfo();  // if a request is running, waits for its reply first
    void OnShopInfo(const engine::JsonValue& reply);
    void OnNews(EUIEvent&) { RequestNewShopInfo(); }

    void OnClick_Buy(DEventProduct& product);
    void BuyBox();
    void BuyPackage();
    void OnBought(const engine::JsonValue&);
    void OnWatched(const engine::JsonValue&);
    void OnSuccess_RequestPurchase();
    void OnError_RequestPurchase();

    engine::Ref<ScrollViewBase> eventShopList;
    engine::Ref<RemainTimer> remainTimer;  // until the next week's packages
    DEventProduct buying;
    bool isRequesting = false;
    int waitingRequests = 0;
};

class ItemEventShopList : public RowOf<DEventProduct> {
    struct Description;

protected:
    void Awake() override;

private:
    void Show(DEventProduct& product) override;

    engine::Ref<engine::Label> lbName;
    engine::Ref<engine::SceneObject> remainTimeObj, btnBuy, block, overlapMark;
    engine::Ref<EventShopProductImage> productImage;
    engine::Ref<EventShopPurchaseWay> purchaseWay;
    engine::Ref<RemainTimer> remainTimer;
};

}  // namespace pimlo
