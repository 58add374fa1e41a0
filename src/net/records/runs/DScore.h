#pragma once

namespace pimlo {

enum class TYPE_SCORE {
    none = 0,
    turn1 = 1,
    turn2 = 2,
    turn3 = 3,
    turnAccuracy = 4,
    turnFinal = 5,
    combo = 6,
    comboLimit = 7,
    itemScore1 = 8,
    itemScore2 = 9,
    itemRandom = 10,
    npcPress = 11,
    heart = 12,
    bossAttack = 13,
};

/// Points for one kind of action.
struct DScore {
    TYPE_SCORE type = TYPE_SCORE::none;
    int score = 0;
};

}  // namespace pimlo
