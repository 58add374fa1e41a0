#include "ui/dialogs/PanelCredits.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"

namespace pimlo {

DESCRIBE(PanelCredits) {
    FIELDS(btnClose);
    OPERATIONS(OnPress_BtnSkip, OnRelease_BtnSkip);
}

void PanelCredits::InitPanel() {
    btnClose->onClick.Set({this, &BasePanel::Close});
    BasePanel::InitPanel();
}

void PanelCredits::OnPress_BtnSkip() {
    isSkipping = true;
    engine::world.timeScale = 5;
}

void PanelCredits::OnRelease_BtnSkip() {
    isSkipping = false;
    engine::world.timeScale = 1;
}

/// Resets the time scale if the panel was closed during a touch.
void PanelCredits::OnDestroy() {
    if (isSkipping) OnRelease_BtnSkip();
}

}  // namespace pimlo
