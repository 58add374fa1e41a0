#pragma once
#include <functional>
#include <map>
#include "maps/holders/MapHolderManagerBase.h"

namespace pimlo {

class CharacterFall;
struct EUIEvent;

/// The reward boxes on the adventure map: one on the next stage with a reward for its first clear, and one on the stage just cleared while
/// its reward has not been handed over.
class AdvClearRewardActor : public engine::Component {
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    using Action = std::function<void()>;

    void SetRewardBoxes(const MapHolders::Blocks& stageBlockList);
    void Play(int stageID, Action onEnd);  // opens the box of that stage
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
    engine::Ref<CharacterFall> nextRewardBox;            // hidden until FallNextRewardBox()
};

}  // namespace pimlo
