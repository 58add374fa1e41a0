#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class Button;
class ProgressBar;
}  // namespace engine

namespace pimlo {

class PanelInvenBase;

/// How far a collection is from what it brings, and the button that takes it.
class CollectionLevelGuage : public engine::Component {
    struct Description;

public:
    void Set(PanelInvenBase& inven);

protected:
    void Awake() override;

private:
    void OnClickReward();
    engine::Ref<PanelInvenBase> inven;
    engine::Ref<engine::ProgressBar> progressBar;
    std::vector<engine::Ref<engine::SceneObject>> rewardStateList;  // by RewardState
    engine::Ref<engine::Button> btnReward;
};

class CollectionLevelMarkItem : public engine::Component {
    struct Description;

public:
    void Show(bool isFilled);
    void Hide();

private:
    engine::Ref<engine::SceneObject> enableObj, disableObj;
};

/// A mark for each member of a collection, filled for those that the player has. At first only a few places are shown.
class CollectionLevelMark : public engine::Component {
    struct Description;

public:
    void Set(int collectionLevel, int maxLevel);

private:
    std::vector<engine::Ref<CollectionLevelMarkItem>> itemList;
    int FIRST_STEP_MAX_LEVEL = 5;
};

}  // namespace pimlo
