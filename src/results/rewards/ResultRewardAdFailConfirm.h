#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}

namespace pimlo {

struct DReward;

/// Pictures of what a film would bring, for whoever asks before it. A template's buttons may show and hide it.
class ResultRewardAdFailConfirm : public engine::Component {
    struct Description;

public:
    void Init(const std::vector<DReward>& rewardList);
    void Show();
    void Hide();

private:
    engine::Ref<engine::SceneObject> root;
    std::vector<engine::Ref<engine::Sprite>> iconList;
};

}  // namespace pimlo
