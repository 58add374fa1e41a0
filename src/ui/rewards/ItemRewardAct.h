#pragma once
#include <functional>
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "net/records/goods/DReward.h"

namespace engine {
class Sprite;
class TweenPosition;
class TweenScale;
}  // namespace engine

namespace pimlo {

/// One flying icon: it jumps aside, waits, and flies to a counter.
class ItemRewardAct : public engine::Component {
    struct Description;

public:
    /// Targets in world coordinates, times in seconds.
    struct Flight {
        engine::Vec3 firstTarget{0}, finalTarget{0};
        float firstDuration = 1, finalDuration = 1, finalStartDelay = 0.5f;
    };
    void Init(int perCount, TYPE_REWARD rewardType, const Flight& flight, std::function<void()> onEnd);

protected:
    void Awake() override;

private:
    void OnArriveAtFirstTarget();
    void OnArriveAtFinalTarget();

    engine::Ref<engine::Sprite> icon;
    engine::Ref<engine::TweenPosition> tweenPosToFirst, tweenPosToFinal;
    engine::Ref<engine::TweenScale> tweenScaleToFirst, tweenScaleToFinal;
    TYPE_REWARD rewardType = TYPE_REWARD::none;
    int perCount = 0;  // part of the amount that this icon stands for
    Flight flight;
    std::function<void()> onEnd;
};

/// Makes a reward fly to a counter as a burst of icons. Each arriving icon adds its share to the counter.
class ItemRewardActControl : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;

    void Play(TYPE_REWARD rewardType, int itemCount, engine::Vec3 finalTargetPos, Action onEnd);
    int GetActItemCount(int itemCount) const;
    void HideAll();

protected:
    void Awake() override;
    void Update() override;

private:
    void Act(engine::Vec3 finalTargetPos);
    void OnEnd_ItemRewardAct();

    int actCount = 10;
    float minDistToFirstTarget = 1, maxDistToFirstTarget = 1;      // world units
    float minDurationFirstTarget = 1, maxDurationFirstTarget = 1;  // seconds
    float durationFinalTarget = 1, finalStartDelay = 0.5f;
    bool playsByKey = false;  // for tuning: pressing 1 plays a burst of coins

    std::vector<engine::Ref<ItemRewardAct>> actList;
    int actItemCount = 0;  // icons still flying
    int itemCount = 0;
    TYPE_REWARD rewardType = TYPE_REWARD::none;
    Action onEnd;
};

}  // namespace pimlo
