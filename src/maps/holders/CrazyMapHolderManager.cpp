/*
 * Decides how the plates of a crazy map look. During creation, IsEnabled() and IsLastStage() judge
 * a stage from the lobby data; later SetHolder() relights the whole list by position. Both ways go
 * through SetHolderActive(), whose last step may reach SetHolderEffect() and store the highlight
 * objects.
 */
#include "maps/holders/CrazyMapHolderManager.h"
#include "core/G.h"
#include "engine/template/Describe.h"
#include "maps/holders/LobbyStageMapBlock.h"
#include "net/records/runs/DCrazyLobby.h"

namespace pimlo {

DESCRIBE(CrazyMapHolderManager) {}

std::string CrazyMapHolderManager::GetStageNumber(const LobbyStageMapBlock& stageBlock) const {
    // Keeps the last decimal digit of the ID: stage 123 shows 3.
    return std::to_string(stageBlock.StageID() % 10);
}

bool CrazyMapHolderManager::IsLastStage(const LobbyStageMapBlock& stageBlock) const {
    return G::LOBBY_CRA && G::LOBBY_CRA->stage && stageBlock.StageID() == G::LOBBY_CRA->stage->id;
}

/// All plates are lit if the player has just completed the chapter.
bool CrazyMapHolderManager::IsEnabled(const LobbyStageMapBlock& stageBlock) const {
    return DCrazyLobby::IsCrazyComplete() || MapHolders::IsEnabled(stageBlock);
}

void CrazyMapHolderManager::SetHolderActive(SceneObject& holder, const LobbyStageMapBlock& stageBlock, bool enabled, bool isLastStage) {
    SetStageActive(holder, enabled);
    SetStageNumberActive(holder, stageBlock, enabled);
    SetEffectActive(holder, enabled, isLastStage);
}

void CrazyMapHolderManager::SetHolderEffect(bool isLastStage, SceneObject* last, SceneObject* newOpen) {
    // SetEffectActive() has already hidden both effects, so returning here leaves the plate
    // without a highlight.
    if (DCrazyLobby::IsCrazyComplete() || !isLastStage) return;
    lastStageEffect = last;
    newStageOpenEffect = newOpen;
    SetLastStageEffectActive(true);
}

void CrazyMapHolderManager::SetHolder(int lastStageID) {
    // The value -1 makes both comparisons below false for every plate. With 2, plates 0 to 2 are
    // lit and plate 2 counts as the last.
    const int last = GetHolderIndex(lastStageID);
    for (int i = 0; i < int(holderInfoList.size()); i++) {
        const HolderInfo& info = holderInfoList[std::size_t(i)];
        if (info.holder && info.mapBlockInfo) SetHolderActive(*info.holder, *info.mapBlockInfo, i <= last, i == last);
    }
}

}  // namespace pimlo
