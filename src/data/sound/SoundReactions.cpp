/*
 * Turns events from the dispatcher G::ED into calls on the SoundManager. ReactToEvents creates a
 * Reactions object, whose constructor subscribes to everything in four groups: scenes and panels,
 * the course of a game, the road, and items. Events that need just one fixed sound go through the
 * table soundOf, which Answer fills and OnAnswered reads; the others have handlers that look at
 * the event's fields. The car from CAR_INIT is kept as well, because footsteps depend on it later.
 * No handler enforces an order: sounds are created, started and stopped simply as the events
 * arrive.
 */
#include "data/sound/SoundReactions.h"
#include <map>
#include "core/G.h"
#include "core/constants/Constants.h"
#include "core/constants/TYPE_POPUP.h"
#include "core/events/EventDispatcher.h"
#include "data/sound/ObstacleSfxRepository.h"
#include "data/sound/SoundManager.h"
#include "data/sound/SoundSurroundings.h"

namespace pimlo {
namespace {

using enum PimloEventType;

// Asked by both the opening and the closing handler, so a panel of the silent kind makes no sound
// in either direction.
bool CanPlayingSfxPopupOpenClose(TYPE_POPUP type) { return !Constants::Is(type, PanelKind::silent); }

// The first group of popups shares PopupReward, the two error popups share Move, and a type
// without a case gets PopupOpen. A new popup therefore needs a case only if it should sound
// different.
SoundType GetPopupOpenSfx(TYPE_POPUP type) {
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

class Reactions : public engine::Object {
public:
    explicit Reactions(SoundManager& sounds) : sounds(sounds) {
        ListenToScenesAndPanels();
        ListenToTheGame();
        ListenToTheRoad();
        ListenToItems();
    }

private:
    // ---- events that only play one sound

    template <class E>
    void Answer(std::initializer_list<std::pair<PimloEventType, SoundType>> answers) {
        // The sound is entered before the listener is added, so the at() in OnAnswered finds an
        // entry for each event registered here. E must be the class with which the event is
        // dispatched, since the reaction receives it as E&.
        for (auto [event, sound] : answers) {
            soundOf[event] = sound;
            Listen(event, &Reactions::OnAnswered<E>);
        }
    }
    template <class E>
    void OnAnswered(E& e) {
        // The event class picks the call: answers to an EUIEvent play as UI sounds, those to other
        // event classes as Pimlo sounds. HIT_SPIN_ARROW, for example, is in the EUIEvent list, so
        // HitSpinArrow goes to PlaySound_SFX_UI.
        if constexpr (std::is_same_v<E, EUIEvent>)
            sounds.PlaySound_SFX_UI(soundOf.at(e.type));
        else
            sounds.PlaySound_SFX_Pimlo(soundOf.at(e.type));
    }
    template <class E>
    void Listen(PimloEventType event, void (Reactions::*reaction)(E&)) {
        G::ED->AddEventListener(event, this, reaction);
    }

    // ---- scenes and panels

    void ListenToScenesAndPanels() {
        Listen(SCENE_CHANGE, &Reactions::OnChangeScene);
        Listen(CHANGE_BGM_VOLUME, &Reactions::OnChangeBgmVolume);
        Listen(CHANGE_SFX_VOLUME, &Reactions::OnChangeSfxVolume);
        Listen(CLICK_EXIT_INGAME, &Reactions::OnClickExitInGame);
        Listen(PLAY_SFX_UI, &Reactions::OnPlaySfx_UI);
        Listen(START_POPUP_OPENING_TWEEN, &Reactions::OnStartOpeningPopup);
        Listen(START_POPUP_CLOSING_TWEEN, &Reactions::OnStartClosingPopup);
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
    }
    void OnChangeScene(ESceneEvent& e) { sounds.ChangeScene(e.sceneType); }
    void OnChangeBgmVolume(EUIEvent&) { sounds.ReadBgmVolume(); }
    void OnChangeSfxVolume(EUIEvent&) { sounds.ReadSfxVolume(); }
    void OnClickExitInGame(EUIEvent&) { sounds.RemoveAllSfx(); }
    void OnPlaySfx_UI(EUIEvent& e) { sounds.PlaySound_SFX_UI(e.soundType); }
    void OnStartOpeningPopup(EUIEvent& e) {
        if (CanPlayingSfxPopupOpenClose(e.popupType)) sounds.PlaySound_SFX_UI(GetPopupOpenSfx(e.popupType));
    }
    void OnStartClosingPopup(EUIEvent& e) {
        if (CanPlayingSfxPopupOpenClose(e.popupType)) sounds.PlaySound_SFX_UI(SoundType::PopupClose);
    }

    // ---- the course of a game

    void ListenToTheGame() {
        Listen(COMPLETE_INGAME_STAGE_LOAD, &Reactions::OnCompleteInGameStageLoad);
        Listen(CAR_INIT, &Reactions::OnPimloInit);
        Listen(GAME_START, &Reactions::OnGameStart);
        // Failing is split over two events: GAME_OVER_FX picks the crash, fall or empty-energy
        // sound, and INGAME_FAIL stops the loops through the same handler as INGAME_CLEAR.
        Listen(GAME_OVER_FX, &Reactions::OnDamage);
        Listen(INGAME_CLEAR, &Reactions::OnInGameEnd);
        Listen(INGAME_FAIL, &Reactions::OnInGameEnd);
        Answer<EGameEvent>({
            {CHANGE_STAGE, SoundType::ScenePortal},
            {ENERGY_EMPTY, SoundType::OutOfGas},
            {BATTERY_REVIVE_SHOW, SoundType::CheckPointApper},
            {FIRE_SIGN_RESULT, SoundType::SignResult},
            {FIRE_SIGN_RESULT_FANFARE, SoundType::SignResultFanfare},
        });
        Answer<EBatteryEvent>({{ENERGY_ONE_REMAIN, SoundType::EnergyOneRemain}});
    }
    void OnCompleteInGameStageLoad(EGameEvent&) { sounds.CreateInGameSounds(); }
    // The assignment inside the argument keeps the car for IsGiant and passes the same reference
    // to the manager. Each CAR_INIT replaces the car, so later footsteps ask about the newest one.
    void OnPimloInit(EGameEvent& e) { sounds.CreateSfxRepositories(carCtrl = e.carActor); }
    void OnGameStart(EGameEvent&) { sounds.PlayInGameSounds(); }
    void OnInGameEnd(EGameEvent&) { sounds.StopAllLoopingSound(); }
    void OnDamage(EGameEvent& e) {
        // wrongRoad and hitWall share the crash sound. A type without a case stays silent here.
        switch (e.gameoverType) {
            case TYPE_GAMEOVER::wrongRoad:
            case TYPE_GAMEOVER::hitWall:
                sounds.PlaySound_SFX_Pimlo(SoundType::StageFailCrash);
                break;
            case TYPE_GAMEOVER::falling:
                sounds.PlaySound_SFX_Pimlo(SoundType::StageFailFall);
                break;
            case TYPE_GAMEOVER::emptyEnergy:
                sounds.PlaySound_SFX_Pimlo(SoundType::StageFailOilEmpty);
                break;
            default:
                break;
        }
    }

    // ---- the car and what it meets

    void ListenToTheRoad() {
        Listen(JUMP, &Reactions::OnJump);
        Listen(TURN, &Reactions::OnTurn);
        Listen(TURN_NOT_FIRST, &Reactions::OnTurnNotFirst);
        Listen(COMBO, &Reactions::OnCombo);
        Listen(PAUSE_START, &Reactions::OnPauseStart);
        Listen(PAUSE_END, &Reactions::OnPauseEnd);
        Listen(TELEPORT_START, &Reactions::OnTeleportStart);
        Listen(TELEPORT_END, &Reactions::OnTeleportEnd);
        Listen(PLAY_ANI_SOUND, &Reactions::OnPlayAniSound);
        Listen(PLAY_FOOT_STEP_LEFT_SOUND, &Reactions::OnPlayFootStepLeftSound);
        Listen(PLAY_FOOT_STEP_RIGHT_SOUND, &Reactions::OnPlayFootStepRightSound);
        Listen(INIT_OBSTACLE, &Reactions::OnInitObstacle);
        // Shares the handler of INIT_OBSTACLE, so the sounds listed by either event end up in
        // ObstacleSfxRepository, while those of INIT_GIMMICK go to GimmickSfxRepository.
        Listen(INIT_OBSTACLE_CONTROL, &Reactions::OnInitObstacle);
        Listen(INIT_GIMMICK, &Reactions::OnInitGimmick);
        Listen(PLAY_ANI_SOUND_OBSTACLE, &Reactions::OnPlayAniSoundObstacle);
        Listen(HIT_OBSTACLE, &Reactions::OnEvent_HitObstacle);
        Listen(CRASH_OBSTACLE, &Reactions::OnEvent_CrashObstacle);
        Listen(PRESS_OBSTACLE, &Reactions::OnEvent_PressObstacle);
        Answer<EActionEvent>({
            {CHECK_POINT, SoundType::CheckPoint},
            {CHECK_POINT_LEFT_ON, SoundType::CheckPointLeftOn},
            {CHECK_POINT_RIGHT_ON, SoundType::CheckPointRightOn},
        });
        Answer<EGameEvent>({
            {PLAY_FOOT_STEP_SOUND, SoundType::FootStep},
            {START_FLYING_BY_OBSTACLE, SoundType::StartFlyingByObstacle},
            {END_CHANGING_OBSTACLE_INTO_ITEM, SoundType::ObstacleToItem},
        });
        Answer<EHitObstacleEvent>({{IGNORE_OBSTACLE, SoundType::IgnoreObstacle}});
    }
    void OnJump(EJumpEvent& e) { sounds.PlaySound_SFX_Pimlo(e.isMulti ? SoundType::DoubleJump : SoundType::Jump); }
    void OnTurn(EActionEvent& e) { PlayGrade(e.result, SoundType::SignBad, SoundType::SignNormal, SoundType::SignBest); }
    void OnTurnNotFirst(EActionEvent& e) {
        PlayGrade(e.result, SoundType::SignBadNotFirst, SoundType::SignNormalNotFirst, SoundType::SignBestNotFirst);
    }
    // Maps the event's plain int to one of the three sounds that the caller offers. A result that
    // matches none of the three grades plays nothing, as the switch has no default.
    void PlayGrade(int result, SoundType bad, SoundType good, SoundType great) {
        switch (ACTION_RESULT(result)) {
            case ACTION_RESULT::bad:
                sounds.PlaySound_SFX_Pimlo(bad);
                break;
            case ACTION_RESULT::good:
                sounds.PlaySound_SFX_Pimlo(good);
                break;
            case ACTION_RESULT::great:
                sounds.PlaySound_SFX_Pimlo(great);
                break;
        }
    }
    void OnCombo(EActionEvent& e) { sounds.PlaySound_SFX_Combo(e.combo); }
    // A single sound marks the start, then a loop runs until PAUSE_END stops it. INGAME_CLEAR and
    // INGAME_FAIL end it too, since they stop all looping sounds.
    void OnPauseStart(EActionEvent&) {
        sounds.PlaySound_SFX_Pimlo(SoundType::SignPause);
        sounds.PlayLoopingSound(SoundType::Pause);
    }
    void OnPauseEnd(EActionEvent&) { sounds.StopLoopingSound(SoundType::Pause); }
    void OnTeleportStart(EActionEvent&) { sounds.PlayTeleportSound(); }
    void OnTeleportEnd(EActionEvent&) { sounds.StopTeleportSound(); }

    void OnPlayAniSound(EGameEvent& e) {
        // ANI_SOUND_TYPE counts from FootStep = 0, so FootStep_R = 2 picks the third entry. None
        // is -1 and would read before the array, hence the test below. A new value in the enum
        // needs an entry at the same position.
        static constexpr SoundType steps[] = {SoundType::FootStep, SoundType::FootStep_L, SoundType::FootStep_R};  // by ANI_SOUND_TYPE
        if (e.aniSoundType != ANI_SOUND_TYPE::None) sounds.PlaySound_SFX_Pimlo(steps[int(e.aniSoundType)]);
    }
    void OnPlayFootStepLeftSound(EGameEvent&) {
        sounds.PlaySound_SFX_Pimlo(IsGiant() ? SoundType::FootStep_L_Giant : SoundType::FootStep_L);
    }
    void OnPlayFootStepRightSound(EGameEvent&) {
        sounds.PlaySound_SFX_Pimlo(IsGiant() ? SoundType::FootStep_R_Giant : SoundType::FootStep_R);
    }
    // Asks at each left or right footstep instead of remembering START_GIANT and END_GIANT, so no
    // flag has to be kept in step with them. Before the first CAR_INIT carCtrl is still empty; the
    // default SoundSurroundingsImpl answers false for whatever it is given.
    bool IsGiant() const { return SoundSurroundings::impl->IsGiant(carCtrl); }

    // A null list means that there is nothing to register.
    void OnInitObstacle(EGameEvent& e) {
        if (e.soundTypeList) ObstacleSfxRepository::instance().AddSfx(*e.soundTypeList);
    }
    void OnInitGimmick(EGameEvent& e) {
        if (e.soundTypeList) GimmickSfxRepository::instance().AddSfx(*e.soundTypeList);
    }
    void OnPlayAniSoundObstacle(EGameEvent& e) { sounds.PlaySound_SFX_Obstacle(e.soundType, e.trans.Get()); }
    void OnEvent_PressObstacle(EHitObstacleEvent& e) { sounds.PlaySound_SFX_Obstacle(e.soundType); }
    void OnEvent_HitObstacle(EHitObstacleEvent& e) {
        if (e.gfx != TYPE_OBSTACLE_GFX::none) sounds.PlaySound_SFX_Pimlo(SoundType::ObstacleHit);
    }
    void OnEvent_CrashObstacle(EHitObstacleEvent& e) {
        if (e.fever) sounds.PlaySound_SFX_Pimlo(SoundType::FeverHit);
    }

    // ---- items

    void ListenToItems() {
        Listen(FIELD_ITEM, &Reactions::OnGetItem);
        Listen(FEVER_START, &Reactions::OnNitro);
        Listen(FEVER_END, &Reactions::OnNitro);
        for (PimloEventType start : {START_SHIELD, START_GIANT, START_SCORE2x, START_MAGNET}) Listen(start, &Reactions::OnStartItem);
        for (PimloEventType end : {END_SHIELD, END_GIANT, END_SCORE2x, END_MAGNET}) Listen(end, &Reactions::OnEndItem);
        Answer<EHitItemEvent>({
            {SCORE, SoundType::GettingScoreItem},
            {BIG_SCORE, SoundType::GettingBigScoreItem},
            {BATTERY, SoundType::GettingHeart},
            {COIN, SoundType::GettingCoin},
            {BIG_COIN, SoundType::GettingBigCoin},
        });
    }
    // Plays the general pickup sound for a field item of any type, then a second one for the four
    // types listed. Other types get the first sound only.
    void OnGetItem(EHitItemEvent& e) {
        sounds.PlaySound_SFX_Pimlo(SoundType::GettingFieldItem);
        switch (e.itemType) {
            case TYPE_ITEM::shield:
                sounds.PlaySound_SFX_Pimlo(SoundType::GettingShield);
                break;
            case TYPE_ITEM::score2x:
                sounds.PlaySound_SFX_Pimlo(SoundType::GettingScore2X);
                break;
            case TYPE_ITEM::magnet:
                sounds.PlaySound_SFX_Pimlo(SoundType::GettingMagnet);
                break;
            case TYPE_ITEM::giant:
                sounds.PlaySound_SFX_Pimlo(SoundType::GettingGiant);
                break;
            default:
                break;
        }
    }
    void OnNitro(EFeverEvent& e) {
        // FEVER_START and FEVER_END both arrive here. The end only stops the sound of the item in
        // use, and the early return keeps the start sounds from playing again.
        if (e.type == FEVER_END) return sounds.StopItemUsingSound();
        sounds.PlaySound_SFX_Pimlo(SoundType::FeverStart);
        sounds.PlayItemUsingSound(SoundType::UsingFever);
    }
    // The last branch needs no test because only four start events are registered: what is not
    // shield, giant or double score must be START_MAGNET. A fifth event added to that list would
    // sound like the magnet until it gets its own branch.
    void OnStartItem(EParamEvent& e) {
        sounds.PlayItemUsingSound(e.type == START_SHIELD    ? SoundType::UsingShield
                                  : e.type == START_GIANT   ? SoundType::UsingGiant
                                  : e.type == START_SCORE2x ? SoundType::UsingScore2x
                                                            : SoundType::UsingMagnet);
    }
    void OnEndItem(EParamEvent&) { sounds.StopItemUsingSound(); }

    // Not owned: the manager must outlive this object, since the handlers use it whenever an event
    // arrives.
    SoundManager& sounds;
    // Set by CAR_INIT and held as an engine::Ref, as the car may be destroyed while this object
    // lives on.
    engine::Ref<CarActor> carCtrl;
    // One sound per event type, shared by all event classes: entering an event a second time
    // replaces its sound.
    std::map<PimloEventType, SoundType> soundOf;
};

}  // namespace

std::unique_ptr<engine::Object> ReactToEvents(SoundManager& sounds) { return std::make_unique<Reactions>(sounds); }

}  // namespace pimlo
