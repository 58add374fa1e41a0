#pragma once
#include "net/GSApi.h"
#include "net/records/goods/DProd.h"
#include "ui/doors/PanelShopDoor.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Label;
}

namespace pimlo {

class RemainTimer;
struct EUIEvent;

/// What the shops for coins and for gems have in common: a shelf, and how something on it is paid.
class PanelShop : public PanelShopDoor {
protected:
    struct Description;

public:
    void InitPanel() override;
    void Close() override;

protected:
    /// How they differ.
    struct Kind {
        EUIEvent& (*opened)();
        EUIEvent& (*closed)();  // once, however it goes: what lies below waits for it
        void (GSApiImpl::*ask)(GSApiImpl::Success, GSApiImpl::Failure);
        const char* counted;  // as which purchases are counted
        const char *title, *message;
    };
    virtual const Kind& GetKind() const = 0;
    virtual void ShowProducts(const engine::JsonValue& items) = 0;
    virtual void OfferMoney(const DProd& product);  // to somebody who has too little for it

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

/// Coins, for gems.
class PanelShopCoin : public PanelShop {
    struct Description;

public:
    void InitPanel() override;

private:
    const Kind& GetKind() const override;
    void ShowProducts(const engine::JsonValue& items) override;
    void OnClick_Buy(DProdCoin& product) { Buy(product); }
};

class ItemShopCoin : public RowOf<DProdCoin> {
    struct Description;
    void Show(DProdCoin& product) override;
};

/// Gems, for coins. Every few hours some are free for a film.
class PanelShopCube : public PanelShop {
    struct Description;

public:
    void InitPanel() override;

private:
    const Kind& GetKind() const override;
    void ShowProducts(const engine::JsonValue& items) override;
    void OfferMoney(const DProd&) override;
    void OnClick_Buy(DProdCube& product);
    void OnWatched(const engine::JsonValue&);
    void OnRefused();
    void OnCubeShopAdItemEnabled(EUIEvent&) { RequestInfo(); }
};

class ItemShopCube : public RowOf<DProdCube> {
    struct Description;

protected:
    void Awake() override;
    void Update() override;

private:
    void Show(DProdCube& product) override;

    engine::Ref<engine::SceneObject> btnBuy, btnAd, block, adCountRoot;
    engine::Ref<engine::Label> lblAdCount;
    engine::Ref<RemainTimer> remainTimer;
    bool noFilms = false;  // as it was shown last
};

}  // namespace pimlo
