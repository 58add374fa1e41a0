#include "ui/dialogs/PanelNeedCube.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(PanelNeedCube) { OPERATIONS(OnClickClose); }

void PanelNeedCube::OnClickClose() {
    Close();
    if (onClickClose) onClickClose();
}

}  // namespace pimlo
