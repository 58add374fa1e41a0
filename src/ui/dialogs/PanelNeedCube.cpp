/*
 * Closes the cube offer and opens the cube shop when the player chooses to buy, or reports a press
 * of the close button; the black gem panel just initialises itself.
 */
#include "ui/dialogs/PanelNeedCube.h"
#include "engine/template/Describe.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelShopDoor.h"

namespace pimlo {

DESCRIBE(PanelNeedCube) { OPERATIONS(OnClickBuy, OnClickClose); }
DESCRIBE(PanelNeedBlackGem) {}

void PanelNeedCube::OnClickBuy() {
    DestroyWithoutTween();
    if (auto* shop = PopupControl::OpenPopup<PanelShopDoor>(TYPE_POPUP::cubeShop)) shop->onPurchase = onPurchase;
}

void PanelNeedCube::OnClickClose() {
    Close();
    if (onClickClose) onClickClose();
}

void PanelNeedBlackGem::InitPanel() {
    PanelConfirmBase::InitPanel();
    Init();
}

}  // namespace pimlo
