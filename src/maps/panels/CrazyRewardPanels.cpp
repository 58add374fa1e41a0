/*
 * Supplies two reward panels with their data, one from the lobby's reward and one from the
 * completed chapter. Both fall back to a fixed cube reward if there is none.
 */
#include "maps/panels/CrazyRewardPanels.h"
#include "core/G.h"
#include "engine/template/Describe.h"
#include "maps/panels/ChestShow.h"
#include "net/records/runs/DCrazyLobby.h"

namespace pimlo {

DESCRIBE(PanelCrazyRewardPreview) {}
DESCRIBE(PanelCrazyRewardView) { FIELDS(show); }

DReward PanelCrazyRewardPreview::GetRewardInfo() {
    return G::LOBBY_CRA && G::LOBBY_CRA->reward ? *G::LOBBY_CRA->reward : DReward(TYPE_REWARD::cube, 0, 10);
}

DReward PanelCrazyRewardView::GetRewardInfo() {
    return DCrazyLobby::completeInfo ? DCrazyLobby::completeInfo->reward : DReward(TYPE_REWARD::cube, 0, 10);
}

void PanelCrazyRewardView::InitPanel() {
    PanelRewardViewBase::InitPanel();
    show->Play();
}

void PanelCrazyRewardView::Close() {
    // Doesn't destroy the panel; without a callback nothing happens.
    if (onClickClose) onClickClose();
}

}  // namespace pimlo
