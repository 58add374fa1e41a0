#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// Asks before a game is left behind.
class PanelGameExitConfirmDoor : public BasePanel {
public:
    Action onClickConfirm;  // the player means it
};

}  // namespace pimlo
