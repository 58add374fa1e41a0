#pragma once
#include <vector>
#include "core/GameTypes.h"

namespace pimlo {

/// What there is, and what is allowed, in one game mode.
struct GameRuleItemInfo {
    struct Description;
    TYPE_GAME_MODE mode{};
    bool hasActor = false;  // a car that the player drives
    bool useGhostRecorder = false;
    bool usePet = false;
    bool canRevive = false;
    bool useTutorialPanelOnAwake = false;
    bool useTutorialSign = false;
    bool useIntroAnimOnFirstStage = false;
    bool trackGreatSign = false;      // signs passed with a great turn are remembered
    bool activeTutorialSign = false;  // a bad turn brings the tutorial sign up
    bool passCoinItem = false, passScoreItem = false, passHeartItem = false, passActionItem = false;  // left out of the track
    bool passTutorialSignOnCleared = false;
    int coinPoolSize = 0, bigCoinPoolSize = 0;
    int itemShadowPoolSize = 0, itemShadow1PoolSize = 0;  // the second for the first kind of shadow
};

struct GameRuleInfo {
    struct Description;
    std::vector<GameRuleItemInfo> rules;

    const GameRuleItemInfo* operator[](TYPE_GAME_MODE mode) const;
};

}  // namespace pimlo
