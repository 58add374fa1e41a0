#pragma once
#include "core/G.h"

namespace pimlo {

/// What new players are shown, and when.
class TG {
public:
    /// Whether the stage being played explains the game as it goes.
    static bool IsInGameTutorial() {
        constexpr unsigned stages = 0x156FF;  // a bit for each, from stage 1
        return G::stageId >= 1 && G::stageId <= 32 && stages >> (G::stageId - 1) & 1;
    }
};

}  // namespace pimlo
