/*
 * Closes the race reward, but ignores the request as long as the close button is disabled.
 */
#include "results/popups/PanelRaceClearReward.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(PanelRaceClearReward) {}

void PanelRaceClearReward::Close() {
    if (!IsCloseBtnEnabled()) return;
    StopRewardTweens();
    DestroyWithTween();
}

}  // namespace pimlo
