/*
 * Sells random draws of characters and pets. InitPanel requests the products, InitButtons shows an
 * offer for each one received, and a click ends in Buy, which uses a ticket, pays with money or
 * opens a popup for the missing currency. ProcGatcha sends the draw, and OnDrawn opens the result
 * panel. A draw that had to wait for a currency purchase is only flagged, and Show() starts it
 * once the shops are closed. SideOf, OfferOf and ProductOf pick what belongs to a kind, so one
 * flow serves both.
 */
#include "shop/draws/PanelGatcha.h"
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/services/AnalyticService.h"
#include "data/tables/TableCard.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Json.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "net/records/goods/DMoney.h"
#include "net/records/people/DUserMe.h"
#include "shop/draws/PanelResultCardpack.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/dialogs/PanelNeedCoin.h"
#include "ui/dialogs/PanelNeedCube.h"
#include "ui/lobby/TG.h"
#include "ui/money/LabelStyleBuyable.h"

namespace pimlo {

using engine::JsonValue;
using enum PimloEventType;

DESCRIBE(GatchaOffer) { FIELDS(btn, priceTicket, lblTicketCount, moneyPrice, lblMoneyPrice, coin, cube); }
DESCRIBE(PanelGatcha) { FIELDS(widPimlo, widPet, collectionEndMark, btnClose); }

/// What differs between the draws of characters and of pets.
struct PanelGatcha::Side {
    TYPE_REWARD ticket;
    const char* trackId;
    // Sent to the server as gt, to tell it which kind to draw.
    int command;
    TYPE_POPUP result;
    EUIEvent& (*completed)(const JsonValue&);
};

const PanelGatcha::Side& PanelGatcha::SideOf(GatchaType type) {
    // The order matters, as the row is chosen by index: characters first, then pets.
    static constexpr Side sides[] = {
        {TYPE_REWARD::carGatchaTicket, "GATCHA_CAR", 1, TYPE_POPUP::carCardpackResult, &EventCreator::CompleteGatcha_Pimlo},
        {TYPE_REWARD::petGatchaTicket, "GATCHA_PET", 2, TYPE_POPUP::petCardpackResult, &EventCreator::CompleteGatcha_Pet},
    };
    // The comparison gives 0 or 1, so Pet takes the second row and any other value, None included,
    // the first.
    return sides[type == GatchaType::Pet];
}

// An event in this list without its own case in OnEvent falls to the default there and closes the
// panel.
static constexpr PimloEventType EVENTS[] = {
    CLICK_GATCHA_BTN_PIMLO,          CLICK_GATCHA_BTN_PET,         OPEN_SHOP_CUBE, CLOSE_SHOP_CUBE, OPEN_SHOP_COIN, CLOSE_SHOP_COIN,
    CLICK_CLOSE_GATCHA_RESULT_PIMLO, CLICK_CLOSE_GATCHA_RESULT_PET};

// ---- price

void GatchaOffer::Init(const DProdGatcha& product, TYPE_REWARD ticketKind) {
    ticket = ticketKind;
    price = product.price;
    // Any currency other than cubes is shown with the coin.
    coin->SetActive(product.moneyType != TYPE_MONEY::cube);
    cube->SetActive(product.moneyType == TYPE_MONEY::cube);
    // The style component is added on the first call only; a later Init reuses it.
    if (!style) (style = &lblMoneyPrice->Owner().Add<LabelStyleBuyable>())->Init(*lblMoneyPrice);
    style->SetData(product.moneyType, price);
    Owner().SetActive(true);
    SetPrice();
}

// Runs again after each draw, because the last ticket may be gone: with 1 ticket the ticket price
// is shown, with 0 the money price takes its place.
void GatchaOffer::SetPrice() {
    const int tickets = G::ME->GetItemCount(ticket);
    priceTicket->SetActive(tickets > 0);
    moneyPrice->SetActive(tickets <= 0);
    lblTicketCount->SetText(engine::Format("{0:N0}", tickets));
    lblMoneyPrice->SetText(engine::Format("{0:N0}", price));
}

// ---- the panel

void PanelGatcha::InitPanel() {
    autoStartTween = false;
    for (const auto& offer : {widPimlo, widPet}) offer->Owner().SetActive(false);
    collectionEndMark->SetActive(false);
    btnClose->onClick.Set({this, &PanelGatcha::OnClick_Close});
    for (PimloEventType type : EVENTS) G::ED->AddEventListener(type, this, &PanelGatcha::OnEvent);
    BasePanel::InitPanel();
    StartTweenDelay();
    // The request does not wait for the opening tween, so the handlers of the reply put off their
    // work with DoAfterTweenCompleted.
    Ask(this, &GSApiImpl::GetGatchaShopProducts, &PanelGatcha::OnProducts, &PanelGatcha::OnNoProducts);
    DoAfterTweenCompleted([this] {
        TG::OpenFlowTutorial(TG::TUTO_FLOW::guideGatcha, *this);
        TG::OpenFlowTutorial(TG::TUTO_FLOW::guideGatchaPet, *this);
    });
}

void PanelGatcha::OnEvent(EUIEvent& e) {
    switch (e.type) {
        case CLICK_GATCHA_BTN_PIMLO:
            return OnClick_Pimlo();
        case CLICK_GATCHA_BTN_PET:
            return OnClick_Pet();
        case OPEN_SHOP_CUBE:
        case CLOSE_SHOP_CUBE:
            // Only notes the state. Show() reads it, so as not to start a flagged draw while a
            // shop is open.
            openShopCube = e.type == OPEN_SHOP_CUBE;
            return;
        case OPEN_SHOP_COIN:
        case CLOSE_SHOP_COIN:
            openShopCoin = e.type == OPEN_SHOP_COIN;
            return;
        default:
            // Only the two events for a closed result are left here: this panel closes together
            // with the result.
            DestroyWithoutTween();
    }
}

void PanelGatcha::OnNoProducts() {
    DoAfterTweenCompleted([this] { DestroyWithoutTween(); });
}

/// Offers without a product stay hidden.
void PanelGatcha::OnProducts(const JsonValue& reply) {
    const auto& products = reply["items"].Items();
    // The reply is read by position, characters first and pets second. With a single item,
    // petGatcha stays as it was.
    if (products.size() > 0) carGatcha = DProdGatcha(products[0]);
    if (products.size() > 1) petGatcha = DProdGatcha(products[1]);
    DoAfterTweenCompleted([this] { InitButtons(); });
}

void PanelGatcha::InitButtons() {
    for (const GatchaType type : {GatchaType::Pimlo, GatchaType::Pet})
        if (!ProductOf(type).id.empty()) OfferOf(type).Init(ProductOf(type), SideOf(type).ticket);
    widPimlo->btn->onClick.Set({this, &PanelGatcha::OnClick_Pimlo});
    widPet->btn->onClick.Set({this, &PanelGatcha::OnClick_Pet});
    // Both collections have to be complete; all characters with one pet missing do not bring up
    // the mark.
    collectionEndMark->SetActive(G::ME->carCount >= TableCardCar::instance().count() &&
                                 G::ME->petCount >= TableCardPet::instance().count());
}

// ---- drawing

void PanelGatcha::Buy(GatchaType type) {
    // Clicks also arrive as events through OnEvent, which can happen before the products are here.
    if (ProductOf(type).id.empty()) return;
    // Tickets go before money, even if the player could pay.
    if (G::ME->GetItemCount(SideOf(type).ticket) > 0) return ProcGatcha(type);
    G::MONEY->IsBuyable(ProductOf(type)) ? BuyForMoney(type) : OnClick_NotBuyableProduct(type);
}

void PanelGatcha::BuyForMoney(GatchaType type) {
    AnalyticService::impl->TrackBuy(SideOf(type).trackId, 1, "");
    ProcGatcha(type);
}

// Opens the popup for the currency that is missing. For any currency but cubes and coins nothing
// happens.
void PanelGatcha::OnClick_NotBuyableProduct(GatchaType type) {
    // The callbacks below are stored in a popup and may run after this panel has gone, so they
    // test a Ref first.
    const engine::Ref self(this);
    const Action drawLater = [self, type] {
        if (self) self->PurchaseFlagOf(type) = true;
    };
    const DProdGatcha& product = ProductOf(type);
    if (product.moneyType == TYPE_MONEY::cube) {
        if (auto* panel = PopupControl::OpenPopup<PanelNeedCube>(TYPE_POPUP::needCube)) panel->onPurchase = drawLater;
    } else if (product.moneyType == TYPE_MONEY::coin) {
        auto* panel = PopupControl::OpenPopup<PanelNeedCoin>(TYPE_POPUP::needCoin);
        if (!panel) return;
        const engine::Ref needCoin(panel);
        // Evaluated when a callback runs, so it sees the balance after the purchase and not the
        // one of now.
        const auto isBuyable = [self, type] { return self && G::MONEY->IsBuyable(self->ProductOf(type)); };
        panel->Init(product.price);
        // At a price of 500, a balance of 400 leaves the popup open, while 500 closes it. The draw
        // is flagged in both cases, as Show() checks the balance again.
        panel->onPurchase = [=] {
            if (isBuyable() && needCoin) needCoin->Close();
            drawLater();
        };
        // Unlike a purchase of coins, this draws at once and sets no flag.
        panel->onPurchaseByCube = [=] {
            if (isBuyable()) self->BuyForMoney(type);
        };
        panel->onPurchaseNeededCube = [=] {
            if (needCoin) needCoin->OnClickBuy();
        };
    }
}

/// Called when the panel is uncovered. If the player has bought the money for a draw and the shop is closed, the draw starts.
void PanelGatcha::Show() {
    BasePanel::Show();
    // Leaves the flags untouched, so the draw gets its chance at a later Show().
    if (openShopCoin || openShopCube) return;
    // Both flags are cleared before anything is drawn, so each allows one attempt, even if the
    // money falls short. If both are set and the character is affordable, only the character is
    // drawn.
    const bool forPimlo = std::exchange(purchaseMoneyForPimlo, false), forPet = std::exchange(purchaseMoneyForPet, false);
    if (forPimlo && G::MONEY->IsBuyable(carGatcha)) return BuyForMoney(GatchaType::Pimlo);
    if (forPet && G::MONEY->IsBuyable(petGatcha)) BuyForMoney(GatchaType::Pet);
}

void PanelGatcha::ProcGatcha(GatchaType type) {
    // OnDrawn receives only the reply, and learns the kind from here.
    gatchaType = type;
    Ask(this, &GSApiImpl::BuyGatcha, DRequestParam("gt", SideOf(type).command), &PanelGatcha::OnDrawn, &PanelGatcha::Close);
}

void PanelGatcha::OnDrawn(const JsonValue& reply) {
    const Side& side = SideOf(gatchaType);
    AnalyticService::impl->TrackBuyComplete(side.trackId, 1, "");
    OfferOf(gatchaType).SetPrice();
    const JsonValue& result = reply["result"];
    // Without cards the price is still refreshed, but no event is sent and no result panel opens.
    if (result.Items().empty()) return;
    // The event carries the first card only; the result panel gets them all.
    G::DispatchEvent(side.completed(result.Items().front()));
    if (auto* panel = PopupControl::OpenPopup<PanelResultCardpackBase>(side.result)) panel->Init(result);
}

}  // namespace pimlo
