// Which event makes the sound manager play or stop what.
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "data/sound/InGameSfxRepositoryBase.h"
#include "data/sound/ObstacleSfxRepository.h"
#include "data/sound/PimloSfxRepository.h"
#include "data/sound/SoundManager.h"
#include "data/sound/SoundSurroundings.h"
#include "engine/audio/AudioSource.h"

namespace pimlo {

using enum PimloEventType;

/// Events that do nothing here but play one sound.
template <class E>
void SoundManager::Answer(std::initializer_list<std::pair<PimloEventType, SoundType>> sounds) {
    for (auto [event, sound] : sounds) {
        soundsOfEvents[event] = sound;
        G::ED->AddEventListener(event, this, &SoundManager::OnSoundEvent<E>);
    }
}

template <class E>
void SoundManager::OnSoundEvent(E& e) {
    PlaySound_SFX_Pimlo(soundsOfEvents.at(e.type));
}

template <>
void SoundManager::OnSoundEvent(EUIEvent& e) {
    PlaySound_SFX_UI(soundsOfEvents.at(e.type));
}

/// On the dispatcher of the scene that starts; they go with it.
void SoundManager::AddListeners() {
    EventDispatcher& bus = *G::ED;
    bus.AddEventListener(SCENE_CHANGE, this, &SoundManager::OnChangeScene);
    AddInterfaceListeners(bus);
    AddGameListeners(bus);
    AddRoadListeners(bus);
    AddItemListeners(bus);
}

void SoundManager::AddInterfaceListeners(EventDispatcher& bus) {
    Answer<EUIEvent>({
        {ITEM_INFO_OPEN, SoundType::ItemInfoOpen},
        {ITEM_INFO_CLOSE, SoundType::ItemInfoClose},
        {CLICK_OBJECT_BUTTON, SoundType::ObjectButton},
        {CLICK_LOBBY_ADV_STAGE, SoundType::LobbyAdvStageSelection},
        {HIT_SPIN_ARROW, SoundType::HitSpinArrow},
        {CLICK_ANDROID_BACK_BUTTON, SoundType::AndroidBackButton},
        {CHANGE_CHAPTER_FOCUS, SoundType::ChangeChapterFocus},
        {CLICK_TUTORIAL, SoundType::TutorialClick},
    });
    bus.AddEventListener(CHANGE_BGM_VOLUME, this, &SoundManager::OnChangeBgmVolume);
    bus.AddEventListener(CHANGE_SFX_VOLUME, this, &SoundManager::OnChangeSfxVolume);
    bus.AddEventListener(CLICK_EXIT_INGAME, this, &SoundManager::OnClickExitInGame);
    bus.AddEventListener(PLAY_SFX_UI, this, &SoundManager::OnPlaySfx_UI);
    bus.AddEventListener(START_POPUP_OPENING_TWEEN, this, &SoundManager::OnStartOpeningPopup);
    bus.AddEventListener(START_POPUP_CLOSING_TWEEN, this, &SoundManager::OnStartClosingPopup);
}

void SoundManager::AddGameListeners(EventDispatcher& bus) {
    Answer<EGameEvent>({
        {CHANGE_STAGE, SoundType::ScenePortal},
        {ENERGY_EMPTY, SoundType::OutOfGas},
        {BATTERY_REVIVE_SHOW, SoundType::CheckPointApper},
        {PLAY_FOOT_STEP_SOUND, SoundType::FootStep},
        {FIRE_SIGN_RESULT, SoundType::SignResult},
        {FIRE_SIGN_RESULT_FANFARE, SoundType::SignResultFanfare},
        {START_FLYING_BY_OBSTACLE, SoundType::StartFlyingByObstacle},
        {END_CHANGING_OBSTACLE_INTO_ITEM, SoundType::ObstacleToItem},
    });
    Answer<EBatteryEvent>({{ENERGY_ONE_REMAIN, SoundType::EnergyOneRemain}});
    bus.AddEventListener(COMPLETE_INGAME_STAGE_LOAD, this, &SoundManager::OnCompleteInGameStageLoad);
    bus.AddEventListener(CAR_INIT, this, &SoundManager::OnPimloInit);
    bus.AddEventListener(GAME_START, this, &SoundManager::OnGameStart);
    bus.AddEventListener(GAME_OVER_FX, this, &SoundManager::OnDamage);
    bus.AddEventListener(PLAY_ANI_SOUND, this, &SoundManager::OnPlayAniSound);
    bus.AddEventListener(PLAY_ANI_SOUND_OBSTACLE, this, &SoundManager::OnPlayAniSoundObstacle);
    bus.AddEventListener(PLAY_FOOT_STEP_LEFT_SOUND, this, &SoundManager::OnPlayFootStepLeftSound);
    bus.AddEventListener(PLAY_FOOT_STEP_RIGHT_SOUND, this, &SoundManager::OnPlayFootStepRightSound);
    bus.AddEventListener(INIT_OBSTACLE, this, &SoundManager::OnInitObstacle);
    bus.AddEventListener(INIT_OBSTACLE_CONTROL, this, &SoundManager::OnInitObstacle);
    bus.AddEventListener(INIT_GIMMICK, this, &SoundManager::OnInitGimmick);
    bus.AddEventListener(INGAME_CLEAR, this, &SoundManager::OnInGameEnd);
    bus.AddEventListener(INGAME_FAIL, this, &SoundManager::OnInGameEnd);
}

void SoundManager::AddRoadListeners(EventDispatcher& bus) {
    Answer<EActionEvent>({
        {CHECK_POINT, SoundType::CheckPoint},
        {CHECK_POINT_LEFT_ON, SoundType::CheckPointLeftOn},
        {CHECK_POINT_RIGHT_ON, SoundType::CheckPointRightOn},
    });
    Answer<EHitObstacleEvent>({{IGNORE_OBSTACLE, SoundType::IgnoreObstacle}});
    bus.AddEventListener(JUMP, this, &SoundManager::OnJump);
    bus.AddEventListener(TELEPORT_START, this, &SoundManager::OnTeleportStart);
    bus.AddEventListener(TELEPORT_END, this, &SoundManager::OnTeleportEnd);
    bus.AddEventListener(PAUSE_START, this, &SoundManager::OnPauseStart);
    bus.AddEventListener(PAUSE_END, this, &SoundManager::OnPauseEnd);
    bus.AddEventListener(TURN, this, &SoundManager::OnTurn);
    bus.AddEventListener(TURN_NOT_FIRST, this, &SoundManager::OnTurnNotFirst);
    bus.AddEventListener(COMBO, this, &SoundManager::OnCombo);
    bus.AddEventListener(HIT_OBSTACLE, this, &SoundManager::OnEvent_HitObstacle);
    bus.AddEventListener(CRASH_OBSTACLE, this, &SoundManager::OnEvent_CrashObstacle);
    bus.AddEventListener(PRESS_OBSTACLE, this, &SoundManager::OnEvent_PressObstacle);
}

void SoundManager::AddItemListeners(EventDispatcher& bus) {
    Answer<EHitItemEvent>({
        {SCORE, SoundType::GettingScoreItem},
        {BIG_SCORE, SoundType::GettingBigScoreItem},
        {BATTERY, SoundType::GettingHeart},
        {COIN, SoundType::GettingCoin},
        {BIG_COIN, SoundType::GettingBigCoin},
    });
    bus.AddEventListener(FIELD_ITEM, this, &SoundManager::OnGetItem);
    bus.AddEventListener(FEVER_START, this, &SoundManager::OnNitro);
    bus.AddEventListener(FEVER_END, this, &SoundManager::OnNitro);
    for (PimloEventType start : {START_SHIELD, START_GIANT, START_SCORE2x, START_MAGNET})
        bus.AddEventListener(start, this, &SoundManager::OnStartItem);
    for (PimloEventType end : {END_SHIELD, END_GIANT, END_SCORE2x, END_MAGNET}) bus.AddEventListener(end, this, &SoundManager::OnEndItem);
}

// ---- panels

void SoundManager::OnClickExitInGame(EUIEvent&) { RemoveAllSfx(); }
void SoundManager::OnPlaySfx_UI(EUIEvent& e) { PlaySound_SFX_UI(e.soundType); }

/// The others have sounds of their own, or cover the screen without a word.
static bool CanPlayingSfxPopupOpenClose(TYPE_POPUP type) {
    using enum TYPE_POPUP;
    static constexpr TYPE_POPUP silent[] = {agreement,
                                            login,
                                            loginBan,
                                            loginBanCancelDone,
                                            loginUnregistCancelDone,
                                            loginSanctionP,
                                            loginSanctionE,
                                            loginSleep,
                                            loginSleepCancelDone,
                                            unregistDone,
                                            update,
                                            webview,
                                            credit,
                                            coinShop,
                                            cubeShop,
                                            buyComplete,
                                            eventShop,
                                            packagePurchaseResult,
                                            buyCompleteEventShop,
                                            rewardSpin,
                                            gatcha,
                                            carCardpackResult,
                                            petCardpackResult,
                                            newLeagueOpen,
                                            stageWorld,
                                            crazyWorld,
                                            gameClearShow,
                                            gameShare,
                                            gameLoadingTutorial,
                                            gameUiTutorial,
                                            gameLoadingStage,
                                            gameUiStage,
                                            gameClearStage,
                                            gameFailStage,
                                            gameLoadingStage10,
                                            gameUiStage10,
                                            gameLoadingCrazy,
                                            gameUiCrazy,
                                            gameFailCrazy,
                                            gameLoadingRace5,
                                            gameUiRace,
                                            gameClearRace5,
                                            gameFailRace5,
                                            gameLoadingRace2,
                                            gameClearRace2,
                                            gameFailRace2,
                                            gameLoadingRaceReplay,
                                            gameUiRaceReplay};
    return std::find(std::begin(silent), std::end(silent), type) == std::end(silent);
}

static SoundType GetPopupOpenSfx(TYPE_POPUP type) {
    using enum TYPE_POPUP;
    switch (type) {
        case eventsRewardConfirm:
        case monthlyReward:
        case achievementReward:
        case messageReward:
        case adRewardConfirm:
        case randomBoxPurchaseResult:
        case keyPurchaseConfirm:
        case spinRewardConfirm:
        case gatchaOverlapResult:
        case advClearReward:
        case advChapterClearReward:
        case crazyRewardView:
        case clearRewardRace5:
            return SoundType::PopupReward;
        case adError:
        case purchaseError:
            return SoundType::Move;
        case normalConfirm:
            return SoundType::PopupDrop;
        case gameRetry:
            return SoundType::GetCube;
        default:
            return SoundType::PopupOpen;
    }
}

void SoundManager::OnStartOpeningPopup(EUIEvent& e) {
    if (CanPlayingSfxPopupOpenClose(e.popupType)) PlaySound_SFX_UI(GetPopupOpenSfx(e.popupType));
}

void SoundManager::OnStartClosingPopup(EUIEvent& e) {
    if (CanPlayingSfxPopupOpenClose(e.popupType)) PlaySound_SFX_UI(SoundType::PopupClose);
}

// ---- the course of a game

void SoundManager::OnCompleteInGameStageLoad(EGameEvent&) {
    Forget(inGameAs, curAs);
    Forget(inGameBgm, curBgmSound);
    inGameAs = CreateAmbientSound();
    inGameBgm = CreateBGM(GetBgmName(sceneType));
}

void SoundManager::OnPimloInit(EGameEvent& e) {
    carCtrl = e.carActor;
    inGameSfxRepositoryBase = InGameSfxRepositoryBase::Create();
    pimloSfxRepository = SoundSurroundings::impl->SfxRepositoryOf(carCtrl);
}

void SoundManager::OnGameStart(EGameEvent&) {
    PlaySound_Ambient(inGameAs);
    PlaySound_GameBGM(inGameBgm);
}

void SoundManager::OnDamage(EGameEvent& e) {
    switch (e.gameoverType) {
        case TYPE_GAMEOVER::wrongRoad:
        case TYPE_GAMEOVER::hitWall:
            PlaySound_SFX_Pimlo(SoundType::StageFailCrash);
            break;
        case TYPE_GAMEOVER::falling:
            PlaySound_SFX_Pimlo(SoundType::StageFailFall);
            break;
        case TYPE_GAMEOVER::emptyEnergy:
            PlaySound_SFX_Pimlo(SoundType::StageFailOilEmpty);
            break;
        default:
            break;
    }
}

void SoundManager::OnInGameEnd(EGameEvent&) { StopAllLoopingSound(); }

// ---- steps, and what obstacles do

bool SoundManager::IsGiant() const { return SoundSurroundings::impl->IsGiant(carCtrl); }

void SoundManager::OnPlayAniSound(EGameEvent& e) {
    static constexpr SoundType sounds[] = {SoundType::FootStep, SoundType::FootStep_L, SoundType::FootStep_R};  // as ANI_SOUND_TYPE
    if (e.aniSoundType != ANI_SOUND_TYPE::None) PlaySound_SFX_Pimlo(sounds[int(e.aniSoundType)]);
}

void SoundManager::OnPlayFootStepLeftSound(EGameEvent&) {
    PlaySound_SFX_Pimlo(IsGiant() ? SoundType::FootStep_L_Giant : SoundType::FootStep_L);
}

void SoundManager::OnPlayFootStepRightSound(EGameEvent&) {
    PlaySound_SFX_Pimlo(IsGiant() ? SoundType::FootStep_R_Giant : SoundType::FootStep_R);
}

void SoundManager::OnPlayAniSoundObstacle(EGameEvent& e) { PlaySound_SFX_Obstacle(e.soundType, e.trans.Get()); }
void SoundManager::OnEvent_PressObstacle(EHitObstacleEvent& e) { PlaySound_SFX_Obstacle(e.soundType); }

void SoundManager::OnInitObstacle(EGameEvent& e) {
    if (e.soundTypeList) ObstacleSfxRepository::instance().AddSfx(*e.soundTypeList);
}

void SoundManager::OnInitGimmick(EGameEvent& e) {
    if (e.soundTypeList) GimmickSfxRepository::instance().AddSfx(*e.soundTypeList);
}

void SoundManager::OnEvent_HitObstacle(EHitObstacleEvent& e) {
    if (e.gfx != TYPE_OBSTACLE_GFX::none) PlaySound_SFX_Pimlo(SoundType::ObstacleHit);
}

void SoundManager::OnEvent_CrashObstacle(EHitObstacleEvent& e) {
    if (e.fever) PlaySound_SFX_Pimlo(SoundType::FeverHit);
}

// ---- the driver's actions

void SoundManager::OnJump(EJumpEvent& e) { PlaySound_SFX_Pimlo(e.isMulti ? SoundType::DoubleJump : SoundType::Jump); }

void SoundManager::OnTeleportStart(EActionEvent&) { teleportSoundList = WithVolumes(PlaySound_SFX_Pimlo(SoundType::Teleport)); }

/// They go back to their pools when they have faded, like every sound that has ended.
void SoundManager::OnTeleportEnd(EActionEvent&) {
    for (const auto& [source, volume] : std::exchange(teleportSoundList, {})) {
        if (!source || !source->IsPlaying()) continue;
        source->SetVolume(volume);
        FadeOut(source, volume, false);
    }
}

void SoundManager::OnPauseStart(EActionEvent&) {
    PlaySound_SFX_Pimlo(SoundType::SignPause);
    PlayLoopingSound(SoundType::Pause);
}

void SoundManager::OnPauseEnd(EActionEvent&) { StopLoopingSound(SoundType::Pause); }

void SoundManager::OnTurn(EActionEvent& e) {
    switch (ACTION_RESULT(e.result)) {
        case ACTION_RESULT::bad:
            PlaySound_SFX_Pimlo(SoundType::SignBad);
            break;
        case ACTION_RESULT::good:
            PlaySound_SFX_Pimlo(SoundType::SignNormal);
            break;
        case ACTION_RESULT::great:
            PlaySound_SFX_Pimlo(SoundType::SignBest);
            break;
    }
}

void SoundManager::OnTurnNotFirst(EActionEvent& e) {
    switch (ACTION_RESULT(e.result)) {
        case ACTION_RESULT::bad:
            PlaySound_SFX_Pimlo(SoundType::SignBadNotFirst);
            break;
        case ACTION_RESULT::good:
            PlaySound_SFX_Pimlo(SoundType::SignNormalNotFirst);
            break;
        case ACTION_RESULT::great:
            PlaySound_SFX_Pimlo(SoundType::SignBestNotFirst);
            break;
    }
}

void SoundManager::OnCombo(EActionEvent& e) { PlaySound_SFX_Combo(e.combo); }

// ---- items

void SoundManager::OnGetItem(EHitItemEvent& e) {
    PlaySound_SFX_Pimlo(SoundType::GettingFieldItem);
    switch (e.itemType) {
        case TYPE_ITEM::shield:
            PlaySound_SFX_Pimlo(SoundType::GettingShield);
            break;
        case TYPE_ITEM::score2x:
            PlaySound_SFX_Pimlo(SoundType::GettingScore2X);
            break;
        case TYPE_ITEM::magnet:
            PlaySound_SFX_Pimlo(SoundType::GettingMagnet);
            break;
        case TYPE_ITEM::giant:
            PlaySound_SFX_Pimlo(SoundType::GettingGiant);
            break;
        default:
            break;
    }
}

void SoundManager::OnNitro(EFeverEvent& e) {
    if (e.type == FEVER_END) return StopItemUsingSound();
    PlaySound_SFX_Pimlo(SoundType::FeverStart);
    PlayItemUsingSound(SoundType::UsingFever);
}

void SoundManager::OnStartItem(EParamEvent& e) {
    PlayItemUsingSound(e.type == START_SHIELD    ? SoundType::UsingShield
                       : e.type == START_GIANT   ? SoundType::UsingGiant
                       : e.type == START_SCORE2x ? SoundType::UsingScore2x
                                                 : SoundType::UsingMagnet);
}

void SoundManager::OnEndItem(EParamEvent&) { StopItemUsingSound(); }

}  // namespace pimlo
