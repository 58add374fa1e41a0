#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// What a place of a lobby map means for this player. Its object is a child of the place's `ItemStageMapBlock`.
class LobbyStageMapBlock : public engine::Component {
    struct Description;

public:
    void Init(int stageID, int pathOrder, bool usable, bool reward = false);

    int StageID() const { return stageID; }      // 0 = a point of the path without a stage
    int PathOrder() const { return pathOrder; }  // position along the path
    bool Usable() const { return usable; }       // unlocked
    bool Reward() const { return reward; }

private:
    int stageID = 0, pathOrder = 0;
    bool usable = false, reward = false;
};

}  // namespace pimlo
