/*
 * Each factory fetches a free payload from the pool of its class, sets the type, writes the values
 * that belong to this event and returns a reference for the dispatcher. The call passes through a
 * private getter such as GetUIEvent(), which knows the pool. Many event types share a payload
 * class and even fields such as `id`, `num` and `trans`, so a listener has to check the type
 * before it reads a value. Fields that a factory does not write keep what the payload held before,
 * which is why payloads are reset between uses.
 */
#pragma once
#include <array>
#include <string_view>
#include <vector>
#include "core/events/EventDispatcher.h"

namespace pimlo {

/// Creates events: `G::DispatchEvent(EventCreator::GameOverEvent(pos, TYPE_GAMEOVER::falling));`
/// Payloads are pooled, so that a running game does not allocate memory. Dispatch each one at once: until its dispatch begins it counts as
/// free, and the next call may return it again.
class EventCreator {
    using Vec3 = engine::Vec3;
    using JsonValue = engine::JsonValue;
    using SceneObject = engine::SceneObject;
    // Shortens the parameter lists. The alias is private, yet callers can pass an engine::Ref,
    // because access control applies to the name and not to the type behind it.
    template <class T>
    using Ref = engine::Ref<T>;
    using enum PimloEventType;

public:
    using Pool = std::vector<std::unique_ptr<EventBase>>;

    /// Fills each empty pool with five payloads.
    static void Init();
    /// Resets all payloads except those that are being dispatched; these are reset after their dispatch.
    static void Clear();
    // Returns pointers to the pools themselves, so that Clear() can reset the payloads in place.
    // The array size is the number of payload classes: a new class needs a pool, an entry in this
    // list and a larger size.
    static std::array<Pool*, 13> GetAllEventList();

    // clang-format off
    // EGameEvent
    static EGameEvent& GameReadyEvent(bool isFirst) { auto& e = GetGameEvent(GAME_READY); e.isFirst = isFirst; return e; }
    // Dispatch this event before GameOverFxEvent() is called. Both use the game pool, so the
    // second call would otherwise receive the same payload and turn its type from GAME_OVER into
    // GAME_OVER_FX.
    static EGameEvent& GameOverEvent(Vec3 pos, TYPE_GAMEOVER gameoverType) {
        auto& e = GetGameEvent(GAME_OVER);
        e.pos = pos;
        e.gameoverType = gameoverType;
        return e;
    }
    static EGameEvent& GameOverFxEvent(Vec3 pos, TYPE_GAMEOVER gameoverType) {
        auto& e = GetGameEvent(GAME_OVER_FX);
        e.pos = pos;
        e.gameoverType = gameoverType;
        return e;
    }
    // This event and the four after it store a position in `pos` and differ in nothing but their
    // type.
    static EGameEvent& LapEndEvent(Vec3 pos) { auto& e = GetGameEvent(LAP_END); e.pos = pos; return e; }
    static EGameEvent& BatteryReviveEvent(Vec3 pos) { auto& e = GetGameEvent(BATTERY_REVIVE); e.pos = pos; return e; }
    static EGameEvent& BatteryReviveShowEvent(Vec3 pos) { auto& e = GetGameEvent(BATTERY_REVIVE_SHOW); e.pos = pos; return e; }
    static EGameEvent& ReviveEvent(Vec3 pos) { auto& e = GetGameEvent(REVIVE); e.pos = pos; return e; }
    static EGameEvent& ReviveGhostEvent(Vec3 pos) { auto& e = GetGameEvent(REVIVE_GHOST); e.pos = pos; return e; }
    // byEndSign tells an end at the end sign from any other end, which the type GAME_END does not
    // show.
    static EGameEvent& GameEndEvent(Vec3 pos, bool byEndSign) { auto& e = GetGameEvent(GAME_END); e.pos = pos; e.byEndSign = byEndSign; return e; }
    // Despite its name, the parameter is a CarActor and goes into `carActor`. A listener for
    // CAR_INIT must read that field, whereas GHOST_INIT and ROAD_PATH_INIT fill `carControl`.
    static EGameEvent& CarInitEvent(Ref<CarActor> carControl) { auto& e = GetGameEvent(CAR_INIT); e.carActor = carControl; return e; }
    static EGameEvent& GhostInitEvent(Ref<CarControl> carControl) { auto& e = GetGameEvent(GHOST_INIT); e.carControl = carControl; return e; }
    static EGameEvent& RoadPathInit(int roadPathNum, Ref<CarControl> carControl, Ref<RoadPathChecker> roadPathChecker) {
        auto& e = GetGameEvent(ROAD_PATH_INIT);
        e.roadPathNum = roadPathNum;
        e.carControl = carControl;
        e.roadPathChecker = roadPathChecker;
        return e;
    }
    // The index travels in `roadPathNum`, the field that RoadPathInit() uses for its own number,
    // so what the field means depends on the event type. No car or checker is sent here; a
    // listener has to keep them from ROAD_PATH_INIT.
    static EGameEvent& ArriveToRoadPath(int idx) { auto& e = GetGameEvent(ARRIVE_TO_ROAD_PATH); e.roadPathNum = idx; return e; }
    // The two flags are independent, so a series with a single result can be marked as both first
    // and final. `isFirst` is also the field of GAME_READY.
    static EGameEvent& FireSignResult(bool first, bool final) {
        auto& e = GetGameEvent(FIRE_SIGN_RESULT);
        e.isFirst = first;
        e.isFinal = final;
        return e;
    }
    // The payload receives the address of the sound list and not its contents. The vector must
    // therefore stay alive and in place until the dispatch is over. A null pointer is passed on
    // unchecked.
    static EGameEvent& InitObstacle(Ref<Obstacle> obstacle, const std::vector<SoundType>* soundTypeList) {
        auto& e = GetGameEvent(INIT_OBSTACLE);
        e.obstacle = obstacle;
        e.soundTypeList = soundTypeList;
        return e;
    }
    // Sends a sound list without an obstacle, so a listener must not expect `obstacle` to be set
    // for INIT_OBSTACLE_CONTROL. The list has to outlive the dispatch, as in InitObstacle().
    static EGameEvent& InitObstacleControl(const std::vector<SoundType>* soundTypeList) {
        auto& e = GetGameEvent(INIT_OBSTACLE_CONTROL);
        e.soundTypeList = soundTypeList;
        return e;
    }
    // Carries the same data as InitObstacleControl() with the same demand on the lifetime of the
    // list; the type alone shows that gimmicks are meant.
    static EGameEvent& InitGimmick(const std::vector<SoundType>* soundTypeList) {
        auto& e = GetGameEvent(INIT_GIMMICK);
        e.soundTypeList = soundTypeList;
        return e;
    }
    static EGameEvent& CreateBulletControl(Ref<BulletControlBase> bulletControl) {
        auto& e = GetGameEvent(CREATE_BULLET_CONTROL);
        e.bulletControl = bulletControl;
        return e;
    }
    // The scene object travels in `trans`. PLAY_ANI_SOUND_OBSTACLE uses the same field for its
    // pivot, so the type decides whose object it is.
    static EGameEvent& StartFinishAttackToBoss(Ref<SceneObject> pimlo) {
        auto& e = GetGameEvent(START_FINISH_ATTACK_TO_BOSS);
        e.trans = pimlo;
        return e;
    }
    // The event type is CREATE_ACTION_TUTORIAL, which differs from the name of the method. A
    // search for listeners has to use the type.
    static EGameEvent& CreateSignTutorial_2(Ref<SignTutorial2> signTutorial2) {
        auto& e = GetGameEvent(CREATE_ACTION_TUTORIAL);
        e.signTutorial2 = signTutorial2;
        return e;
    }
    // Fills `aniSoundType`, while PlayAniSoundObstacle() fills `soundType`. The two fields have
    // different enum types, and each event leaves the other field unwritten.
    static EGameEvent& AniSoundEvent(ANI_SOUND_TYPE aniSoundType) { auto& e = GetGameEvent(PLAY_ANI_SOUND); e.aniSoundType = aniSoundType; return e; }
    static EGameEvent& PlayAniSoundObstacle(SoundType soundType, Ref<SceneObject> pivot) {
        auto& e = GetGameEvent(PLAY_ANI_SOUND_OBSTACLE);
        e.soundType = soundType;
        e.trans = pivot;
        return e;
    }
    // The factory changes no clock itself. It puts the new scale into the payload, and listeners
    // have to apply it.
    static EGameEvent& ChangeGameTimeScale(float timeScale) { auto& e = GetGameEvent(CHANGE_GAME_TIME_SCALE); e.timeScale = timeScale; return e; }
    // The flag holds the new state, so one type covers both directions. GAME_PAUSE and
    // GAME_RESUME, in contrast, are two types without data, and this call creates neither of them.
    static EGameEvent& ChangeGamePauseState(bool pause) { auto& e = GetGameEvent(CHANGE_GAME_PAUSE_STATE); e.pause = pause; return e; }
    static EGameEvent& ChangeObstacleIntoItem(Vec3 pos) { auto& e = GetGameEvent(CHANGE_OBSTACLE_INTO_ITEM); e.pos = pos; return e; }
    // From here to the end of the group the events consist of their type alone. A listener must
    // not read `pos` or other values from them.
    static EGameEvent& EnergyEmpty() { return GetGameEvent(ENERGY_EMPTY); }
    static EGameEvent& GameSettingChangeEvent() { return GetGameEvent(SETTING_CHANGED); }
    static EGameEvent& GameStartEvent() { return GetGameEvent(GAME_START); }
    static EGameEvent& GamePauseEvent() { return GetGameEvent(GAME_PAUSE); }
    static EGameEvent& GameResumeEvent() { return GetGameEvent(GAME_RESUME); }
    static EGameEvent& ChangeStageEvent() { return GetGameEvent(CHANGE_STAGE); }
    static EGameEvent& FootStepAniSoundEvent() { return GetGameEvent(PLAY_FOOT_STEP_SOUND); }
    static EGameEvent& FootStepLeftAniSoundEvent() { return GetGameEvent(PLAY_FOOT_STEP_LEFT_SOUND); }
    static EGameEvent& FootStepRightAniSoundEvent() { return GetGameEvent(PLAY_FOOT_STEP_RIGHT_SOUND); }
    static EGameEvent& FireSignResultFanfare() { return GetGameEvent(FIRE_SIGN_RESULT_FANFARE); }
    static EGameEvent& InGameClear() { return GetGameEvent(INGAME_CLEAR); }
    static EGameEvent& InGameFail() { return GetGameEvent(INGAME_FAIL); }
    static EGameEvent& CompleteInGameStageLoad() { return GetGameEvent(COMPLETE_INGAME_STAGE_LOAD); }
    static EGameEvent& StartFlyingByObstacle() { return GetGameEvent(START_FLYING_BY_OBSTACLE); }
    static EGameEvent& CrashFinishAttackToBoss() { return GetGameEvent(CRASH_FINISH_ATTACK_TO_BOSS); }
    static EGameEvent& EndBossClearAct() { return GetGameEvent(END_BOSS_CLEAR_ACT); }
    static EGameEvent& EndChangingObstacleIntoItem() { return GetGameEvent(END_CHANGING_OBSTACLE_INTO_ITEM); }

