#pragma once
#include <vector>
#include "engine/scene/Component.h"
#include "net/records/goods/DReward.h"

namespace engine {
class Collider;
}

namespace pimlo {

/// The items that the player's characters and pets have found since the last visit, lying in a heap. One tap takes all of them, and shows
/// each as a card.
class SkillRewardItems : public engine::Component {
    struct Description;

public:
    void Init();
    void PlayGettingAct();

protected:
    void Awake() override;

private:
    struct RewardItem {
        engine::Ref<engine::SceneObject> item, shadow;
        DReward reward;
    };
    engine::Routine TakeAll();

    std::vector<RewardItem> rewardItemList;
    engine::Ref<engine::Collider> col;  // enabled only while there is something to take
};

}  // namespace pimlo
