#pragma once
#include "maps/holders/MapHolderManagerBase.h"

namespace pimlo {

/// The plates of the adventure map: with stars, the state of the mission, and an arrow to the next stage.
class StageMapHolderManager : public MapHolderManagerBase<StageMapHolderManager> {
    struct Description;

protected:
    std::string GetHolderPrefabName() const override { return "P_SM_StageMapBaseModel"; }
    std::string GetStageNumber(const LobbyStageMapBlock& stageBlock) const override;
    bool IsLastStage(const LobbyStageMapBlock& stageBlock) const override;
    void SetHolderActive(SceneObject& holder, const LobbyStageMapBlock& stageBlock, bool enabled, bool isLastStage) override;
    void SetHolderStars(SceneObject& holder, const LobbyStageMapBlock& stageBlock) override;
    void SetHolderEffect(bool isLastStage, SceneObject* last, SceneObject* newOpen) override;
    void SetGuide(const std::vector<HolderInfo>& holderList) override;
};

}  // namespace pimlo
