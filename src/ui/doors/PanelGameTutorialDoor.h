#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// Interface of the lobby's tutorial panels.
class PanelGameTutorialDoor : public BasePanel {
public:
    virtual void SetEndCallback(Action onEnd) = 0;  // called once, when the lobby may continue
};

}  // namespace pimlo
