#pragma once
#include "ui/BasePanel.h"

namespace engine {
class Button;
}

namespace pimlo {

/// Asks whether to quit.
class PanelExitApp : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void InitPanel() override;
    virtual void OnClick_Yes();
    void OnClick_No() { Close(); }

private:
    engine::Ref<engine::Button> btnCancel, btnQuit;
};

}  // namespace pimlo
