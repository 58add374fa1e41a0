/*
 * Puts together the result sequences for duels and league races, won or lost. Each Init() turns
 * widgets and tweens into Schedule objects and hands them over in the order in which they are to
 * appear. The victories share AddPhases(), which appends the league points and a picture to their
 * opening acts and then adds the later screens. The widgets need their own data before Init() of
 * the sequence, as AddPhases() already asks the global ranking whether the rank has risen.
 */
#include "results/races/ResultActRace.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/tween/UiTween.h"
#include "results/acts/ResultCoin.h"
#include "results/races/RaceRank.h"
#include "results/races/ResultRank.h"
#include "results/rewards/ResultRewardAdBase.h"
#include "results/rewards/ResultRewardBase.h"
#include "results/rewards/ResultRewardLucky.h"

namespace pimlo {

DESCRIBE(ResultActRaceClear) { FIELDS(tweenCoin, coin, rankPoint, phaseList, resultGlobalRank, resultReward, tweenListButton); }
DESCRIBE(ResultActRace2Clear) { FIELDS(tweenListCharacter, tweenListProfile, result); }
DESCRIBE(ResultActRace5Clear) { FIELDS(tweenPosListCharacter, shadowList, myRank, rank); }
DESCRIBE(ResultActRace2Fail) { FIELDS(tweenListProfile, result, tweenCoin, coin, rankPoint, rewardLucky, tweenListButton); }
DESCRIBE(ResultActRace5Fail) { FIELDS(myRank, tweenPosCoin, coin, rankPoint, rank, rewardAd, tweenPosListButton); }

using Tween = engine::Ref<engine::UiTween>;

// ---- common part of the victories

void ResultActRaceClear::AddPhases(std::vector<Schedule> first) {
    first.insert(first.end(), {ActOf(rankPoint), TakePicture()});
    AddScheduleList(first);
    // phaseList needs three entries: race result, global ranking, rewards.
    const Schedule hideFirst = TakeAway(phaseList[0]), showRank = MoveIn({phaseList[1]}), showReward = MoveIn({phaseList[2]});
    const Schedule buttons = MoveIn(tweenListButton);
    // Without a rise in rank the second screen is left out, and the rewards directly replace the
    // first one. With a rise, the ranking screen has to be sent back before the rewards come.
    if (resultGlobalRank->IsRankChanged()) {
        AddScheduleList({hideFirst, showRank, ActOf(resultGlobalRank)});
        AddScheduleList({SendBack(phaseList[1]), showReward, ActOf(resultReward), buttons});
    } else {
        AddScheduleList({hideFirst, showReward, ActOf(resultReward), buttons});
    }
}

// ---- the four sequences

void ResultActRace2Clear::Init() {
    AddPhases({MoveIn(tweenListCharacter), MoveIn(tweenListProfile), ActOf(result), MoveIn({tweenCoin}), ActOf(coin)});
}

void ResultActRace5Clear::Init() {
    // Index 0 is the third place and index 2 the winner, so the winner lands last.
    AddPhases({ShowCharacter(0), ShowCharacter(1), ShowCharacter(2), ActOf(myRank), MoveIn({tweenCoin}), ActOf(coin), ActOf(rank)});
}

/// Act in which a character lands on the podium. Its shadow appears when it has landed.
Schedule ResultActRace5Clear::ShowCharacter(std::size_t place) {
    const Tween tween = tweenPosListCharacter[place];
    const engine::Ref<engine::SceneObject> shadow = shadowList[place];
    // These three lines run at once, while the sequence is being built, so the character is hidden
    // long before its act. The two functions below run later and hold their own references to
    // tween and shadow.
    tween->StandAtStart();
    tween->Owner().SetActive(false);
    shadow->SetActive(false);
    // Plays the act: the next one starts only when the tween has ended and the shadow is visible.
    return {[tween, shadow](Done next) {
                tween->Owner().SetActive(true);
                tween->Run([shadow, next] {
                    shadow->SetActive(true);
                    next();
                });
            },
            [tween, shadow](Done next) {
                // Skips the act. It sets everything that playing would have set, so the result is
                // the same whether the character was still hidden or already on its way.
                tween->Owner().SetActive(true);
                tween->StandAtEnd();
                shadow->SetActive(true);
                next();
            }};
}

void ResultActRace2Fail::Init() {
    AddScheduleList({ShowCharacters(), MoveIn(tweenListProfile), ActOf(result), MoveIn({tweenCoin}), ActOf(coin), ActOf(rankPoint),
                     ActOf(rewardLucky), MoveIn(tweenListButton)});
}

void ResultActRace5Fail::Init() {
    // Hides the offer until its own act, near the end, which shows it again if there is something
    // to offer.
    rewardAd->Disable();
    AddScheduleList({ShowCharacters(), ActOf(myRank), MoveIn({tweenPosCoin}), ActOf(coin), ActOf(rank), ActOf(rankPoint), ActOf(rewardAd),
                     MoveIn(tweenPosListButton)});
}

}  // namespace pimlo
