/*
 * Starts the chest act after the base panel's setup, and passes a close on to onClickClose only
 * while the close button is enabled.
 */
#include "maps/panels/PanelAdvClearReward.h"
#include "engine/template/Describe.h"
#include "maps/panels/ChestShow.h"

namespace pimlo {

DESCRIBE(PanelAdvClearReward) { FIELDS(show); }

void PanelAdvClearReward::InitPanel() {
    PanelRewardConfirmBase::InitPanel();
    show->Play();
}

void PanelAdvClearReward::Close() {
    if (onClickClose && IsCloseBtnEnabled()) onClickClose();
}

}  // namespace pimlo
