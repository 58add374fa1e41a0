#include "core/config/GameRuleInfo.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE_RECORD(GameRuleItemInfo) {
    Field("mode", &GameRuleItemInfo::mode);
    Field("hasActor", &GameRuleItemInfo::hasActor);
    Field("useGhostRecorder", &GameRuleItemInfo::useGhostRecorder);
    Field("usePet", &GameRuleItemInfo::usePet);
    Field("canRevive", &GameRuleItemInfo::canRevive);
    Field("useTutorialPanelOnAwake", &GameRuleItemInfo::useTutorialPanelOnAwake);
    Field("useTutorialSign", &GameRuleItemInfo::useTutorialSign);
    Field("useIntroAnimOnFirstStage", &GameRuleItemInfo::useIntroAnimOnFirstStage);
    Field("trackGreatSign", &GameRuleItemInfo::trackGreatSign);
    Field("activeTutorialSign", &GameRuleItemInfo::activeTutorialSign);
    Field("passCoinItem", &GameRuleItemInfo::passCoinItem);
    Field("passScoreItem", &GameRuleItemInfo::passScoreItem);
    Field("passHeartItem", &GameRuleItemInfo::passHeartItem);
    Field("passActionItem", &GameRuleItemInfo::passActionItem);
    Field("passTutorialSignOnCleared", &GameRuleItemInfo::passTutorialSignOnCleared);
    Field("coinPoolSize", &GameRuleItemInfo::coinPoolSize);
    Field("bigCoinPoolSize", &GameRuleItemInfo::bigCoinPoolSize);
    Field("itemShadowPoolSize", &GameRuleItemInfo::itemShadowPoolSize);
    Field("itemShadow1PoolSize", &GameRuleItemInfo::itemShadow1PoolSize);
}

DESCRIBE_RECORD(GameRuleInfo) { Field("rules", &GameRuleInfo::rules); }

const GameRuleItemInfo* GameRuleInfo::operator[](TYPE_GAME_MODE mode) const {
    for (const GameRuleItemInfo& rule : rules) {
        if (rule.mode == mode) return &rule;
    }
    return nullptr;
}

}  // namespace pimlo
