/*
 * Lines up a single phase for a lost stage, so one tap skips from the running act through to the
 * buttons.
 */
#include "results/adventure/ResultActAdvFail.h"
#include "engine/template/Describe.h"
#include "engine/ui/tween/UiTween.h"
#include "results/acts/ResultCoin.h"
#include "results/rewards/ResultRewardAdBase.h"

namespace pimlo {

DESCRIBE(ResultActAdvFail) { FIELDS(tweenResult, tweenCoin, coin, rewardAd, tweenPosListButton); }

void ResultActAdvFail::Init() {
    // Needed here because ShowCharacters() only builds the act that shows them and hides nothing
    // itself.
    HideCharacters();
    if (rewardAd) rewardAd->Disable();
    std::vector<Schedule> list{ShowCharacters()};
    AddFlow(list, {tweenResult});
    AddFlow(list, {tweenCoin});
    AddFlow(list, coin);
    AddFlow(list, rewardAd);
    AddFlow(list, tweenPosListButton);
    AddScheduleList(list);
}

}  // namespace pimlo
