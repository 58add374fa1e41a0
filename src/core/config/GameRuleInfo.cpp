/*
 * Finds the rules of a game mode by a linear search through the loaded list, in which the first
 * entry for a mode wins.
 */
#include "core/config/GameRuleInfo.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE_RECORD(GameRuleItemInfo) {
    FIELDS(mode, hasActor, useGhostRecorder, usePet, canRevive, useTutorialPanelOnAwake, useTutorialSign, useIntroAnimOnFirstStage,
           trackGreatSign, activeTutorialSign, passCoinItem, passScoreItem, passHeartItem, passActionItem, passTutorialSignOnCleared,
           coinPoolSize, bigCoinPoolSize, itemShadowPoolSize, itemShadow1PoolSize);
}

DESCRIBE_RECORD(GameRuleInfo) { FIELDS(rules); }

// The pointer refers into `rules`, so changing that vector can invalidate it.
const GameRuleItemInfo* GameRuleInfo::operator[](TYPE_GAME_MODE mode) const {
    for (const GameRuleItemInfo& rule : rules) {
        if (rule.mode == mode) return &rule;
    }
    return nullptr;
}

}  // namespace pimlo
