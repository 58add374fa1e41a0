#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// The place of a stage, or of a reward, on the lobby's map.
class ItemStageMapBlock : public engine::Component {
    struct Description;

public:
    bool reward = false;
    int stageNum = 0;
    int pathOrder = 0;  // along the character's way
};

}  // namespace pimlo