    // EActionEvent
    static EActionEvent& ActionTurnEvent(Vec3 pos, int result, int result10, bool isPerfectAction) {
        // `result` and `result10` are neighbouring parameters of type int, so the compiler cannot
        // notice swapped arguments.
        auto& e = GetActionEvent(TURN);
        e.pos = pos;
        e.result = result;
        e.result10 = result10;
        e.isPerfectAction = isPerfectAction;
        return e;
    }
    // Writes `result` alone. A listener that treats TURN and TURN_NOT_FIRST in one branch must not
    // read the position, `result10` or `isPerfectAction` here.
    static EActionEvent& ActionTurnNotFirst(int result) { auto& e = GetActionEvent(TURN_NOT_FIRST); e.result = result; return e; }
    static EActionEvent& ActionComboEvent(Vec3 pos, int combo) { auto& e = GetActionEvent(COMBO); e.pos = pos; e.combo = combo; return e; }
    // Gives the place but no count. A listener that wants to show the lost combo has to remember
    // the number from the last COMBO event.
    static EActionEvent& ActionComboFailEvent(Vec3 pos) { auto& e = GetActionEvent(COMBO_FAIL); e.pos = pos; return e; }
    static EActionEvent& ActionPauseStartEvent(Vec3 pos) { auto& e = GetActionEvent(PAUSE_START); e.pos = pos; return e; }
    static EActionEvent& ActionTeleportStartEvent(Vec3 pos) { auto& e = GetActionEvent(TELEPORT_START); e.pos = pos; return e; }
    static EActionEvent& ActionCheckPointEvent(Vec3 signPos) { auto& e = GetActionEvent(CHECK_POINT); e.pos = signPos; return e; }
    // The end events of pause and teleport bring no position, unlike their start events. If the
    // place matters at the end, keep it from PAUSE_START or TELEPORT_START.
    static EActionEvent& ActionPauseEndEvent() { return GetActionEvent(PAUSE_END); }
    static EActionEvent& ActionTeleportEndEvent() { return GetActionEvent(TELEPORT_END); }
    // The side is part of the type and not a field, so a listener for both sides has to handle two
    // types.
    static EActionEvent& CheckPointLeftOn() { return GetActionEvent(CHECK_POINT_LEFT_ON); }
    static EActionEvent& CheckPointRightOn() { return GetActionEvent(CHECK_POINT_RIGHT_ON); }
    static EActionEvent& StartUnBeatablePimlo() { return GetActionEvent(START_UNBEATABLE_PIMLO); }
    static EActionEvent& EndUnBeatablePimlo() { return GetActionEvent(END_UNBEATABLE_PIMLO); }

