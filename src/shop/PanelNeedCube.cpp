/*
 * Closes the panel on a click, then calls onClickClose if one is set.
 */
#include "shop/PanelNeedCube.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(PanelNeedCube) { Operation("OnClickClose", &PanelNeedCube::OnClickClose); }

void PanelNeedCube::OnClickClose() {
    Close();
    if (onClickClose) onClickClose();
}

}  // namespace pimlo
