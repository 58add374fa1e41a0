#pragma once
#include <vector>
#include "core/GameTypes.h"

namespace pimlo {

/// Rules of one game mode: active features and what is placed on its tracks.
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
    bool trackGreatSign = false;      // remember the signs that were passed with a great turn
    bool activeTutorialSign = false;  // show the tutorial sign after a bad turn
    bool passCoinItem = false, passScoreItem = false, passHeartItem = false, passActionItem = false;  // leave these items out of the track
    bool passTutorialSignOnCleared = false;  // no tutorial signs on stages that are already cleared
    int coinPoolSize = 0, bigCoinPoolSize = 0;
    int itemShadowPoolSize = 0, itemShadow1PoolSize = 0;  // itemShadow1 is for shadow 1, itemShadow for all others
};

struct GameRuleInfo {
    struct Description;
    std::vector<GameRuleItemInfo> rules;

    const GameRuleItemInfo* operator[](TYPE_GAME_MODE mode) const;
};

}  // namespace pimlo
