/*
 * Turns stage blocks into plates. CreateHolders() makes a plate for a block, lets the derived
 * class dress it through SetHolderActive(), and records both in holderInfoList, in the order of
 * the blocks passed in. The helpers for the parts of a plate find child objects by path and skip a
 * part that the prefab lacks. `instance` has to be set before CreateHolders() runs, as Init()
 * does, because the derived classes switch the highlight on through it.
 */
#include "maps/holders/MapHolderManagerBase.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/draw/Text3D.h"
#include "engine/template/Describe.h"
#include "maps/holders/LobbyStageMapBlock.h"

namespace pimlo {

using engine::SceneObject;

DESCRIBE(LobbyStageMapBlock) {}

void LobbyStageMapBlock::Init(int stage, int order, bool isUsable, bool hasReward) {
    stageID = stage;
    pathOrder = order;
    usable = isUsable;
    reward = hasReward;
}

bool HolderInfo::IsSame(int stageID) const { return mapBlockInfo && mapBlockInfo->StageID() == stageID; }

bool MapHolders::IsEnabled(const LobbyStageMapBlock& stageBlock) const { return stageBlock.Usable(); }

std::vector<SceneObject*> MapHolders::Holders() const {
    std::vector<SceneObject*> holders;
    for (const HolderInfo& info : holderInfoList) {
        if (info.holder) holders.push_back(info.holder.Get());
    }
    return holders;
}

int MapHolders::GetHolderIndex(int stageID) const {
    for (std::size_t i = 0; i < holderInfoList.size(); i++) {
        if (holderInfoList[i].IsSame(stageID)) return int(i);
    }
    return -1;
}

void MapHolders::CreateHolders(const Blocks& stageBlockList) {
    for (const auto& block : stageBlockList) {
        // An empty block or a plate that could not be created is left out, so an index counts the
        // plates made, not the blocks passed in.
        SceneObject* holder = block ? CreateHolder(*block) : nullptr;
        if (!holder) continue;
        SetHolderActive(*holder, *block, IsEnabled(*block), IsLastStage(*block));
        holderInfoList.push_back({holder, block});
    }
    // Runs after the loop because a guide from one plate to the next needs both in place.
    SetGuide(holderInfoList);
}

SceneObject* MapHolders::CreateHolder(const LobbyStageMapBlock& stageBlock) {
    SceneObject* holder = ResourceAssetService::CreateGameObject(&Owner(), PrefabUtil::GetStagePrefabPath(GetHolderPrefabName()));
    if (!holder) return nullptr;
    holder->SetLocalRotation(engine::noRotation);  // the plate is aligned with the map
    holder->SetPosition(stageBlock.Owner().Position());
    return holder;
}

void MapHolders::Show(SceneObject& holder, std::string_view part, bool on) {
    if (SceneObject* child = holder.Child(part)) child->SetActive(on);
}

void MapHolders::SetStageActive(SceneObject& holder, bool enabled) {
    Show(holder, "StageBase_On", enabled);
    Show(holder, "StageBase_Off", !enabled);
}

void MapHolders::SetStarActive(SceneObject& holder, const LobbyStageMapBlock& stageBlock, bool enabled) {
    Show(holder, "StageMark", enabled);
    if (enabled) SetHolderStars(holder, stageBlock);
}

void MapHolders::SetStageNumberActive(SceneObject& holder, const LobbyStageMapBlock& stageBlock, bool enabled) {
    // The lit and the dark base have a text object each; the one that belongs to the chosen state
    // is updated.
    SceneObject* number = holder.Child(enabled ? "StageBase_On/3dText_StageNum" : "StageBase_Off/3dText_StageNum_Off");
    if (auto* text = number ? number->Get<engine::Text3D>() : nullptr) text->SetText(GetStageNumber(stageBlock));
}

void MapHolders::SetEffectActive(SceneObject& holder, bool enabled, bool isLastStage) {
    SceneObject *last = holder.Child("StageBase_Last"), *newOpen = holder.Child("StageBase_NewOpen");
    // Hiding both first takes the highlight off a plate that is no longer the last.
    // SetHolderEffect() then decides whether it comes back.
    for (SceneObject* effect : {last, newOpen}) {
        if (effect) effect->SetActive(false);
    }
    if (enabled) SetHolderEffect(isLastStage, last, newOpen);
}

}  // namespace pimlo
