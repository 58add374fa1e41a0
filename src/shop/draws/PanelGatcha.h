/*
 * Declares the draw panel and the widget for one of its offers. The panel keeps an offer, a
 * product and a purchase flag for each kind, and small selectors choose among them by GatchaType.
 * An offer only displays its price, while the panel sets the click handler of its button. All ways
 * to draw start in Buy, and the flags carry a pending draw through popups and shops.
 */
#pragma once
#include "net/records/goods/DProd.h"
#include "ui/doors/PanelGatchaDoor.h"

namespace engine {
class Button;
class JsonValue;
class Label;
}  // namespace engine

namespace pimlo {

class LabelStyleBuyable;
struct EUIEvent;

/// One kind of card that can be drawn. Costs a ticket if the player has one, else money.
class GatchaOffer : public engine::Component {
    struct Description;

public:
    void Init(const DProdGatcha& product, TYPE_REWARD ticket);
    // Needs an earlier Init, which sets the ticket kind and the price. The ticket count is read
    // anew on each call.
    void SetPrice();

    engine::Ref<engine::Button> btn;

private:
    engine::Ref<engine::SceneObject> priceTicket, moneyPrice, coin, cube;
    engine::Ref<engine::Label> lblTicketCount, lblMoneyPrice;
    // Null until the first Init, which adds it to the object of the price label.
    engine::Ref<LabelStyleBuyable> style;
    TYPE_REWARD ticket = TYPE_REWARD::none;
    int price = 0;
};

/// The draw machine for random characters and pets.
class PanelGatcha : public PanelGatchaDoor {
    struct Description;

public:
    enum class GatchaType { None = -1, Pimlo, Pet };

    void Init(Action onSelect) override { onSelectGatchaResult = std::move(onSelect); }
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }
    void Show() override;
    void ShowSample() override {}
    void OnClick_Pimlo() { Buy(GatchaType::Pimlo); }
    void OnClick_Pet() { Buy(GatchaType::Pet); }
    void OnClick_Close() { Close(); }

private:
    struct Side;
    static const Side& SideOf(GatchaType type);
    // Tests for Pet alone, so None would give the character's side; the two selectors below do the
    // same.
    GatchaOffer& OfferOf(GatchaType type) { return type == GatchaType::Pet ? *widPet : *widPimlo; }
    const DProdGatcha& ProductOf(GatchaType type) const { return type == GatchaType::Pet ? petGatcha : carGatcha; }
    bool& PurchaseFlagOf(GatchaType type) { return type == GatchaType::Pet ? purchaseMoneyForPet : purchaseMoneyForPimlo; }

    void OnProducts(const engine::JsonValue& reply);
    void OnNoProducts();
    void InitButtons();
    void Buy(GatchaType type);
    void BuyForMoney(GatchaType type);
    void OnClick_NotBuyableProduct(GatchaType type);
    void ProcGatcha(GatchaType type);
    void OnDrawn(const engine::JsonValue& reply);
    void OnEvent(EUIEvent& e);

    engine::Ref<GatchaOffer> widPimlo, widPet;
    engine::Ref<engine::SceneObject> collectionEndMark;
    engine::Ref<engine::Button> btnClose;
    DProdGatcha carGatcha, petGatcha;
    Action onSelectGatchaResult;
    GatchaType gatchaType = GatchaType::None;                         // of the last draw
    bool purchaseMoneyForPimlo = false, purchaseMoneyForPet = false;  // money was bought for it: Show() starts the draw
    // Follow the opening and closing events of the shops. While either is true, Show() starts no
    // draw.
    bool openShopCube = false, openShopCoin = false;
};

}  // namespace pimlo
