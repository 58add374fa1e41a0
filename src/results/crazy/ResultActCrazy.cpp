/*
 * Builds the order in which the parts of a crazy-mode result appear, as lists of acts for the base
 * class. A cleared stage uses two lists, one for each phase, and a lost stage a single one. The
 * order in the braces is the order of the sequence.
 */
#include "results/crazy/ResultActCrazy.h"
#include "engine/template/Describe.h"
#include "engine/ui/tween/UiTween.h"
#include "results/acts/ResultCoin.h"
#include "results/rewards/ResultRewardBase.h"
#include "results/rewards/ResultRewardLucky.h"
#include "ui/progress/ProgressState_Crazy.h"

namespace pimlo {

DESCRIBE(ResultActCrazyClear) {
    FIELDS(tweenResult, tweenCoin, coin, process, tweenPhase_1, tweenPhase_2, reward, buttonTweenList, characterTweenList);
}
DESCRIBE(ResultActCrazyFail) { FIELDS(tweenResult, tweenCoin, coin, process, rewardLucky, tweenPosListButton); }

using Progress = ProgressState_Crazy;

void ResultActCrazyClear::Init() {
    AddScheduleList({MoveIn(characterTweenList), MoveIn({tweenResult}),
                     MakeAct(process.Get(), &Progress::PlayAct_Clear, &Progress::SkipAct_Clear), MoveIn({tweenCoin}), ActOf(coin)});
    // The second list begins by taking the first group away, which makes room for the reward. The
    // buttons come last.
    AddScheduleList({TakeAway(tweenPhase_1), MoveIn({tweenPhase_2}), ActOf(reward), MoveIn(buttonTweenList)});
}

void ResultActCrazyFail::Init() {
    AddScheduleList({ShowCharacters(), MoveIn({tweenResult}), MoveIn({tweenCoin}), ActOf(coin),
                     MakeAct(process.Get(), &Progress::PlayAct_Fail, &Progress::SkipAct_Fail), ActOf(rewardLucky),
                     MoveIn(tweenPosListButton)});
}

}  // namespace pimlo
