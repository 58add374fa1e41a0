#pragma once
#include <functional>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class TweenPosition;
class TweenScale;
class UiTween;
}  // namespace engine

namespace pimlo {

/// Icon of one stage in a crazy chapter.
class ProgressStep_Crazy : public engine::Component {
    struct Description;

public:
    enum class State { None = -1, Lock, Clear, Play, Fail };
    using Action = std::function<void()>;

    void SetState(State state);
    void SetState(State state, bool act, float duration, Action onEnd);  // act: animates the change, then calls `onEnd`
    void Reset() { SetState(State::Lock); }
    void ClearState();

private:
    std::vector<engine::Ref<engine::SceneObject>> stateList;  // one object per State, with its tweens at the same index below
    std::vector<engine::Ref<engine::TweenPosition>> tweenPosList;
    std::vector<engine::Ref<engine::TweenScale>> tweenScaleList;
};

/// Row of icons that shows the player's progress in a crazy chapter. After a run it can animate the outcome.
class ProgressState_Crazy : public engine::Component {
    struct Description;

public:
    using State = ProgressStep_Crazy::State;
    using Action = std::function<void()>;

    void Init(int stageToClear);  // index of the next stage, from 0
    void Init(int stageToClear, int failStage);

    void PlayAct_Clear(Action onEnd) { Play(State::Clear, std::move(onEnd)); }
    void PlayAct_Fail(Action onEnd) { Play(State::Fail, std::move(onEnd)); }
    void SkipAct_Clear(Action onEnd) { Skip(State::Clear, onEnd); }
    void SkipAct_Fail(Action onEnd) { Skip(State::Fail, onEnd); }

private:
    State GetState(int index) const;
    void SetState();
    void SetIcon(int index, State state);
    void Play(State outcome, Action onEnd);
    void Skip(State outcome, const Action& onEnd);
    engine::Routine Act(State outcome, Action onEnd);

    engine::Ref<engine::UiTween> tweenShow;                 // null where nothing is animated
    std::vector<engine::Ref<ProgressStep_Crazy>> stepList;  // icons beyond the chapter's last stage are hidden
    int stageToClear = 0;
    engine::RoutineHandle coroutineAct;
};

}  // namespace pimlo
