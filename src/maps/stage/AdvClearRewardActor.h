#pragma once
#include <functional>
#include <map>
#include "maps/holders/MapHolderManagerBase.h"

namespace pimlo {

class CharacterFall;
struct EUIEvent;

/// The boxes that stand on stages with a prize: that of the next one, and while it has not been handed over, that of the one just cleared.
class AdvClearRewardActor : public engine::Component {
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    using Action = std::function<void()>;

    void SetRewardBoxes(const MapHolders::Blocks& stageBlockList);
    void Play(int stageID, Action onEnd);  // the box opens
    void FallNextRewardBox(float delay, Action onEnd);

protected:
    void Awake() override;

private:
    SceneObject* CreateBox(const LobbyStageMapBlock& block);
    void OnMoveEndCharacter(EUIEvent& e);
    void UpdateRewardBoxAlpha(int stageID);
    void SetAlpha(int stageID, float alpha);
    engine::Routine OpenBox(engine::Ref<SceneObject> box, Action onEnd);

    std::map<int, engine::Ref<SceneObject>> rewardBoxs;  // by stage
    int curAlphaRewardBoxStageID = -1;                   // the one that was faded last
    engine::Ref<CharacterFall> nextRewardBox;            // waits for its fall
};

}  // namespace pimlo
