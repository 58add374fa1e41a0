#pragma once
#include "net/GSApi.h"
#include "net/records/goods/DProd.h"
#include "ui/doors/PanelShopDoor.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Label;
}

namespace pimlo {

class PanelBuyConfirm;
class RemainTimer;
struct EUIEvent;

/// What the shops for coins and for gems share: loading the products, and buying them.
class PanelShop : public PanelShopDoor {
protected:
    struct Description;

public:
    void InitPanel() override;
    void Close() override;

protected:
    /// What differs between the shops.
    struct Kind {
        EUIEvent& (*opened)();
        EUIEvent& (*closed)();  // dispatched once, however the shop closes; panels below the shop wait for it
        void (GSApiImpl::*ask)(GSApiImpl::Success, GSApiImpl::Failure);  // requests the products
        const char* counted;                                             // prefix of the product's name for analytics
    };
    virtual const Kind& GetKind() const = 0;
    virtual void ShowProducts(const engine::JsonValue& items) = 0;
    virtual void OfferMoney(const DProd& product);  // called if the player cannot afford it
    virtual void InitConfirm(PanelBuyConfirm& panel, const DProd& product, Action buy) = 0;

    void RequestInfo();
    void Buy(const DProd& product);
    void Thank();
    void OnDestroy() override { TellClosed(); }

    engine::Ref<ScrollViewBase> shelf;

private:
    void ProcBuy();
    void ProcBuy_Complete(const engine::JsonValue&);
    void ProcInit_Complete(const engine::JsonValue& reply);
    void TellClosed();

    std::string buying;  // the product's id
    bool isOpen = false;
};

/// Sells coins for gems.
class PanelShopCoin : public PanelShop {
    struct Description;

public:
    void InitPanel() override;

private:
    const Kind& GetKind() const override;
    void ShowProducts(const engine::JsonValue& items) override;
    void InitConfirm(PanelBuyConfirm& panel, const DProd& product, Action buy) override;
    void OnClick_Buy(DProdCoin& product) { Buy(product); }
};

class ItemShopCoin : public RowOf<DProdCoin> {
    struct Description;
    void Show(DProdCoin& product) override;
};

/// Sells gems for coins. Every few hours some can be had for a video ad.
class PanelShopCube : public PanelShop {
    struct Description;

public:
    void InitPanel() override;

private:
    const Kind& GetKind() const override;
    void ShowProducts(const engine::JsonValue& items) override;
    void OfferMoney(const DProd&) override;
    void InitConfirm(PanelBuyConfirm& panel, const DProd& product, Action buy) override;
    void OnClick_Buy(DProdCube& product);
    void OnWatched(const engine::JsonValue&);
    void OnRefused();
    void OnCubeShopAdItemEnabled(EUIEvent&) { RequestInfo(); }
};

class ItemShopCube : public RowOf<DProdCube> {
    struct Description;

protected:
    void Awake() override;

private:
    void Show(DProdCube& product) override;

    engine::Ref<engine::SceneObject> btnBuy, btnAd, block, adCountRoot;
    engine::Ref<engine::Label> lblPrice, lblAdCount;
    engine::Ref<RemainTimer> remainTimer;
};

}  // namespace pimlo
