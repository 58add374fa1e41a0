#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class Button;
class ProgressBar;
}  // namespace engine

namespace pimlo {

class PanelInvenBase;

/// Progress of a collection towards its reward, with the button that claims it.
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

/// Marks for the members of a collection, filled for as many as the player owns. Shows FIRST_STEP_MAX_LEVEL places at first, and all of
/// them once the player owns more than that.
class CollectionLevelMark : public engine::Component {
    struct Description;

public:
    void Set(int collectionLevel, int maxLevel);

private:
    std::vector<engine::Ref<CollectionLevelMarkItem>> itemList;
    int FIRST_STEP_MAX_LEVEL = 5;
};

}  // namespace pimlo
