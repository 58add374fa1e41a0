#pragma once
#include <vector>
#include "engine/scene/Component.h"
#include "results/acts/Acts.h"

namespace engine {
class Label;
class Sprite;
class UiTween;
}  // namespace engine

namespace pimlo {

class NumberPlusActor;
struct DReward;

/// Shows whether the run fulfilled the stage's mission, and the reward for it. Only the first time brings a reward.
class ResultMission : public engine::Component {
    struct Description;

public:
    void Init(const std::vector<DReward>& rewardList);
    void PlayAct(Done onEnd);
    void SkipAct(Done onEnd);

private:
    void InitReward(const DReward& reward);

    engine::Ref<engine::UiTween> tweenShow, tweenSuccessMark;
    engine::Ref<engine::SceneObject> failMark;
    engine::Ref<engine::Label> lblGoal;
    engine::Ref<engine::SceneObject> missionReward;
    engine::Ref<engine::Sprite> rewardIcon;
    engine::Ref<NumberPlusActor> rewardAmountActor;
    bool missionSuccess = false;
    int rewardAmount = 0;
};

}  // namespace pimlo
