/*
 * Counts the total of a stage up on the screen in three acts and turns the thresholds passed on
 * the way into star events. Init() copies the scores and resets the counters; after that each act
 * is either played or skipped. PlayAct_GameScore() starts a routine that looks at the shown total
 * every frame, and it runs on through the later acts until the bonus act ends or is skipped. Both
 * ways lead to the same total.
 */
#include "results/adventure/ResultScoreAdvClear.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/tween/UiTween.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DGameResult.h"
#include "ui/widgets/NumberPlusActor.h"

namespace pimlo {

using engine::Frames;
DESCRIBE(ResultScoreAdvClear) { FIELDS(tweenBonusScore, bonusScoreActor, tweenHeartScore, heartScoreActor, lblHeartNum); }

void ResultScoreAdvClear::Init() {
    InitActScheduler();
    const FinalGameScore& score = *Game::result->finalScore;
    gameScore = score.gameScore;
    bonusScore = score.bonusScore;
    heartScore = score.heartScore;
    for (const Counter& counter : {totalScore, bonusScoreActor, heartScoreActor}) counter->Init(0);
    for (const Tween& tween : {tweenBonusScore, tweenHeartScore}) tween->StandAtStart();
    lblHeartNum->SetText(engine::Format("x{0}", Game::result->remainHeartNum));
}

std::vector<Schedule> ResultScoreAdvClear::GetScheduleList() {
    using Self = ResultScoreAdvClear;
    // The bonus act has to stay last: it stops the star routine, and its skip writes the total for
    // all three acts.
    return {MakeAct(this, &Self::PlayAct_GameScore, &Self::SkipAct_GameScore),
            MakeAct(this, &Self::PlayAct_HeartScore, &Self::SkipAct_HeartScore),
            MakeAct(this, &Self::PlayAct_BonusScore, &Self::SkipAct_BonusScore)};
}

// ---- playing

void ResultScoreAdvClear::PlayAct_GameScore(Done onEnd) {
    missionList = G::LOBBY_ADV->stage->starMission;
    totalScoreCheckCoroutine = StartRoutine(CheckTotalScoreForStar());
    totalScore->Plus(gameScore, DURATION_GAME_SCORE, missionList, std::move(onEnd));
}

// The row and the total count together once the tween has ended. onEnd hangs on the total, which
// is given the star scores and may pause at them, so it can take longer than the row.
void ResultScoreAdvClear::PlayRow(const Tween& tween, const Counter& counter, int score, Done onEnd) {
    tween->Run([=, this] {
        counter->Plus(score, DURATION_ROW_SCORE, {});
        totalScore->Plus(score, DURATION_ROW_SCORE, missionList, onEnd);
    });
}

void ResultScoreAdvClear::PlayAct_BonusScore(Done onEnd) {
    PlayRow(tweenBonusScore, bonusScoreActor, bonusScore, [this, onEnd] {
        // The routine looks only once a frame and may not have seen the final value yet, so one
        // last check comes before it is stopped.
        CheckTotalScore();
        StopCheckTotalScore();
        onEnd();
    });
}

// ---- skipping

static void SkipRow(engine::UiTween& tween, NumberPlusActor& counter, int score) {
    tween.StandAtEnd();
    counter.Stop();
    counter.SetNumberDirectly(score);
}

void ResultScoreAdvClear::SkipAct_HeartScore(Done onEnd) {
    SkipRow(*tweenHeartScore, *heartScoreActor, heartScore);
    onEnd();
}

void ResultScoreAdvClear::SkipAct_BonusScore(Done onEnd) {
    SkipRow(*tweenBonusScore, *bonusScoreActor, bonusScore);
    StopCheckTotalScore();
    totalScore->Stop();
    // Scores of 5000, 300 and 200 give 5500 at once. Stars jumped over here send no event;
    // ResultStar::SkipAct() lights them.
    totalScore->SetNumberDirectly(gameScore + bonusScore + heartScore);
    onEnd();
}

// ---- stars

engine::Routine ResultScoreAdvClear::CheckTotalScoreForStar() {
    while (true) {
        CheckTotalScore();
        co_await Frames{1};
    }
}

void ResultScoreAdvClear::CheckTotalScore() {
    static constexpr EUIEvent& (*reached[])() = {&EventCreator::GetSuccessStar_1, &EventCreator::GetSuccessStar_2,
                                                 &EventCreator::GetSuccessStar_3};
    const int score = int(totalScore->GetCurNumber());
    // starNum survives between calls, so each star is reported once. With thresholds 1000, 2000
    // and 3000, a first look at 2100 reports stars 1 and 2 and leaves starNum at 2. The loop stops
    // at the first threshold not reached, so it relies on ascending order.
    const std::size_t stars = std::min(missionList.size(), std::size(reached));
    while (starNum < stars && score >= missionList[starNum]) G::DispatchEvent(reached[starNum++]());
    G::DispatchEvent(EventCreator::UpdateAdvClearScore(score));
}

}  // namespace pimlo
