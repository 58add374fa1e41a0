#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class Label;
class Sprite;
class TweenPosition;
class TweenScale;
}  // namespace engine

namespace pimlo {

struct DAdventureMission;

/// One mission: its text, and a check mark if cleared. PlayAct_NewClear() checks it off and lets its reward fly to a counter.
class MissionViewAdvItem : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    void Init(std::shared_ptr<const DAdventureMission> mission, const std::string& desc, bool newClear);
    void PlayAct_NewClear(Action onEnd);  // calls `onEnd` at once unless newly cleared

protected:
    void Awake() override;

private:
    void PlayAct_MoveIcon();
    void OnEndAct_MoveIcon();

    engine::Ref<engine::SceneObject> checkMark, checkNew;  // checkNew: glow around the mark of a newly cleared mission
    engine::Ref<engine::TweenScale> checkNewTween;
    engine::Ref<engine::Label> lblDesc;
    engine::Ref<engine::Sprite> imgReward;  // optional, like lblRewardCount
    engine::Ref<engine::Label> lblRewardCount;
    engine::Ref<engine::SceneObject> coinTarget, gemTarget;  // where the reward flies to; null in rows that are never animated
    engine::Ref<engine::TweenPosition> rewardTweenPosition;
    engine::Ref<engine::TweenScale> rewardTweenScale;

    std::shared_ptr<const DAdventureMission> missionInfo;
    bool newClear = false;
    Action onEnd;
};

/// The missions of the selected adventure stage.
class MissionViewAdv : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    void Init();                        // without animation
    void InitWithAct(Action onActEnd);  // then animates the newly cleared ones

protected:
    void Awake() override;

private:
    void PlayAct_NewClearNextMission();

    std::vector<engine::Ref<MissionViewAdvItem>> missionItems;
    engine::Ref<engine::TweenPosition> showTween;
    int curActMissionIndex = -1;
    Action onActEnd;
};

}  // namespace pimlo
