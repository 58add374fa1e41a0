#pragma once
#include <functional>
#include "core/GameTypes.h"
#include "ui/BasePanel.h"

namespace pimlo {

/// Offers to go on after a death, for money or for watching a film.
class PanelGameRollbackBuyConfirm : public BasePanel {
    struct Description;

public:
    /// One of the two is called, once.
    void Init(std::function<void(TYPE_REVIVE)> onRollback, std::function<void()> onCancel);

private:
    std::function<void(TYPE_REVIVE)> onRollback;
    std::function<void()> onCancel;
};

}  // namespace pimlo
