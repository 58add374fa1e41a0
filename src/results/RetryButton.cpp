/*
 * Starts another game, if needed after a confirmation. Retry() calls the two callbacks of the
 * panel around clearing the lobby's flags, and they are empty by default, so a panel may set just
 * one.
 */
#include "results/RetryButton.h"
#include "core/G.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelGameExitConfirmDoor.h"

namespace pimlo {

DESCRIBE(RetryButton) { FIELDS(btnRetry, openWarningPopup); }

void RetryButton::Awake() { btnRetry->onClick.Set({this, &RetryButton::OnClick_Retry}); }

void RetryButton::OnClick_Retry() {
    if (!openWarningPopup) return Retry();
    auto* panel = PopupControl::OpenPopup<PanelGameExitConfirmDoor>(TYPE_POPUP::gameExitConfirm);
    if (panel)
        panel->onClickConfirm = [self = engine::Ref(this)] {
            if (self) self->Retry();
        };
}

void RetryButton::Retry() {
    onBeforeRetry();
    // Cleared before onClick(), which may already change into the lobby.
    G::showStageUnlock = G::showStageChange = false;
    onClick();
}

}  // namespace pimlo
