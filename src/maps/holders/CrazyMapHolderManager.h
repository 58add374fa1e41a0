#pragma once
#include "maps/holders/MapHolderManagerBase.h"

namespace pimlo {

/// The plates of a crazy map. They have no stars, tasks or arrows, only a number from 1 on.
class CrazyMapHolderManager : public MapHolderManagerBase<CrazyMapHolderManager> {
    struct Description;

public:
    void SetHolder(int lastStageID) override;  // open up to that stage; none of them for one that is not here

protected:
    std::string GetHolderPrefabName() const override { return "P_SM_CrazyMapBaseModel"; }
    std::string GetStageNumber(const LobbyStageMapBlock& stageBlock) const override;
    bool IsLastStage(const LobbyStageMapBlock& stageBlock) const override;
    void SetHolderActive(SceneObject& holder, const LobbyStageMapBlock& stageBlock, bool enabled, bool isLastStage) override;
    bool IsEnabled(const LobbyStageMapBlock& stageBlock) const override;
    void SetHolderEffect(bool isLastStage, SceneObject* last, SceneObject* newOpen) override;
};

}  // namespace pimlo
