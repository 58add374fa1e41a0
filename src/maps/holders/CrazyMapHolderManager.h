#pragma once
#include "maps/holders/MapHolderManagerBase.h"

namespace pimlo {

/// The plates of a crazy map. They show the stage's number in the chapter, and have no stars, missions or arrows.
class CrazyMapHolderManager : public MapHolderManagerBase<CrazyMapHolderManager> {
    struct Description;

public:
    void SetHolder(int lastStageID) override;  // lights the plates up to that stage; none if it is not on this map

protected:
    std::string GetHolderPrefabName() const override { return "P_SM_CrazyMapBaseModel"; }
    std::string GetStageNumber(const LobbyStageMapBlock& stageBlock) const override;
    bool IsLastStage(const LobbyStageMapBlock& stageBlock) const override;
    void SetHolderActive(SceneObject& holder, const LobbyStageMapBlock& stageBlock, bool enabled, bool isLastStage) override;
    bool IsEnabled(const LobbyStageMapBlock& stageBlock) const override;
    void SetHolderEffect(bool isLastStage, SceneObject* last, SceneObject* newOpen) override;
};

}  // namespace pimlo
