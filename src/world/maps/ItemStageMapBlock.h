#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Marks the place of a stage or a reward on the lobby's map.
class ItemStageMapBlock : public engine::Component {
    struct Description;

public:
    bool reward = false;
    int stageNum = 0;
    int pathOrder = 0;  // position along the path that the character walks; 0 in older maps, which are sorted by stageNum
};

}  // namespace pimlo
