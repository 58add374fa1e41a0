#pragma once
#include "engine/base/NamedEnum.h"

namespace pimlo {

/// Every panel and popup of the game.
// clang-format off
NAMED_ENUM(TYPE_POPUP,
    none = 0, commonBlockTransparent, commonBlockBlack, commonError, commonLoading, commonLoadingMini,
    commonLoadingAd = 7, commonNoticeMessage, commonSocialMessage, agreement, agreementPush, agreementOk, login,
    loginBan, loginBanCancelDone, loginUnregist, loginUnregistCancelDone, loginSanctionP, loginSanctionE, loginSleep,
    loginSleepCancelDone, unregist, unregistDone, selectAccount, update, exitApp, webview, LanguageSelection, credit,
    nickname, coupon, SocialLoginConfirm, ReviewInduction, GameCenterInduction, normalConfirm,
    openExternalBrowserConfirm, setting, notice, events, eventsRewardConfirm, monthlyReward, promotion,
    promotionReward, achievement, achievementReward, skillRewardItem, ItemInfo, friends, friendInfo, message,
    messageReward, invitationConfirm, keyAsk, keyRequestConfirm, keySendConfirm, adRewardConfirm, adError,
    purchaseError = 59, needCoin, needCube, needBlackCube, buyConfirm, coinShop, cubeShop, buyComplete, eventShop,
    packagePurchaseConfirm, overlapPurchaseConfirm, packagePurchaseResult, buyCompleteEventShop,
    randomBoxPurchaseResult, batteryNormal, batteryCrazy, batteryRace, keyPurchaseConfirm, rewardSpin,
    spinRewardConfirm, gatcha, gatchaOverlapResult, carCardpackResult, petCardpackResult, invenPimlo, invenPet,
    invenReward, advClearReward, advChapterClearReward, crazyRewardPreview, crazyRewardView, newLeagueOpen,
    leagueRestart, leagueReward, gameRaceRank, stageWorld, crazyWorld, lobbyTutorial, gameReadyStage, gameReadyCrazy,
    gameReadyRace5, gameReadyRace5B, gameReadyRace2, gameReadyRace2B, gameTutorial, inGameTutorialMessage,
    inGameTutorialAction, gameExitConfirm, gameRetry, gameRollbackConfirm, gameClearShow, gameShare,
    gameLoadingTutorial, gameUiTutorial, gameLoadingStage, gamePauseStage, gameUiStage, gameClearStage,
    gameFailStage, gameLoadingStage10, gameUiStage10, UpdateSoon, gameLoadingCrazy, gamePauseCrazy, gameUiCrazy,
    gameClearCrazy, gameFailCrazy, crazyContinue, gameLoadingRace5, gamePauseRace, gameUiRace, gameClearRace5,
    gameFailRace5, clearRewardRace5, gameLoadingRace2, gameClearRace2, gameFailRace2, SendRace2Msg,
    gameLoadingRaceReplay, gameUiRaceReplay);
// clang-format on

}  // namespace pimlo
