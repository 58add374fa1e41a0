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

/// One icon on its way: it springs aside, waits, and flies to a counter.
class ItemRewardAct : public engine::Component {
    struct Description;

public:
    /// Where an icon goes, and how long that takes in seconds.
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
    int perCount = 0;  // its share of the amount
    Flight flight;
    std::function<void()> onEnd;
};

/// Lets a reward fly to a counter as a burst of icons. Each that arrives adds its share.
class ItemRewardActControl : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;

    /// Before several rewards fly: from now on they count up the coins and cubes of the top bar, and nobody else. What is not among them
    /// goes on by itself.
    static void StartShow(const std::vector<DReward>& rewards);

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
    bool playsByKey = false;  // for whoever tunes it: the key 1 plays a burst

    std::vector<engine::Ref<ItemRewardAct>> actList;
    int actItemCount = 0;  // still under way
    int itemCount = 0;
    TYPE_REWARD rewardType = TYPE_REWARD::none;
    Action onEnd;
};

}  // namespace pimlo
