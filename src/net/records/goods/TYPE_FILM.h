#pragma once

namespace pimlo {

/// Where a video ad was watched, which determines the reward. The numbers are those of the server.
enum class TYPE_FILM {
    key = 1,
    revive = 2,
    eventBox = 4,
    spin = 5,
    crazyContinue = 6,
    cubes = 7,
    stageLost = 8,
    raceLost = 9,
    stageCleared = 10,
    beforeRun = 11,
};

}  // namespace pimlo
