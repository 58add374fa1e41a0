/*
 * Dresses the plates of the adventure map from the player's record and the adventure lobby data.
 * SetHolderActive() runs for each plate while the list is built; SetGuide() then goes over the
 * finished list to aim the arrows. Without lobby data, plates show zero stars and a mission that
 * is not cleared.
 */
#include "maps/holders/StageMapHolderManager.h"
#include <algorithm>
#include "core/G.h"
#include "engine/template/Describe.h"
#include "maps/holders/LobbyStageMapBlock.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"

namespace pimlo {

using engine::SceneObject;

DESCRIBE(StageMapHolderManager) {}

std::string StageMapHolderManager::GetStageNumber(const LobbyStageMapBlock& stageBlock) const {
    return std::to_string(stageBlock.StageID());
}

bool StageMapHolderManager::IsLastStage(const LobbyStageMapBlock& stageBlock) const {
    // Without a player record no stage counts as the last, so no plate is highlighted.
    return G::ME && stageBlock.StageID() == G::ME->lastUnlockStageID();
}

void StageMapHolderManager::SetHolderActive(SceneObject& holder, const LobbyStageMapBlock& stageBlock, bool enabled, bool isLastStage) {
    SetStageActive(holder, enabled);
    SetStarActive(holder, stageBlock, enabled);
    SetStageNumberActive(holder, stageBlock, enabled);
    SetEffectActive(holder, enabled, isLastStage);
    const bool isDone = G::LOBBY_ADV && G::LOBBY_ADV->IsMissionCleared(stageBlock.StageID());
    Show(holder, "StageMark/Mission00", !isDone);
    Show(holder, "StageMark/Mission01", isDone);
}

void StageMapHolderManager::SetHolderStars(SceneObject& holder, const LobbyStageMapBlock& stageBlock) {
    constexpr int MOST = 3;
    const int stars = G::LOBBY_ADV ? std::clamp(G::LOBBY_ADV->GetStageStar(stageBlock.StageID()), 0, MOST) : 0;
    // Each object stands for a count, so exactly one is switched on: 2 stars show Star02 and hide
    // Star00, Star01 and Star03.
    for (int i = 0; i <= MOST; i++) Show(holder, "StageMark/Star0" + std::to_string(i), i == stars);
}

void StageMapHolderManager::SetHolderEffect(bool isLastStage, SceneObject* last, SceneObject* newOpen) {
    if (!isLastStage) return;
    lastStageEffect = last;
    newStageOpenEffect = newOpen;
    SetLastStageEffectActive(true);
}

/// Moves the arrow at the rim of each plate to the side of the next stage, without turning the plate. The last plate has no arrow.
void StageMapHolderManager::SetGuide(const std::vector<HolderInfo>& holderList) {
    // Going forward matters: a connector is hidden only after the plate before it has checked it.
    // Backwards, the hidden last connector would hide the one before it, and so on down to the
    // first.
    for (std::size_t i = 0; i < holderList.size(); i++) {
        SceneObject& holder = *holderList[i].holder;
        SceneObject* connector = holder.Child("Connector");
        if (!connector) continue;
        SceneObject* next = i + 1 < holderList.size() ? holderList[i + 1].holder.Get() : nullptr;
        SceneObject* nextConnector = next ? next->Child("Connector") : nullptr;
        if (!nextConnector || !nextConnector->IsSelfActive()) {
            connector->SetActive(false);
            continue;
        }
        // Turning the plate swings its child connector round to the side of the next stage. That
        // pose is noted, the plate is turned back, and the connector is put at the noted pose.
        const engine::Quat own = holder.Rotation();
        holder.LookAt(next->Position());
        const engine::Vec3 place = connector->Position();
        const engine::Quat turn = connector->Rotation();
        holder.SetRotation(own);
        connector->Place(place, turn);
    }
}

}  // namespace pimlo
