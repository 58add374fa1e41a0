#pragma once
#include "ui/BasePanel.h"

namespace engine {
class Button;
}

namespace pimlo {

/// The credits, which roll five times as fast while the screen is touched.
class PanelCredits : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void InitPanel() override;
    void OnPress_BtnSkip();
    void OnRelease_BtnSkip();

protected:
    void OnDestroy() override;

private:
    engine::Ref<engine::Button> btnClose;
    bool isSkipping = false;
};

}  // namespace pimlo
