#pragma once
#include "engine/scene/Component.h"
#include "results/acts/Acts.h"

namespace engine {
class Label;
class UiTween;
}  // namespace engine

namespace pimlo {

class NumberPlusActor;
class ProfilePictureSetter;

/// League points: the change by this race, and the new total.
class ResultRankPoint : public engine::Component {
    struct Description;

public:
    void Init(int oldPoint, int addPoint);
    void Init(int totalPoint);  // the week has ended during the race, so the points start anew
    void PlayAct(Done onEnd);
    void SkipAct(Done onEnd);

private:
    void Count(Done onEnd);

    engine::Ref<engine::SceneObject> resetPeriod;
    engine::Ref<engine::UiTween> tweenAddPoint, tweenTotalPoint;
    engine::Ref<NumberPlusActor> addPointAct, totalPointAct;
    int addPoint = 0, totalPoint = 0;
    engine::RoutineHandle tweenTotalDelayCoroutine, plusDelayCoroutine;
};

/// The player's rise in the global ranking. A smaller number is a better rank.
class ResultGlobalRank : public engine::Component {
    struct Description;

public:
    void Init(int oldRank, int newRank);
    bool IsRankChanged() const { return newRank < oldRank; }
    void PlayAct(Done onEnd);
    void SkipAct(Done onEnd);

private:
    engine::Ref<engine::Label> lblName;
    engine::Ref<NumberPlusActor> rankAct, deltaAct;
    engine::Ref<ProfilePictureSetter> pictureSetter;
    int oldRank = 0, newRank = 0;
    engine::RoutineHandle coroutineDelay;
};

/// The player's place in the race as a text, like "2nd!".
class ResultMyRank : public engine::Component {
    struct Description;

public:
    void Init(int rank);
    void Init();  // keeps the text of the template
    void PlayAct(Done onEnd);
    void SkipAct(Done onEnd);

private:
    engine::Ref<engine::Label> lblRank;
    engine::Ref<engine::UiTween> tween;
};

}  // namespace pimlo
