#pragma once
#include <vector>
#include "maps/holders/MapHolderManagerBase.h"

namespace engine {
class Camera;
}

namespace pimlo {

class StageMapFriendInfo;
struct EUIEvent;

/// The faces of friends over the stages that they have reached.
class StageMapFriendInfoManager : public engine::Component {
    struct Description;

public:
    static constexpr std::size_t FRIEND_INFO_MAX_NUM = 5;

    static StageMapFriendInfoManager& Init(engine::SceneObject& stageMap, const MapHolders::Blocks& stageBlockList,
                                           engine::Camera& targetCam, engine::SceneObject& itemParent);
    void SetActive(bool on);
    /// The face there floats higher: the player's character stands below it.
    void MakeRoomAt(int stageID);

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void OnMoveEndCharacter(EUIEvent& e);
    void CreateStageMapFriendInfos(const MapHolders::Blocks& stageBlockList, engine::Camera& targetCam, engine::SceneObject& parent);

    std::vector<engine::Ref<StageMapFriendInfo>> friendInfoList;
    std::vector<int> stages;  // of each
};

}  // namespace pimlo
