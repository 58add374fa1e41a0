/*
 * Shows what a race has changed: league points, global rank and the place in the race. Each widget
 * gets its values through Init(), counts or moves to them in PlayAct(), and jumps to the same
 * final state in SkipAct(). The pauses between steps are routines whose handles are kept where a
 * skip has to cancel them. Both ways report their end through onEnd.
 */
#include "results/races/ResultRank.h"
#include "core/G.h"
#include "core/scenes/BaseScene.h"
#include "data/texts/Localization2.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/tween/UiTween.h"
#include "net/records/people/DUserMe.h"
#include "ui/people/ProfilePictureSetter.h"
#include "ui/widgets/NumberPlusActor.h"

namespace pimlo {

DESCRIBE(ResultRankPoint) { FIELDS(resetPeriod, tweenAddPoint, addPointAct, tweenTotalPoint, totalPointAct); }
DESCRIBE(ResultGlobalRank) { FIELDS(lblName, rankAct, deltaAct, pictureSetter); }
DESCRIBE(ResultMyRank) { FIELDS(lblRank, tween); }

static constexpr float PAUSE = 0.1f;  // seconds between two steps of an act

// Only creates the routine; the caller has to pass it to StartRoutine().
static auto Later(Done action) { return BaseScene::DoAfterDelay(PAUSE, std::move(action)); }

/// Stops the counting and shows this value at once.
static void Settle(NumberPlusActor& number, int value) {
    // Stops first, so that a count still running can't overwrite the value.
    number.Stop();
    number.SetNumberDirectly(value);
}

// ---- the league's points

void ResultRankPoint::Init(int oldPoint, int add) {
    addPoint = add;
    totalPoint = oldPoint + add;
    // With 120 old points and 30 new ones, the counters start at 0 and 120. Count() adds 30 to
    // both, which gives 30 and 150, the values that SkipAct() sets directly.
    addPointAct->Init(0);
    totalPointAct->Init(oldPoint);
    tweenAddPoint->StandAtStart();
    tweenTotalPoint->StandAtStart();
    resetPeriod->SetActive(false);
}

void ResultRankPoint::Init(int total) {
    Init(total, 0);
    // Has to follow the other Init(), which hides this notice.
    resetPeriod->SetActive(true);
}

// Chain of steps: the change moves in, the total follows 0.1 seconds later, and 0.1 seconds after
// the total has arrived both numbers count for half a second.
void ResultRankPoint::PlayAct(Done onEnd) {
    tweenAddPoint->Run();
    tweenTotalDelayCoroutine = StartRoutine(Later([this, onEnd] {
        tweenTotalPoint->Run([this, onEnd] { plusDelayCoroutine = StartRoutine(Later([this, onEnd] { Count(onEnd); })); });
    }));
}

void ResultRankPoint::Count(Done onEnd) {
    constexpr float ACT_DURATION = 0.5f;
    addPointAct->Plus(addPoint, ACT_DURATION, {});
    // Both counts last equally long, so one callback is enough for the end of the act.
    totalPointAct->Plus(addPoint, ACT_DURATION, std::move(onEnd));
}

void ResultRankPoint::SkipAct(Done onEnd) {
    // Either pause may be pending. If it went on, it would start a tween or add the points again
    // after the final values were set.
    StopRoutine(tweenTotalDelayCoroutine);
    StopRoutine(plusDelayCoroutine);
    tweenAddPoint->StandAtEnd();
    tweenTotalPoint->StandAtEnd();
    Settle(*addPointAct, addPoint);
    Settle(*totalPointAct, totalPoint);
    StartRoutine(Later(std::move(onEnd)));
}

// ---- global ranking

void ResultGlobalRank::Init(int before, int now) {
    oldRank = before;
    newRank = now;
    // The ranks are stored before this test, because IsRankChanged() reads them. Without a rise
    // the widgets stay untouched, and both acts end at once.
    if (!IsRankChanged()) return;
    lblName->SetText(G::ME->name);
    pictureSetter->Set(*G::ME);
    rankAct->Init(oldRank);
    // From rank 50 to 42 the difference starts at 8. PlayAct() adds -8 to both numbers, so the
    // rank ends at 42 and the difference at 0, where it is hidden.
    deltaAct->Init(oldRank - newRank);
}

void ResultGlobalRank::PlayAct(Done onEnd) {
    if (!IsRankChanged()) return onEnd();
    constexpr float duration = 0.3f;
    rankAct->Plus(newRank - oldRank, duration, {});
    deltaAct->Plus(newRank - oldRank, duration, [this, onEnd] {
        deltaAct->Owner().SetActive(false);
        coroutineDelay = StartRoutine(Later(onEnd));
    });
}

void ResultGlobalRank::SkipAct(Done onEnd) {
    if (!IsRankChanged()) return onEnd();
    // Otherwise the callback of PlayAct() could still arrive after the pause, in addition to this
    // one.
    StopRoutine(coroutineDelay);
    Settle(*rankAct, newRank);
    deltaAct->Stop();
    deltaAct->Owner().SetActive(false);
    onEnd();
}

// ---- place in the race

void ResultMyRank::Init(int rank) {
    static constexpr const char* places[]{"@AD_0322", "@AD_0323", "@AD_0324", "@AD_0325", "@AD_0326"};
    // Rank 1 uses index 0 and rank 5 index 4. Another rank gives an empty text instead of reading
    // outside the array.
    lblRank->SetText(rank >= 1 && rank <= 5 ? Localization2::Get(places[rank - 1]) : "");
    Init();
}

void ResultMyRank::Init() { tween->StandAtStart(); }
void ResultMyRank::PlayAct(Done onEnd) { tween->Run(std::move(onEnd)); }

void ResultMyRank::SkipAct(Done onEnd) {
    tween->StandAtEnd();
    onEnd();
}

}  // namespace pimlo
