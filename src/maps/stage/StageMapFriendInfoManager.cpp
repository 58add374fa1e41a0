/*
 * Places friends' pictures over the stages of the lobby map and keeps them clear of the player's
 * character. Init creates the manager under the map and the pictures under a separate UI parent.
 * When the character's walk ends, an event leads to MakeRoomAt, which sets the heights anew.
 */
#include "maps/stage/StageMapFriendInfoManager.h"
#include <map>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/UiRoot.h"
#include "maps/holders/LobbyStageMapBlock.h"
#include "net/records/people/DFriend.h"
#include "ui/people/StageMapFriendInfo.h"

namespace pimlo {

using engine::SceneObject;
using engine::world;

DESCRIBE(StageMapFriendInfoManager) {}

StageMapFriendInfoManager& StageMapFriendInfoManager::Init(SceneObject& stageMap, const MapHolders::Blocks& stageBlockList,
                                                           engine::Camera& targetCam, SceneObject& itemParent) {
    auto& made = world.Create("StageMapFriendInfos", &stageMap).Add<StageMapFriendInfoManager>();
    made.CreateStageMapFriendInfos(stageBlockList, targetCam, itemParent);
    return made;
}

/// One friend for each stage, the first in the list. If there are too many, the lowest stages are shown.
void StageMapFriendInfoManager::CreateStageMapFriendInfos(const MapHolders::Blocks& stageBlockList, engine::Camera& targetCam,
                                                          SceneObject& parent) {
    std::map<int, std::shared_ptr<DUser>> friends;
    // try_emplace keeps the entry that is there, so of two friends with the same stage the earlier
    // one stays.
    for (const auto& user : G::FRIENDS->GetGameUsers()) friends.try_emplace(user->finalClearedStageId, user);
    const auto* face = ResourceAssetService::Load<engine::Template>("LobbyKit/UI/StageMapFriendInfo");
    // The lowest stages win because the blocks come ordered by number; the loop ends at the fifth
    // picture.
    for (const auto& block : stageBlockList) {
        const auto user = friends.find(block->StageID());
        if (!face || friendInfoList.size() == FRIEND_INFO_MAX_NUM) return;
        if (user == friends.end()) continue;
        auto* info = engine::UiRoot::AddChild(parent, *face).Get<StageMapFriendInfo>();
        info->Init(nullptr, user->second, block->Owner(), targetCam);
        // Both lists grow together, since MakeRoomAt uses one index for the two.
        friendInfoList.push_back(info);
        stages.push_back(block->StageID());
    }
}

void StageMapFriendInfoManager::SetActive(bool on) {
    for (const auto& info : friendInfoList) {
        if (info) info->Owner().SetActive(on);
    }
}

void StageMapFriendInfoManager::MakeRoomAt(int stageID) {
    constexpr float OVER_STAGE = 64, OVER_CHARACTER = 168;
    for (std::size_t i = 0; i < stages.size(); i++) {
        SceneObject* face = friendInfoList[i] ? friendInfoList[i]->Owner().Child("Up") : nullptr;
        // With pictures at stages 3 and 5 and the character at 5, the first goes to 64 and the
        // second to 168. If no picture has that stage, they all go to 64.
        if (face) face->SetLocalPosition({0, stages[i] == stageID ? OVER_CHARACTER : OVER_STAGE, 0});
    }
}

void StageMapFriendInfoManager::OnMoveEndCharacter(EUIEvent& e) { MakeRoomAt(e.stageID); }

void StageMapFriendInfoManager::Awake() {
    if (!G::ED) return;
    G::ED->AddEventListener(PimloEventType::MOVE_END_CHARACTER_ON_STAGE_MAP, this, &StageMapFriendInfoManager::OnMoveEndCharacter);
}

void StageMapFriendInfoManager::OnDestroy() {
    // The pictures hang under the UI parent and would outlive the map if they were not destroyed
    // here.
    for (const auto& info : friendInfoList) {
        if (info) world.Destroy(info->Owner());
    }
}

}  // namespace pimlo