    // EJumpEvent
    static EJumpEvent& JumpEvent(Vec3 pos, bool isMulti) { auto& e = GetJumpEvent(JUMP); e.pos = pos; e.isMulti = isMulti; return e; }

    // EFeverEvent
    static EFeverEvent& FeverStartEvent(Vec3 pos, float duration) {
        // `duration` is information for listeners. No timer starts here, and the end has to be
        // announced with FeverEndEvent().
        auto& e = GetFeverEvent(FEVER_START);
        e.pos = pos;
        e.duration = duration;
        return e;
    }
    static EFeverEvent& FeverEndEvent() { return GetFeverEvent(FEVER_END); }

    // EBatteryEvent
    static EBatteryEvent& BatteryChargeEvent(int amount) { auto& e = GetBatteryEvent(BATTERY_CHARGE); e.amount = amount; return e; }
    // The amount is passed on without a change of sign, in the field that charging uses too.
    // BatteryDamageEvent(2) sends 2 with BATTERY_DAMAGE, so the listener has to subtract.
    static EBatteryEvent& BatteryDamageEvent(int amount) { auto& e = GetBatteryEvent(BATTERY_DAMAGE); e.amount = amount; return e; }
    // Comes as an EBatteryEvent, whereas ENERGY_EMPTY comes as an EGameEvent. Code that handles
    // both needs a cast to a different class for each.
    static EBatteryEvent& EnergyOneRemain() { return GetBatteryEvent(ENERGY_ONE_REMAIN); }

    // EScoreEvent
    static EScoreEvent& ScoreEvent(Vec3 pos, int total, int added) {
        // `total` stands before `added`, and both are int, so a call with swapped numbers compiles
        // without complaint.
        auto& e = GetScoreEvent(INCR_SCORE);
        e.pos = pos;
        e.total = total;
        e.added = added;
        return e;
    }
    // Shares its pool with ScoreEvent(). If a score event is created and then this one before the
    // first is dispatched, both references name one payload, which now says INCR_COIN and holds
    // the coin numbers. A StarEvent() in between would do no harm, since it has another pool.
    static EScoreEvent& CoinEvent(Vec3 pos, int total, int added) {
        auto& e = GetScoreEvent(INCR_COIN);
        e.pos = pos;
        e.total = total;
        e.added = added;
        return e;
    }
    // Has no position, because the bonus is reported without a place in the world. The flags go
    // into `first` and `final`, not into `isFirst` and `isFinal` as in FireSignResult(), since
    // this is another payload class.
    static EScoreEvent& BonusScoreEvent(int total, int added, bool first, bool final) {
        auto& e = GetScoreEvent(INCR_BONUS_SCORE);
        e.total = total;
        e.added = added;
        e.first = first;
        e.final = final;
        return e;
    }

    // EMissionEvent
    static EMissionEvent& StarEvent(int count) { auto& e = GetMissionEvent(STAR); e.count = count; return e; }

    // EParamEvent
    /// `type` names the car effect: "fever", "shield", "giant".
    static EParamEvent& CarParamChangeEvent(std::string_view type, bool isStart) {
        // One factory serves both ends of an effect, and `paramName` tells which effect it is.
        // CarParamChangeEvent("giant", false) yields PARAM_END with the name "giant".
        auto& e = GetParamEvent(isStart ? PARAM_START : PARAM_END);
        e.paramName = type;
        return e;
    }
    // This event and those after it in the group name the effect by their type and leave
    // `paramName` unwritten. START_SHIELD and a PARAM_START named "shield" are separate events:
    // creating one does not create the other.
    static EParamEvent& StartShield() { return GetParamEvent(START_SHIELD); }
    static EParamEvent& EndShield() { return GetParamEvent(END_SHIELD); }
    static EParamEvent& StartGiant() { return GetParamEvent(START_GIANT); }
    static EParamEvent& EndGiant() { return GetParamEvent(END_GIANT); }
    static EParamEvent& StartScore2x() { return GetParamEvent(START_SCORE2x); }
    static EParamEvent& EndScore2x() { return GetParamEvent(END_SCORE2x); }
    static EParamEvent& StartMagnet() { return GetParamEvent(START_MAGNET); }
    static EParamEvent& EndMagnet() { return GetParamEvent(END_MAGNET); }

    // EHitItemEvent
    static EHitItemEvent& HitScoreEvent(Vec3 pos, TYPE_ITEM type) {
        // The item type decides two things at once: scoreBig gives BIG_SCORE with isBig true, and
        // every other value gives SCORE with isBig false. An item that is no score item is not
        // rejected, so callers must pass a fitting type.
        return HitEvent(type == TYPE_ITEM::scoreBig ? BIG_SCORE : SCORE, pos, type, type == TYPE_ITEM::scoreBig);
    }
    static EHitItemEvent& HitCoinEvent(Vec3 pos, TYPE_ITEM type) {
        // Works like HitScoreEvent(): coinBig gives BIG_COIN, every other value COIN. The item
        // type itself is sent along unchanged.
        return HitEvent(type == TYPE_ITEM::coinBig ? BIG_COIN : COIN, pos, type, type == TYPE_ITEM::coinBig);
    }
    // Both battery sizes use the type BATTERY. A listener that cares about the size has to look at
    // `isBig`, whereas score and coin hits show it in the event type as well.
    static EHitItemEvent& HitBatteryEvent(Vec3 pos, TYPE_ITEM type) { return HitEvent(BATTERY, pos, type, type == TYPE_ITEM::batteryBig); }
    static EHitItemEvent& HitItemEvent(Vec3 pos, TYPE_ITEM type, float effDuration) {
        // Does not go through HitEvent(), because it has a duration to store and no size. `isBig`
        // is not written for FIELD_ITEM.
        auto& e = GetHitItemEvent(FIELD_ITEM);
        e.pos = pos;
        e.itemType = type;
        e.effDuration = effDuration;
        return e;
    }
    // Identifies the object by `tid` and leaves `itemType` unwritten, so code that handles
    // FIELD_ITEM and PICKABLE together must choose the field by type.
    static EHitItemEvent& HitPickableEvent(Vec3 pos, int tid) { auto& e = GetHitItemEvent(PICKABLE); e.pos = pos; e.tid = tid; return e; }

