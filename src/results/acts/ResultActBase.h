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

/// The show of a result: phases made of acts. The panel starts the first phase, a tap each further one; a tap in the middle of a phase
/// brings it to its end at once.
class ResultActBase : public engine::Component {
protected:
    struct Description;

public:
    using Tweens = std::vector<engine::Ref<engine::UiTween>>;

    /// Puts everything where its act begins, and adds the phases.
    virtual void Init() {}
    void Play(Done onEnd = [] {});  // the next phase, unless one is under way
    void Skip(Done onEnd = [] {});  // what is left of this one
    void PlayNextScheduleList();    // all that are left, without waiting for taps
    void OnClick_Skip();

    bool IsActing() const { return isActing; }
    bool IsAllActEnd() const { return curScheduleListIndex >= int(scheduleControlList.size()); }
    int CurActIndex() const { return isActing ? scheduleControlList[std::size_t(curScheduleListIndex)].CurScheduleIndex() : -1; }
    bool IsSkipable() const { return !isSkipping && !IsAllActEnd(); }

    std::function<void()> onEndAllAct = [] {};

protected:
    void Awake() override;
    void OnDestroy() override;

    // ---- for shows to build their phases
    void AddScheduleList(const std::vector<Schedule>& list);
    /// Adds what there is: a part that a template lacks has no act.
    template <class W>
    void AddFlow(std::vector<Schedule>& list, const engine::Ref<W>& widget) {
        if (widget) list.push_back(ActOf(widget));
    }
    void AddFlow(std::vector<Schedule>& list, Tweens tweens);
    /// All at once, from where their tweens begin. It is done when the first one that can be seen has arrived.
    static Schedule MoveIn(Tweens tweens);
    // A screen comes, goes by the tween that takes it away, or goes back the way it came. While it is away nobody can touch it.
    static Schedule Bring(const engine::Ref<engine::UiTween>& tween);
    static Schedule TakeAway(const engine::Ref<engine::UiTween>& tween);
    static Schedule SendBack(const engine::Ref<engine::UiTween>& tween);
    void DoAfterDelay(float delay, std::function<void()> action);

private:
    void EndPhase(const Done& onEnd);
    void ShowHint();

    engine::Ref<engine::Button> btnSkip;
    engine::Ref<engine::SceneObject> hint;  // shown between two phases; may be missing
    std::vector<ScheduleControl> scheduleControlList;
    int curScheduleListIndex = 0;
    bool hasBegun = false, isActing = false, isSkipping = false;
    std::function<void()> onEndPlay = [] {};
};

}  // namespace pimlo
