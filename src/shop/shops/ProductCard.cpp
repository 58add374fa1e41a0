/*
 * Fills the parts of a product card from one record: texts, price, picture and marks. ShowPrice
 * stands apart from the card so that other code can show a price in the same way. RefundInfo is
 * independent of both and opens a web page on a click.
 */
#include "shop/shops/ProductCard.h"
#include "core/G.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "net/GSStatus.h"
#include "net/records/goods/DProd.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelWebViewDoor.h"
#include "ui/money/LabelStyleBuyable.h"

namespace pimlo {

DESCRIBE(ProductCard) { FIELDS(lblName, lblDesc, lblCount, lblPrice, sprPrice, sprIcon, widSale, widPupular, widBest); }
DESCRIBE(RefundInfo) { OPERATIONS(OnClick); }

void ShowPrice(engine::Label& label, engine::Sprite& money, TYPE_MONEY type, int price) {
    label.SetText(engine::Format("{0:N0}", price));
    // Types other than cube and bube, ad among them, get the coin icon.
    money.SetSprite(type == TYPE_MONEY::cube ? "Icon_Gem" : type == TYPE_MONEY::bube ? "Icon_BlackGem" : "Icon_Coin");
    auto* style = label.Owner().Get<LabelStyleBuyable>();
    // The style is added on the first call and found again on later ones, so repeated calls don't
    // pile up components on the label.
    if (!style) (style = &label.Owner().Add<LabelStyleBuyable>())->Init(label);
    style->SetData(type, price);
}

void ProductCard::Show(const DProdShown& product, int picture) {
    lblName->SetText(product.name);
    lblDesc->SetText(product.desc);
    lblCount->SetText(engine::Format("{0:N0}", product.amount));
    ShowPrice(*lblPrice, *sprPrice, product.moneyType, product.price);
    // An index outside the list, such as -1, switches all pictures off.
    for (std::size_t i = 0; i < sprIcon.size(); ++i) sprIcon[i]->SetActive(int(i) == picture);
    // These marks follow the icon's number in the record and not the picture argument, which some
    // callers shift.
    widPupular->SetActive(product.icon == "4");
    widBest->SetActive(product.icon == "6");
    widSale->SetActive(!product.desc.empty());
}

void RefundInfo::Awake() { Owner().SetActive(G::IsKorea()); }

void RefundInfo::OnClick() {
    if (auto* page = PopupControl::OpenPopup<PanelWebViewDoor>(TYPE_POPUP::webview))
        page->Init(GSStatusImpl::GetExternalUrl(GSStatusImpl::ExternalUrlType::Refund), false);
}

}  // namespace pimlo
