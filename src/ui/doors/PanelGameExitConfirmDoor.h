#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// Asks whether to leave the run.
class PanelGameExitConfirmDoor : public BasePanel {
public:
    Action onClickConfirm;  // called when the player confirms
};

}  // namespace pimlo
