#include "ingame_ui/revive/PanelGameRollbackBuyConfirm.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(PanelGameRollbackBuyConfirm) {}

void PanelGameRollbackBuyConfirm::Init(std::function<void(TYPE_REVIVE)> rollback, std::function<void()> cancel) {
    onRollback = std::move(rollback);
    onCancel = std::move(cancel);
}

}  // namespace pimlo
