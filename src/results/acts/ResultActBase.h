#pragma once
#include <functional>
#include <vector>
#include "engine/scene/Component.h"
#include "results/acts/Acts.h"

namespace engine {
class Button;
class UiTween;
}  // namespace engine

namespace pimlo {

/// Base of the animated sequences in result panels. A sequence consists of phases, and these of acts. The panel starts the first phase, a
/// tap each further one; a tap during a phase skips to its end.
class ResultActBase : public engine::Component {
protected:
    struct Description;

public:
    using Tweens = std::vector<engine::Ref<engine::UiTween>>;

    /// Sets the start state of all parts, and adds the phases.
    virtual void Init() {}
    void Play(Done onEnd = [] {});  // starts the next phase, unless one is running
    void Skip(Done onEnd = [] {});  // skips the rest of the current phase
    void PlayNextScheduleList();    // plays all phases after the current one, without waiting for taps
    void OnClick_Skip();

    bool IsActing() const { return isActing; }
    bool IsAllActEnd() const { return curScheduleListIndex >= int(scheduleControlList.size()); }
    int CurActIndex() const { return isActing ? scheduleControlList[std::size_t(curScheduleListIndex)].CurScheduleIndex() : -1; }
    bool IsSkipable() const { return !isSkipping && !IsAllActEnd(); }

    std::function<void()> onEndAllAct = [] {};  // called when the last phase has ended

protected:
    void Awake() override;
    void OnDestroy() override;

    // ---- for subclasses, to build their phases
    void AddScheduleList(const std::vector<Schedule>& list);
    /// Adds the widget's act, unless the template lacks the widget.
    template <class W>
    void AddFlow(std::vector<Schedule>& list, const engine::Ref<W>& widget) {
        if (widget) list.push_back(ActOf(widget));
    }
    void AddFlow(std::vector<Schedule>& list, Tweens tweens);
    /// Shows objects, which are inactive until then, and plays all their tweens at the same time. The act is complete when the first tween
    /// on an active object has ended.
    static Schedule MoveIn(Tweens tweens);
    // Hides an object by its tween, or by reversing the one that has brought it.
    static Schedule TakeAway(const engine::Ref<engine::UiTween>& tween);
    static Schedule SendBack(const engine::Ref<engine::UiTween>& tween);
    /// Takes the picture for sharing. Follows the act that completes what is on it.
    Schedule TakePicture();
    void DoAfterDelay(float delay, std::function<void()> action);

private:
    void EndPhase(const Done& onEnd);
    void ShowHint();

    engine::Ref<engine::Button> btnSkip;
    engine::Ref<engine::SceneObject> hint;  // shown between two phases; may be null
    std::vector<ScheduleControl> scheduleControlList;
    int curScheduleListIndex = 0;
    bool hasBegun = false, isActing = false, isSkipping = false;
    std::function<void()> onEndPlay = [] {};
};

}  // namespace pimlo
