/*
 * Plays the sequence of a result panel in phases, each a list of acts. Play() runs the current
 * phase, and EndPhase() moves to the next and waits for a click, which OnClick_Skip() turns into
 * either a skip or the next Play(). After the last phase, onEndAllAct tells the panel that it may
 * be left. The lower half builds the acts, each as a pair of functions for playing and for
 * skipping, and both must call `next` or the sequence stops there.
 */
#include "results/acts/ResultActBase.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/scenes/BaseScene.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/tween/UiTween.h"

namespace pimlo {

DESCRIBE(ResultActBase) { FIELDS(btnSkip, hint); }

void ResultActBase::Awake() {
    btnSkip->Owner().SetActive(true);
    btnSkip->onClick.Set({this, &ResultActBase::OnClick_Skip});
    ShowHint();
}

void ResultActBase::OnDestroy() {
    // The callbacks of the phases capture `this`, so they must not be left waiting when the object
    // goes away.
    for (ScheduleControl& phase : scheduleControlList) phase.Abandon();
}

// ---- phases

void ResultActBase::Play(Done onEnd) {
    if (IsAllActEnd()) return onEnd();
    // A call during a running phase is ignored, and its onEnd is not called.
    if (isActing) return;
    hasBegun = isActing = true;
    ShowHint();
    scheduleControlList[std::size_t(curScheduleListIndex)].Play([this, onEnd] { EndPhase(onEnd); });
}

void ResultActBase::Skip(Done onEnd) {
    if (!IsSkipable()) return onEnd();
    isSkipping = true;
    scheduleControlList[std::size_t(curScheduleListIndex)].Skip([this, onEnd] { EndPhase(onEnd); });
}

void ResultActBase::EndPhase(const Done& onEnd) {
    ++curScheduleListIndex;
    // Both flags are cleared before the callbacks run, so that a callback can start the next phase
    // with Play().
    isActing = isSkipping = false;
    ShowHint();
    if (IsAllActEnd()) {
        btnSkip->Owner().SetActive(false);
        onEndAllAct();
    }
    onEnd();
}

void ResultActBase::PlayNextScheduleList() {
    ++curScheduleListIndex;
    // Goes through the phases without waiting for a click: each one calls this function again when
    // it ends. The index moves first, so a call starts with the phase after the current one.
    if (!IsAllActEnd()) return scheduleControlList[std::size_t(curScheduleListIndex)].Play([this] { PlayNextScheduleList(); });
    curScheduleListIndex = 0;
    onEndPlay();
}

/// Does nothing until the panel has started the sequence.
void ResultActBase::OnClick_Skip() {
    if (hasBegun) isActing ? Skip() : Play();
}

void ResultActBase::ShowHint() {
    // The hint is visible only between two phases, when a click is needed to go on.
    if (hint) hint->SetActive(hasBegun && !isActing && !IsAllActEnd());
}

// ---- acts

void ResultActBase::AddScheduleList(const std::vector<Schedule>& list) {
    // An empty phase would cost the player a click with nothing to see.
    if (list.empty()) return;
    ScheduleControl phase;
    phase.AddSchedule(list);
    scheduleControlList.push_back(std::move(phase));
}

void ResultActBase::AddFlow(std::vector<Schedule>& list, Tweens tweens) {
    // MoveIn() uses each tween without a check, so missing ones are removed here.
    std::erase_if(tweens, [](const auto& tween) { return !tween; });
    if (!tweens.empty()) list.push_back(MoveIn(std::move(tweens)));
}

/// Hides the objects until the act begins: in a high window, the places where they wait are on the screen.
Schedule ResultActBase::MoveIn(Tweens tweens) {
    std::erase_if(tweens, [](const auto& tween) { return !tween->Owner().IsSelfActive(); });  // such as buttons that the panel has hidden
    for (const auto& tween : tweens) {
        tween->StandAtStart();
        tween->Owner().SetActive(false);
    }
    return {[tweens](Done next) {
                for (const auto& tween : tweens) {
                    if (!tween) continue;
                    tween->Owner().SetActive(true);
                    // The first tween that is really active gets `next`, and the others get an
                    // empty callback, so the act is complete when that one ends, even if others
                    // run longer. The order of the tweens therefore matters. An object below a
                    // hidden parent is passed over.
                    const bool isFirst = next && tween->Owner().IsActive();
                    tween->Run(isFirst ? std::exchange(next, {}) : Done());
                }
                // No tween has taken the callback, for example because the list is empty, so the
                // act completes at once.
                if (next) next();
            },
            [tweens](Done next) {
                for (const auto& tween : tweens) {
                    if (!tween) continue;
                    tween->Owner().SetActive(true);
                    tween->StandAtEnd();
                }
                next();
            }};
}

using Tween = engine::Ref<engine::UiTween>;

// Hides the object before the next act starts, so the two are never on screen together.
static Done ThenHide(const Tween& tween, Done next) {
    return [tween, next = std::move(next)] {
        tween->Owner().SetActive(false);
        next();
    };
}

Schedule ResultActBase::TakeAway(const Tween& tween) {
    tween->StandAtStart();
    return {[tween](Done next) { tween->Run(ThenHide(tween, std::move(next))); },
            [tween](Done next) {
                tween->StandAtEnd();
                ThenHide(tween, std::move(next))();
            }};
}

Schedule ResultActBase::SendBack(const Tween& tween) {
    // Plays the tween backwards, so its final state is the start position, which is also where a
    // skip puts it.
    return {[tween](Done next) { tween->Play(false, ThenHide(tween, std::move(next))); },
            [tween](Done next) {
                tween->StandAtStart();
                ThenHide(tween, std::move(next))();
            }};
}

/// After a skip, stars may still be popping up and cards sliding in, so they are put in place first.
Schedule ResultActBase::TakePicture() {
    const auto take = [](Done next) {
        G::DispatchEvent(EventCreator::TakeShareImage());
        next();
    };
    const auto takeAtOnce = [this, take](Done next) {
        for (engine::UiTween* tween : Owner().GetAllBelow<engine::UiTween>())
            if (tween->IsEnabled()) tween->StandAtEnd();
        take(std::move(next));
    };
    return {take, takeAtOnce};
}

void ResultActBase::DoAfterDelay(float delay, std::function<void()> action) {
    StartRoutine(BaseScene::DoAfterDelay(delay, std::move(action)));
}

}  // namespace pimlo
