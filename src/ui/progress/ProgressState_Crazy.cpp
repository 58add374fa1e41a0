/*
 * Draws a row of stage icons, each showing one of several state objects, from the index of the
 * next stage to clear. Init() sets that index and the still picture. Play() then animates the
 * outcome of a run step by step in a routine, while Skip() stops that routine and jumps to the
 * same final states.
 */
#include "ui/progress/ProgressState_Crazy.h"
#include "core/G.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/tween/Tweens.h"
#include "net/records/runs/DCrazyLobby.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(ProgressStep_Crazy) { FIELDS(stateList, tweenPosList, tweenScaleList); }
DESCRIBE(ProgressState_Crazy) { FIELDS(tweenShow, stepList); }

// ---- one stage

void ProgressStep_Crazy::ClearState() {
    for (const auto& look : stateList) look->SetActive(false);
}

void ProgressStep_Crazy::SetState(State state) { SetState(state, false, 0, {}); }

void ProgressStep_Crazy::SetState(State state, bool act, float duration, Action onEnd) {
    ClearState();
    const auto index = std::size_t(state);
    // State::None is -1, which becomes a huge unsigned index, so the icon just stays empty.
    if (index >= stateList.size()) return;
    stateList[index]->SetActive(true);
    engine::UiTween &move = *tweenPosList[index], &scale = *tweenScaleList[index];
    if (!act) {
        move.StandAtEnd();
        return scale.StandAtEnd();
    }
    move.duration = scale.duration = duration;
    move.Run();
    // Both tweens last equally long, so the callback hangs on only one of them.
    scale.Run(std::move(onEnd));
}

// ---- the row

void ProgressState_Crazy::Init(int next) {
    stageToClear = next;
    for (int i = 0; i < int(stepList.size()); i++) stepList[std::size_t(i)]->Owner().SetActive(i < G::LOBBY_CRA->stageLimit);
    SetState();
    if (tweenShow) tweenShow->StandAtStart();
}

void ProgressState_Crazy::Init(int next, int failStage) {
    // Must come first, because it redraws every icon and would wipe out the Fail mark.
    Init(next);
    SetIcon(failStage, State::Fail);
}

ProgressState_Crazy::State ProgressState_Crazy::GetState(int index) const {
    // With stageToClear 2, icons 0 and 1 are Clear, 2 is Play and the later ones are Lock.
    return index < stageToClear ? State::Clear : index == stageToClear ? State::Play : State::Lock;
}

void ProgressState_Crazy::SetState() {
    for (int i = 0; i < int(stepList.size()); i++) SetIcon(i, GetState(i));
}

/// Ignores invalid indices: in a completed chapter, `stageToClear` lies behind the last stage.
void ProgressState_Crazy::SetIcon(int index, State state) {
    if (index >= 0 && index < int(stepList.size())) stepList[std::size_t(index)]->SetState(state);
}

// ---- animated outcome

void ProgressState_Crazy::Play(State outcome, Action onEnd) { coroutineAct = StartRoutine(Act(outcome, std::move(onEnd))); }

/// Shows the row, locks all icons one after another, then marks the cleared ones and the outcome of the run.
engine::Routine ProgressState_Crazy::Act(State outcome, Action onEnd) {
    constexpr float beat = 0.1f;
    for (const auto& step : stepList) step->ClearState();
    tweenShow->Run();
    co_await Seconds{tweenShow->duration};
    for (const auto& step : stepList) {
        // Icons hidden by Init() are passed over without costing a beat.
        if (!step->IsActive()) continue;
        step->SetState(State::Lock, true, beat, {});
        co_await Seconds{beat};
    }
    // With stageToClear 2 and outcome Fail, icons 0 and 1 turn Clear and 2 turns Fail. The size
    // check covers a completed chapter, where no icon is left for the outcome.
    for (int i = 0; i <= stageToClear && i < int(stepList.size()); i++) {
        stepList[std::size_t(i)]->SetState(i < stageToClear ? State::Clear : outcome, true, beat, {});
        co_await Seconds{beat};
    }
    co_await Seconds{beat};
    onEnd();
}

void ProgressState_Crazy::Skip(State outcome, const Action& onEnd) {
    // Left running, Act() would keep changing the icons and call its own onEnd too.
    StopRoutine(coroutineAct);
    tweenShow->StandAtEnd();
    SetState();
    SetIcon(stageToClear, outcome);
    onEnd();
}

}  // namespace pimlo