    // EHitObstacleEvent
    static EHitObstacleEvent& IgnoreObstacleEvent(Vec3 pos, int gid, int tid) {
        // The obstacle events take `gid` before `tid`. Both are int, so keep this order at each
        // call; a mix-up is not detected.
        auto& e = GetHitObstacleEvent(IGNORE_OBSTACLE);
        e.pos = pos;
        e.gid = gid;
        e.tid = tid;
        return e;
    }
    // A hit need not cause damage. Listeners have to test `hasDamage` and must not take the type
    // HIT_OBSTACLE as proof of it.
    static EHitObstacleEvent& HitObstacleEvent(Vec3 pos, int gid, int tid, bool hasDamage, TYPE_OBSTACLE_GFX gfx) {
        auto& e = GetHitObstacleEvent(HIT_OBSTACLE);
        e.pos = pos;
        e.gid = gid;
        e.tid = tid;
        e.hasDamage = hasDamage;
        e.gfx = gfx;
        return e;
    }
    static EHitObstacleEvent& ExplosionObstacleEvent(Vec3 pos, int gid, int tid) {
        auto& e = GetHitObstacleEvent(EXPLOSION_OBSTACLE);
        e.pos = pos;
        e.gid = gid;
        e.tid = tid;
        return e;
    }
    // The flag marks a crash during fever. It belongs to the obstacle payload, and no fever event
    // is created here.
    static EHitObstacleEvent& CrashObstacleEvent(Vec3 pos, int gid, int tid, bool fever) {
        auto& e = GetHitObstacleEvent(CRASH_OBSTACLE);
        e.pos = pos;
        e.gid = gid;
        e.tid = tid;
        e.fever = fever;
        return e;
    }
    // The sound is sent as data and not played here, so a listener can play it without looking up
    // the obstacle.
    static EHitObstacleEvent& PressObstacleEvent(Vec3 pos, int gid, int tid, SoundType soundType) {
        auto& e = GetHitObstacleEvent(PRESS_OBSTACLE);
        e.pos = pos;
        e.gid = gid;
        e.tid = tid;
        e.soundType = soundType;
        return e;
    }

    // ESceneEvent
    static ESceneEvent& ChangeSceneEvent(TYPE_SCENE sceneType) { auto& e = GetSceneEvent(SCENE_CHANGE); e.sceneType = sceneType; return e; }

    // ETutorialEvent
    static ETutorialEvent& TutorialActionEvent(TYPE_GAME_TUTORIAL_ACTION actionType) {
        // One event type covers the tutorial actions, and `actionType` tells them apart. A new
        // action therefore needs no new event type, but listeners have to compare the field.
        auto& e = GetTutorialEvent(TUTORIAL_ACTION);
        e.actionType = actionType;
        return e;
    }

