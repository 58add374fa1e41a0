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

/// One mission: what it asks, and a check mark or what it gives. In its act the mark falls into place and the reward flies off.
class MissionViewAdvItem : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    void Init(std::shared_ptr<const DAdventureMission> mission, const std::string& desc, bool newClear);
    void PlayAct_NewClear(Action onEnd);  // at its end at once if there is nothing new

protected:
    void Awake() override;

private:
    void PlayAct_MoveIcon();
    void OnEndAct_MoveIcon();

    engine::Ref<engine::SceneObject> checkMark, checkNew;  // the latter shines around a new one
    engine::Ref<engine::TweenScale> checkNewTween;
    engine::Ref<engine::Label> lblDesc;
    engine::Ref<engine::Sprite> imgReward;  // these two may be missing
    engine::Ref<engine::Label> lblRewardCount;
    engine::Ref<engine::SceneObject> coinTarget, gemTarget;  // where it flies; only rows that play their act need them
    engine::Ref<engine::TweenPosition> rewardTweenPosition;
    engine::Ref<engine::TweenScale> rewardTweenScale;

    std::shared_ptr<const DAdventureMission> missionInfo;
    bool newClear = false;
    Action onEnd;
};

/// The missions of the stage that is chosen.
class MissionViewAdv : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    void Init();                        // as they stand
    void InitWithAct(Action onActEnd);  // those just cleared get their marks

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
