#pragma once
#include <vector>
#include "maps/holders/MapHolderManagerBase.h"

namespace engine {
class Camera;
}

namespace pimlo {

class StageMapFriendInfo;
struct EUIEvent;

/// Profile pictures of friends over the stages that they have reached.
class StageMapFriendInfoManager : public engine::Component {
    struct Description;

public:
    static constexpr std::size_t FRIEND_INFO_MAX_NUM = 5;

    static StageMapFriendInfoManager& Init(engine::SceneObject& stageMap, const MapHolders::Blocks& stageBlockList,
                                           engine::Camera& targetCam, engine::SceneObject& itemParent);
    void SetActive(bool on);
    /// Raises the picture over that stage above the player's character, and lowers the others.
    void MakeRoomAt(int stageID);

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void OnMoveEndCharacter(EUIEvent& e);
    void CreateStageMapFriendInfos(const MapHolders::Blocks& stageBlockList, engine::Camera& targetCam, engine::SceneObject& parent);

    std::vector<engine::Ref<StageMapFriendInfo>> friendInfoList;
    std::vector<int> stages;  // stage of each entry of friendInfoList
};

}  // namespace pimlo