    // EUIEvent
    static EUIEvent& OpenPopup(TYPE_POPUP type, Ref<SceneObject> popup) {
        // The scene object is sent with the opening. The other popup events below carry the panel
        // type at most, so a listener that needs the object later has to keep it from here.
        auto& e = GetUIEvent(OPEN_POPUP);
        e.popupType = type;
        e.trans = popup;
        return e;
    }
    // The type is all that identifies the panel. If two panels of one type were open, this event
    // could not tell which of them closed.
    static EUIEvent& ClosePopup(TYPE_POPUP type) { auto& e = GetUIEvent(CLOSE_POPUP); e.popupType = type; return e; }
    static EUIEvent& EndOpeningWholePopup(TYPE_POPUP type) { auto& e = GetUIEvent(END_OPENING_WHOLE_POPUP); e.popupType = type; return e; }
    static EUIEvent& StartClosingWholePopup(TYPE_POPUP type) { auto& e = GetUIEvent(START_CLOSING_WHOLE_POPUP); e.popupType = type; return e; }
    // END_POPUP_OPENING_TWEEN, the event for the end of such a tween, names no panel. A listener
    // that needs to know it must remember the type from this event.
    static EUIEvent& StartPopupOpeningTween(TYPE_POPUP type) { auto& e = GetUIEvent(START_POPUP_OPENING_TWEEN); e.popupType = type; return e; }
    static EUIEvent& StartPopupClosingTween(TYPE_POPUP type) { auto& e = GetUIEvent(START_POPUP_CLOSING_TWEEN); e.popupType = type; return e; }
    static EUIEvent& ChangeBgmVolume(float) { return GetUIEvent(CHANGE_BGM_VOLUME); }
    static EUIEvent& ChangeGameQuality(float quality) { auto& e = GetUIEvent(CHANGE_GAME_QUALITY); e.quality = quality; return e; }
    // Carries the same value in the same field as ChangeGameQuality(). The separate type allows a
    // movement of the bar to be announced without announcing a change of quality.
    static EUIEvent& ChangeGameQualityBar(float quality) { auto& e = GetUIEvent(CHANGE_GAME_QUALITY_BAR); e.quality = quality; return e; }
    static EUIEvent& ChangeSfxVolume(float) { return GetUIEvent(CHANGE_SFX_VOLUME); }
    static EUIEvent& ChangeLanguage(std::string_view languageName) { auto& e = GetUIEvent(CHANGE_LANGUAGE); e.languageName = languageName; return e; }
    // Passes the character itself in a field of its own, whereas CHANGE_MY_PIMLO_ON_UI carries no
    // data.
    static EUIEvent& ChangeMyPimloOnStageMap(Ref<CharacterOnStageMap> character) {
        auto& e = GetUIEvent(CHANGE_MY_PIMLO_ON_STAGE_MAP);
        e.characterOnStageMap = character;
        return e;
    }
    static EUIEvent& ChangedCPE(int cpeType) { auto& e = GetUIEvent(CHANGED_CPE); e.cpeType = cpeType; return e; }
    // The payload receives the address of the JSON value. The value must stay alive and unmoved
    // until the dispatch is over, and a listener that needs it later has to copy it. A temporary
    // works if creation and dispatch stand in one expression, because it lives until that
    // expression ends.
    static EUIEvent& CompleteGatcha_Pimlo(const JsonValue& resultJson) {
        auto& e = GetUIEvent(COMPLETE_GATCHA_PIMLO);
        e.gatchatResultJson = &resultJson;
        return e;
    }
    // The same lifetime rule holds as for CompleteGatcha_Pimlo(). Both fill the same field, so the
    // type is what separates a pet result from a pimlo result.
    static EUIEvent& CompleteGatcha_Pet(const JsonValue& resultJson) {
        auto& e = GetUIEvent(COMPLETE_GATCHA_PET);
        e.gatchatResultJson = &resultJson;
        return e;
    }
    static EUIEvent& MoveCharacterOnStageMap(int pathOrder, int stageID, bool usable, bool immediately, engine::Callback<int> onMoveEnd) {
        // Watch the order of the arguments: pathOrder comes before stageID, and usable before
        // immediately. Each pair has one type, so a swap compiles. The callback is handed over in
        // the payload and is not called here.
        auto& e = GetUIEvent(MOVE_CHARACTER_ON_STAGE_MAP);
        e.stageID = stageID;
        e.pathOrder = pathOrder;
        e.usable = usable;
        e.immediately = immediately;
        e.onMoveEnd = onMoveEnd;
        return e;
    }
    // Takes the order of a stage and sends it in `num`, while MoveCharacterOnStageMap() fills
    // `pathOrder` and `stageID`. A stage ID passed to this method would be read as an order.
    static EUIEvent& MoveCharacterOnStageMapTo(int stageOrder) { auto& e = GetUIEvent(MOVE_CHARACTER_ON_STAGE_MAP_TO); e.num = stageOrder; return e; }
    // Reports the stage by its ID. Code that started the move with MoveCharacterOnStageMapTo()
    // holds an order and must convert it before it compares the two.
    static EUIEvent& MoveEndCharacterOnStageMap(int stageID) { auto& e = GetUIEvent(MOVE_END_CHARACTER_ON_STAGE_MAP); e.stageID = stageID; return e; }
    static EUIEvent& ClickLobbyNavigation(LobbySceneType lobbySceneType) {
        auto& e = GetUIEvent(CLICK_LOBBY_NAVIGATION);
        e.lobbySceneType = lobbySceneType;
        return e;
    }
    // Has the same data as ClickLobbyNavigation(). With two types, a change of scene can be
    // announced that no click has caused, so sending one does not replace the other.
    static EUIEvent& ChangeLobbyScene(LobbySceneType lobbySceneType) {
        auto& e = GetUIEvent(CHANGE_LOBBY_SCENE);
        e.lobbySceneType = lobbySceneType;
        return e;
    }
    // Asks for a sound but plays none. Whether something is heard depends on a listener for
    // PLAY_SFX_UI.
    static EUIEvent& PlaySfxUI(SoundType soundType) { auto& e = GetUIEvent(PLAY_SFX_UI); e.soundType = soundType; return e; }
    // Uses `chapterID` and not the general `id`. Stage chapters and crazy chapters are told apart
    // by the event type, since their numbers could be equal.
    static EUIEvent& ClickStageChapter(int chapterID) { auto& e = GetUIEvent(CLICK_STAGE_CHAPTER); e.chapterID = chapterID; return e; }
    static EUIEvent& ClickCrazyChapter(int chapterID) { auto& e = GetUIEvent(CLICK_CRAZY_CHAPTER); e.chapterID = chapterID; return e; }
    static EUIEvent& CreateObjOnCollectionStage(Ref<SceneObject> obj, std::string_view objName, bool usable, bool reward, int pivotIndex, int grade) {
        // The index of the pivot is stored in `id`, a field that click events use for data ids.
        // The object goes into `objTF`, not `trans`. The neighbouring flags usable and reward, and
        // the numbers pivotIndex and grade, can be swapped without a compiler error.
        auto& e = GetUIEvent(CREATE_OBJ_ON_COLLECTION_STAGE);
        e.objTF = obj;
        e.objName = objName;
        e.usable = usable;
        e.reward = reward;
        e.id = pivotIndex;
        e.grade = grade;
        return e;
    }
    static EUIEvent& ToggleKeySendTarget(std::shared_ptr<DUser> userInfo, bool selected) {
        // The pointer was passed by value and is moved on, so the factory does not have to add
        // another reference. `selected` is the resulting state, which means that a listener can
        // set it directly and need not flip its own.
        auto& e = GetUIEvent(TOGGLE_KEY_SEND_TARGET);
        e.userInfo = std::move(userInfo);
        e.selected = selected;
        return e;
    }
    // Three lists report a user with a selection flag: sending keys, invitations and asking for
    // keys. Each has its own type, so that a click in one list is not taken for a click in
    // another.
    static EUIEvent& ClickItem_InvitationView(std::shared_ptr<DUser> userInfo, bool selected) {
        auto& e = GetUIEvent(CLICK_ITEM_INVITATION_VIEW);
        e.userInfo = std::move(userInfo);
        e.selected = selected;
        return e;
    }
    static EUIEvent& ClickItemKeyAskList(std::shared_ptr<DUser> userInfo, bool selected) {
        auto& e = GetUIEvent(CLICK_ITEM_KEY_ASK_LIST);
        e.userInfo = std::move(userInfo);
        e.selected = selected;
        return e;
    }
    static EUIEvent& SuccessAchievementReward(int achievementID) {
        auto& e = GetUIEvent(SUCCESS_ACHIEVEMENT_REWARD);
        e.achievementID = achievementID;
        return e;
    }
    static EUIEvent& SuccessMsgRead(std::string_view msgID) { auto& e = GetUIEvent(SUCCESS_MSG_READ); e.msgID = msgID; return e; }
    // Creates no map. CREATE_CRAZY_MAP carries no data, so a listener that needs the chapter at
    // that point has to keep it from this request.
    static EUIEvent& RequestCreatingCrazyMap(int chapterID) { auto& e = GetUIEvent(REQUEST_CREATING_CRAZY_MAP); e.chapterID = chapterID; return e; }
    // The counter events from here on share the field `num`, and the type is the sole sign of
    // which counter is meant. The number is not compared with an earlier one, so sending the same
    // value twice gives two events.
    static EUIEvent& ChangeNewAchievementNum(int num) { auto& e = GetUIEvent(CHANGE_NEW_ACHIEVEMENT_NUM); e.num = num; return e; }
    static EUIEvent& ChangeNewCompleteCollectionNum(int num) { auto& e = GetUIEvent(CHANGE_NEW_COMPLETED_COLLECTION_NUM); e.num = num; return e; }
    // The counts for pimlos and for pets have types of their own beside the general one. Creating
    // one of the three does not update the others; the caller has to send each that changed.
    static EUIEvent& ChangeNewCompleteCollectionNumPimlo(int num) {
        auto& e = GetUIEvent(CHANGE_NEW_COMPLETED_COLLECTION_NUM_PIMLO);
        e.num = num;
        return e;
    }
    static EUIEvent& ChangeNewCompleteCollectionNumPet(int num) {
        auto& e = GetUIEvent(CHANGE_NEW_COMPLETED_COLLECTION_NUM_PET);
        e.num = num;
        return e;
    }
    static EUIEvent& ChangeLuckySpinNum(int num) { auto& e = GetUIEvent(CHANGE_LUCKY_SPIN_NUM); e.num = num; return e; }
    static EUIEvent& ChangeRaceChallengeNum(int num) { auto& e = GetUIEvent(CHANGE_RACE_CHALLENGE_NUM); e.num = num; return e; }
    static EUIEvent& NoticeAdTicketNum(int num) { auto& e = GetUIEvent(NOTICE_AD_TICKET_NUM); e.num = num; return e; }
    static EUIEvent& ChangeNewFreeEventShopItemNum(int num) { auto& e = GetUIEvent(CHANGE_NEW_FREE_EVENT_SHOP_ITEM_NUM); e.num = num; return e; }
    // The object goes into `objTF`, whereas the popup and tutorial events use `trans`. A listener
    // that reads the wrong one of the two would not see the object.
    static EUIEvent& CreateLobbyPimlo(LobbySceneType lobbySceneType, Ref<SceneObject> pimlo) {
        auto& e = GetUIEvent(CREATE_LOBBY_PIMLO);
        e.lobbySceneType = lobbySceneType;
        e.objTF = pimlo;
        return e;
    }
    static EUIEvent& CreateLobbyPet(LobbySceneType lobbySceneType, Ref<SceneObject> pet) {
        auto& e = GetUIEvent(CREATE_LOBBY_PET);
        e.lobbySceneType = lobbySceneType;
        e.objTF = pet;
        return e;
    }
    // `num` belongs to the given reward type here. Because other events use it for counters, check
    // the event type before adding it to anything.
    static EUIEvent& MoveEndNewClearedMissionIcon(TYPE_REWARD rewardType, int plusNum) {
        auto& e = GetUIEvent(MOVE_END_NEW_CLEARED_MISSION_ICON);
        e.rewardType = rewardType;
        e.num = plusNum;
        return e;
    }
    // Click and focus events both fill `id`, but the callers pass a dataID to one and a pid to the
    // other. Treat them as different kinds of number when looking something up.
    static EUIEvent& ClickPimloShopItem(int dataID) { auto& e = GetUIEvent(CLICK_PIMLO_SHOP_ITEM); e.id = dataID; return e; }
    static EUIEvent& FocusPimloShopItem(int pid) { auto& e = GetUIEvent(FOCUS_PIMLO_SHOP_ITEM); e.id = pid; return e; }
    static EUIEvent& ClickPetShopItem(int dataID) { auto& e = GetUIEvent(CLICK_PET_SHOP_ITEM); e.id = dataID; return e; }
    static EUIEvent& FocusPetShopItem(int pid) { auto& e = GetUIEvent(FOCUS_PET_SHOP_ITEM); e.id = pid; return e; }
    static EUIEvent& ClickCollectionThumbnail(int thumbnailID) { auto& e = GetUIEvent(CLICK_COLLECTION_THUMBNAIL); e.id = thumbnailID; return e; }
    // Adds nothing to a balance by itself. The number is sent unchecked, so zero or a negative
    // value reaches the listeners as it is.
    static EUIEvent& AddCoin(int num) { auto& e = GetUIEvent(ADD_COIN); e.num = num; return e; }
    static EUIEvent& AddCube(int num) { auto& e = GetUIEvent(ADD_CUBE); e.num = num; return e; }
    static EUIEvent& ClosePanelCrazyWorld(int chapterID) { auto& e = GetUIEvent(CLOSE_PANEL_CRAZY_WORLD); e.chapterID = chapterID; return e; }
    // This event and the next send a gid, and the two detail events after them send a pid, all
    // four through `id`. Look at the type before using the number as a key.
    static EUIEvent& ClickGroupBtn(int gid) { auto& e = GetUIEvent(CLICK_GROUP_BTN); e.id = gid; return e; }
    static EUIEvent& ClickGroupListItem(int gid) { auto& e = GetUIEvent(CLICK_GROUP_LIST_ITEM); e.id = gid; return e; }
    static EUIEvent& ClickGroupDetailListItem(int pid) { auto& e = GetUIEvent(CLICK_GROUP_DETAIL_LIST_ITEM); e.id = pid; return e; }
    static EUIEvent& FocusGroupDetailListItem(int pid) { auto& e = GetUIEvent(FOCUS_GROUP_DETAIL_LIST_ITEM); e.id = pid; return e; }
    static EUIEvent& CompleteInvenReward(int pid) { auto& e = GetUIEvent(COMPLETE_INVEN_REWARD); e.id = pid; return e; }
    // The score travels in `num`, since no separate field is filled for it.
    static EUIEvent& UpdateAdvClearScore(int score) { auto& e = GetUIEvent(UPDATE_ADV_CLEAR_SCORE); e.num = score; return e; }
    static EUIEvent& ClickStageWorldItem(int itemDataID) { auto& e = GetUIEvent(CLICK_STAGE_WORLD_ITEM); e.id = itemDataID; return e; }
    // The caller decides by the choice of factory whether the item counts as locked; nothing is
    // looked up here. A listener for CLICK_STAGE_WORLD_ITEM does not receive this type as its own
    // and so need not test for the lock.
    static EUIEvent& ClickStageWorldItemLock(int itemDataID) { auto& e = GetUIEvent(CLICK_STAGE_WORLD_ITEM_LOCK); e.id = itemDataID; return e; }
    static EUIEvent& ClickCrazyWorldItem(int itemDataID) { auto& e = GetUIEvent(CLICK_CRAZY_WORLD_ITEM); e.id = itemDataID; return e; }
    static EUIEvent& ClickCrazyWorldItemLock(int itemDataID) { auto& e = GetUIEvent(CLICK_CRAZY_WORLD_ITEM_LOCK); e.id = itemDataID; return e; }
    static EUIEvent& EnableTutorialFocus(Ref<SceneObject> focusMark, TutorialFocusType focusType) {
        auto& e = GetUIEvent(ENABLE_TUTORIAL_FOCUS);
        e.trans = focusMark;
        e.tutorialFocusType = focusType;
        return e;
    }
    // Names the mark but no focus type. A listener has to match it with the earlier
    // ENABLE_TUTORIAL_FOCUS through the object in `trans`.
    static EUIEvent& DisableTutorialFocus(Ref<SceneObject> focusMark) { auto& e = GetUIEvent(DISABLE_TUTORIAL_FOCUS); e.trans = focusMark; return e; }
    static EUIEvent& ReceiveTotalRaceUserCountFromServer(int totalRaceUserCount) {
        auto& e = GetUIEvent(RECEIVE_TOTAL_RACE_USER_COUNT_FROM_SERVER);
        e.num = totalRaceUserCount;
        return e;
    }
    // From here to the end of the group the events consist of their type alone. The payload may
    // have served another UI event before, so its remaining fields mean nothing to a listener.
    static EUIEvent& EndPopupOpeningTween() { return GetUIEvent(END_POPUP_OPENING_TWEEN); }
    static EUIEvent& ItemInfoOpen() { return GetUIEvent(ITEM_INFO_OPEN); }
    static EUIEvent& ItemInfoClose() { return GetUIEvent(ITEM_INFO_CLOSE); }
    static EUIEvent& StartMoveToWorld() { return GetUIEvent(START_MOVE_TO_WORLD); }
    static EUIEvent& ChangeMyPimloOnUI() { return GetUIEvent(CHANGE_MY_PIMLO_ON_UI); }
    static EUIEvent& ChangeMyPetOnUI() { return GetUIEvent(CHANGE_MY_PET_ON_UI); }
    static EUIEvent& MoveEndPetOnStageMap() { return GetUIEvent(MOVE_END_PET_ON_STAGE_MAP); }
    static EUIEvent& CompleteStageMapCreation() { return GetUIEvent(COMPLETE_STAGE_MAP_CREATION); }
    // Gives a direction and not a target. The listener must know the current lobby scene and
    // decide what happens at either end of the row.
    static EUIEvent& ClickPrevLobbyScene() { return GetUIEvent(CLICK_PREV_LOBBY_SCENE); }
    static EUIEvent& ClickNextLobbyScene() { return GetUIEvent(CLICK_NEXT_LOBBY_SCENE); }
    static EUIEvent& CompleteLobbyInit() { return GetUIEvent(COMPLETE_LOBBY_INIT); }
    static EUIEvent& CompleteLobbyInitAll() { return GetUIEvent(COMPLETE_LOBBY_INIT_ALL); }
    static EUIEvent& ClickLobbyAdvStage() { return GetUIEvent(CLICK_LOBBY_ADV_STAGE); }
    static EUIEvent& HitSpinArrow() { return GetUIEvent(HIT_SPIN_ARROW); }
    static EUIEvent& RemoveAllCollectionObj() { return GetUIEvent(REMOVE_ALL_COLLECTION_OBJ); }
    static EUIEvent& ReceiveCollectionReward() { return GetUIEvent(RECEIVE_COLLECTION_REWARD); }
    static EUIEvent& ToggleKeySendAll() { return GetUIEvent(TOGGLE_KEY_SEND_ALL); }
    // The answer comes as one of two types instead of a flag. A listener that keeps the state has
    // to handle both, or it would miss the change back.
    static EUIEvent& CanKeySendTargetAdd() { return GetUIEvent(CAN_KEY_SEND_TARGET_ADD); }
    static EUIEvent& CannotKeySendTargetAdd() { return GetUIEvent(CAN_NOT_KEY_SEND_TARGET_ADD); }
    static EUIEvent& ClickSelectAllItemInvitationView() { return GetUIEvent(CLICK_SELECT_ALL_ITEM_INVITATION_VIEW); }
    static EUIEvent& CanInvitationTargetAdd() { return GetUIEvent(CAN_INVITATION_TARGET_ADD); }
    static EUIEvent& CannotInvitationTargetAdd() { return GetUIEvent(CAN_NOT_INVITATION_TARGET_ADD); }
    static EUIEvent& ClickSelectAllItemKeyAsk() { return GetUIEvent(CLICK_SELECT_ALL_ITEM_KEY_ASK); }
    static EUIEvent& CanKeyAskTargetAdd() { return GetUIEvent(CAN_KEY_ASK_TARGET_ADD); }
    static EUIEvent& CannotKeyAskTargetAdd() { return GetUIEvent(CAN_NOT_KEY_ASK_TARGET_ADD); }
    // Names no achievement, unlike SuccessAchievementReward(), so a listener cannot learn from the
    // event which request failed. ErrorMsgRead() differs from SuccessMsgRead() in the same way.
    static EUIEvent& ErrorAchievementReward() { return GetUIEvent(ERROR_ACHIEVEMENT_REWARD); }
    static EUIEvent& ErrorMsgRead() { return GetUIEvent(ERROR_MSG_READ); }
    static EUIEvent& ClickMsgConfirm() { return GetUIEvent(CLICK_MSG_CONFIRM); }
    static EUIEvent& ClickRetryInPausePanel() { return GetUIEvent(CLICK_RETRY_IN_PAUSE_PANEL); }
    static EUIEvent& ClickExitInGame() { return GetUIEvent(CLICK_EXIT_INGAME); }
    static EUIEvent& ClickCharacterOnCrazyMap() { return GetUIEvent(CLICK_CHARACTER_ON_CRAZY_MAP); }
    static EUIEvent& CreateCrazyMap() { return GetUIEvent(CREATE_CRAZY_MAP); }
    static EUIEvent& SuccessEventShopPurchase() { return GetUIEvent(SUCCESS_EVENT_SHOP_PURCHASE); }
    static EUIEvent& EventShopItemEnabled() { return GetUIEvent(EVENT_SHOP_ITEM_ENABLED); }
    static EUIEvent& CubeShopAdItemEnabled() { return GetUIEvent(CUBE_SHOP_AD_ITEM_ENABLED); }
    static EUIEvent& CompleteNetworkRequest() { return GetUIEvent(COMPLETE_NETWORK_REQUEST); }
    static EUIEvent& OpenRaceReadyPopup() { return GetUIEvent(OPEN_RACE_READY_POPUP); }
    static EUIEvent& ClickCollectionPrev() { return GetUIEvent(CLICK_COLLECTION_PREV); }
    static EUIEvent& ClickCollectionNext() { return GetUIEvent(CLICK_COLLECTION_NEXT); }
    static EUIEvent& CompleteAgreement() { return GetUIEvent(COMPLETE_AGREEMENT); }
    static EUIEvent& StartCrazyTutorial() { return GetUIEvent(START_CRAZY_TUTORIAL); }
    // Brings no ID, in contrast to MoveEndCharacterOnStageMap(), so the listener has to know where
    // the character was going.
    static EUIEvent& MoveEndCharacterOnCrazyMap() { return GetUIEvent(MOVE_END_CHARACTER_ON_CRAZY_MAP); }
    static EUIEvent& CompleteStageWorldInit() { return GetUIEvent(COMPLETE_STAGE_WORLD_INIT); }
    static EUIEvent& CompletePimloStoneSendToBoss() { return GetUIEvent(COMPLETE_PIMLO_STONE_SEND_TO_BOSS); }
    static EUIEvent& HidePumpkinAfterSendPimloStone() { return GetUIEvent(HIDE_PUMPKIN_AFTER_SEND_PIMLO_STONE); }
    static EUIEvent& ClickInvenCloseByTutorial() { return GetUIEvent(CLICK_INVEN_CLOSE_BY_TUTORIAL); }
    static EUIEvent& ClickGatchaResultCloseByTutorial() { return GetUIEvent(CLICK_GATCHA_RESULT_CLOSE_BY_TUTORIAL); }
    static EUIEvent& ClickCollectionRewardBtn() { return GetUIEvent(CLICK_COLLECTION_REWARD_BTN); }
    static EUIEvent& CloseTutorialPopup() { return GetUIEvent(CLOSE_TUTORIAL_POPUP); }
    // The number of the star is part of the type. Each of these factories creates its own event
    // alone: the one for star 3 does not imply those for stars 1 and 2.
    static EUIEvent& GetSuccessStar_1() { return GetUIEvent(GET_SUCCESS_STAR_1); }
    static EUIEvent& GetSuccessStar_2() { return GetUIEvent(GET_SUCCESS_STAR_2); }
    static EUIEvent& GetSuccessStar_3() { return GetUIEvent(GET_SUCCESS_STAR_3); }
    static EUIEvent& ClickObjectButton() { return GetUIEvent(CLICK_OBJECT_BUTTON); }
    static EUIEvent& ChangeChapterFocus() { return GetUIEvent(CHANGE_CHAPTER_FOCUS); }
    static EUIEvent& ClickAndroidBackButton() { return GetUIEvent(CLICK_ANDROID_BACK_BUTTON); }
    static EUIEvent& ClickCloseGatchaResult_Pimlo() { return GetUIEvent(CLICK_CLOSE_GATCHA_RESULT_PIMLO); }
    static EUIEvent& ClickCloseGatchaResult_Pet() { return GetUIEvent(CLICK_CLOSE_GATCHA_RESULT_PET); }
    static EUIEvent& ClickTutorial() { return GetUIEvent(CLICK_TUTORIAL); }
    static EUIEvent& ClickGameStartBtn() { return GetUIEvent(CLICK_GAME_START_BTN); }
    static EUIEvent& ClickGameReadyBtnClose() { return GetUIEvent(CLICK_GAME_READY_BTN_CLOSE); }
    // The booster slot is fixed by the type and not sent as a value. A fourth slot would need a
    // new event type and a new factory.
    static EUIEvent& ClickGameReadyBtnBooster_1() { return GetUIEvent(CLICK_GAME_READY_BTN_BOOSTER_1); }
    static EUIEvent& ClickGameReadyBtnBooster_2() { return GetUIEvent(CLICK_GAME_READY_BTN_BOOSTER_2); }
    static EUIEvent& ClickGameReadyBtnBooster_3() { return GetUIEvent(CLICK_GAME_READY_BTN_BOOSTER_3); }
    static EUIEvent& ClickGameReadyBtnRaceBronze() { return GetUIEvent(CLICK_GAME_READY_BTN_RACE_BRONZE); }
    static EUIEvent& ClickGatchaBtn() { return GetUIEvent(CLICK_GATCHA_BTN); }
    static EUIEvent& ClickGatchaBtnPimlo() { return GetUIEvent(CLICK_GATCHA_BTN_PIMLO); }
    static EUIEvent& ClickGatchaBtnPet() { return GetUIEvent(CLICK_GATCHA_BTN_PET); }
    static EUIEvent& ClickGatchaTutorialResultPimlo() { return GetUIEvent(CLICK_GATCHA_TUTORIAL_RESULT_PIMLO); }
    static EUIEvent& ClickGatchaTutorialResultPet() { return GetUIEvent(CLICK_GATCHA_TUTORIAL_RESULT_PET); }
    static EUIEvent& ClickInvenTutorialBtnSelectPimlo() { return GetUIEvent(CLICK_INVEN_TUTORIAL_BTN_SELECT_PIMLO); }
    static EUIEvent& ClickInvenTutorialBtnSelectPet() { return GetUIEvent(CLICK_INVEN_TUTORIAL_BTN_SELECT_PET); }
    static EUIEvent& StartSkillRewardAct() { return GetUIEvent(START_SKILL_REWARD_ACT); }
    // The act has one start event but separate ends for gems and coins. Code that waits for the
    // end must choose the right one or handle both.
    static EUIEvent& EndSkillRewardActGem() { return GetUIEvent(END_SKILL_REWARD_ACT_GEM); }
    static EUIEvent& EndSkillRewardActCoin() { return GetUIEvent(END_SKILL_REWARD_ACT_COIN); }
    // Independent of OpenPopup(), which reports a panel by its type. Neither call creates the
    // other event, so a caller that wants both has to send both.
    static EUIEvent& OpenShop_Cube() { return GetUIEvent(OPEN_SHOP_CUBE); }
    static EUIEvent& CloseShop_Cube() { return GetUIEvent(CLOSE_SHOP_CUBE); }
    static EUIEvent& OpenShop_Coin() { return GetUIEvent(OPEN_SHOP_COIN); }
    static EUIEvent& CloseShop_Coin() { return GetUIEvent(CLOSE_SHOP_COIN); }
    static EUIEvent& TakeShareImage() { return GetUIEvent(TAKE_SHARE_IMAGE); }

private:
    // Each getter ties one payload class to its pool. It accepts any event type without a check,
    // so a factory must choose the getter whose class the listeners of that type expect. Because
    // the getters are private, these pairs are formed inside this class.
    static EUIEvent& GetUIEvent(PimloEventType type);
    static EGameEvent& GetGameEvent(PimloEventType type);
    static EActionEvent& GetActionEvent(PimloEventType type);
    static EJumpEvent& GetJumpEvent(PimloEventType type);
    static EFeverEvent& GetFeverEvent(PimloEventType type);
    static EBatteryEvent& GetBatteryEvent(PimloEventType type);
    static EScoreEvent& GetScoreEvent(PimloEventType type);
    static EMissionEvent& GetMissionEvent(PimloEventType type);
    static EParamEvent& GetParamEvent(PimloEventType type);
    static EHitItemEvent& GetHitItemEvent(PimloEventType type);
    static EHitObstacleEvent& GetHitObstacleEvent(PimloEventType type);
    static ESceneEvent& GetSceneEvent(PimloEventType type);
    static ETutorialEvent& GetTutorialEvent(PimloEventType type);
    // Common part of the score, coin and battery hits. The caller has to supply an event type and
    // a size flag that fit the item, as they are stored without comparison. It can stand below its
    // callers because member function bodies are compiled with the complete class in view.
    static EHitItemEvent& HitEvent(PimloEventType type, Vec3 pos, TYPE_ITEM itemType, bool isBig) {
        auto& e = GetHitItemEvent(type);
        e.pos = pos;
        e.itemType = itemType;
        e.isBig = isBig;
        return e;
    }
};

}  // namespace pimlo
