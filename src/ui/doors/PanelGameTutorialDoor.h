#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// The lobby's lessons, as those see them who only open one.
class PanelGameTutorialDoor : public BasePanel {
public:
    virtual void SetEndCallback(Action onEnd) = 0;  // once, when the lobby may go on
};

}  // namespace pimlo
