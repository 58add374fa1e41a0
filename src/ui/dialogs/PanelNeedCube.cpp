#include "ui/dialogs/PanelNeedCube.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelShopDoor.h"

namespace pimlo {

DESCRIBE(PanelNeedCube) {
    FIELDS(btnBuy);
    OPERATIONS(OnClickBuy, OnClickClose);
}
DESCRIBE(PanelNeedBlackGem) {}

void PanelNeedCube::InitPanel() {
    btnBuy->Owner().SetActive(PopupControl::Has(TYPE_POPUP::cubeShop));
    BasePanel::InitPanel();
}

void PanelNeedCube::OnClickBuy() {
    DestroyWithoutTween();
    if (auto* shop = PopupControl::OpenPopup<PanelShopDoor>(TYPE_POPUP::cubeShop)) shop->onPurchase = onPurchase;
}

void PanelNeedCube::Close() {
    DestroyWithTween();
    if (onClickClose) onClickClose();
}

void PanelNeedBlackGem::InitPanel() {
    PanelConfirmBase::InitPanel();
    Init();
}

}  // namespace pimlo
