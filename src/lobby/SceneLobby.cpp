/*
 * Runs the start-up of the lobby, then routes touches and chapter changes to its parts. InitScene
 * settles the saved places, registers the listeners and turns the LobbyEntry into a list of
 * closures, which PlayNextInitSchedule works through one at a time. A step passes control on
 * itself, directly or through the callback from Next(), so it may wait for a server answer or a
 * popup. curScheduleIndex is the shared state that tells which step may continue. Later, events
 * from G::ED switch the battery type, load other chapters and report a changed character.
 */
#include "lobby/SceneLobby.h"
#include <algorithm>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/AdService.h"
#include "core/services/Upstairs.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/touch/TouchRouter.h"
#include "lobby/LobbySceneChanger.h"
#include "lobby/parts/LobbyCommonMgr.h"
#include "lobby/parts/LobbyHomeMgr.h"
#include "lobby/parts/LobbyRaceMgr.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/records/LiveRecords.h"
#include "net/records/people/DUserMe.h"
#include "net/records/people/PimloUtil.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DCrazyLobby.h"
#include "ui/PopupControl.h"
#include "ui/doors/LobbyMapParts.h"

namespace pimlo {

using engine::FrameEnd;
using engine::TouchRouter;
using enum PimloEventType;
using Last = UserStorage::Game;

DESCRIBE(SceneLobby) {}

SceneLobby::SceneLobby() = default;
SceneLobby::~SceneLobby() = default;

// ---- start-up

void SceneLobby::Awake() {
    // The scene goes on only with both a stored user id and a loaded G::ME. With an id but no
    // G::ME the player also lands on the title scene, but UserStorage is kept; it is cleared only
    // when there is no id.
    G::Init();
    sceneType = TYPE_SCENE::Lobby;
    uiRoot = engine::world.Find("UI Root");
    TouchRouter::SetReceiver(&Owner());
    const bool isKnown = !std::string(UserStorage::User::userId).empty();
    if (isKnown && G::ME) return CheckDB();
    if (!isKnown) UserStorage::Clear();
    SceneChanger::ChangeToTitle();  // nobody is signed in
}

/// Returns `stageID` if it belongs to the chapter, else the chapter's first stage.
static int ConvertToValidStageID(int stageID, int chapterID) {
    // For a chapter with stages 16 to 30, stage 20 stays 20, while 15 and 31 both become 16. The
    // two limits are part of the chapter.
    const int first = PimloUtil::GetFirstStageID(chapterID);
    return stageID >= first && stageID <= PimloUtil::GetFinalStageID(chapterID) ? stageID : first;
}

/// Without a saved chapter the player starts at the highest unlocked stage. With one, the saved stage may still belong to another chapter,
/// if the game was closed while the map was changing.
static void ChooseFirstChapter() {
    // -1 means that no chapter has been saved yet.
    if (Last::lastEnteredChapterId != -1) {
        Last::lastPlacedStageId = ConvertToValidStageID(Last::lastPlacedStageId, Last::lastEnteredChapterId);
        return;
    }
    // The cap keeps the stage within the last chapter of the game, even if the unlocked stage lies
    // beyond it. The chapter is then derived from the stage, so the two saved values agree.
    const int last = PimloUtil::GetFinalStageID(DAdventureLobby::CHAPTER_LIMIT);
    Last::lastPlacedStageId = G::isFirstAccessRegist ? 1 : std::min(G::ME->lastUnlockStageID(), last);
    Last::lastEnteredChapterId = PimloUtil::GetChapterID(Last::lastPlacedStageId);
}

// The order matters: ChooseFirstChapter repairs the saved stage and chapter before the next lines
// read them, and the listeners are registered before the schedule starts, so that events sent by
// its steps already reach this scene.
void SceneLobby::InitScene() {
    BaseScene::InitScene();
    MakeLiveRecords();
    AdService::impl->StartPrecaching();
    ChooseFirstChapter();
    // 0 stands for no chapter yet. A chapter set earlier is kept, because CreateStageMap compares
    // with G::chapterId to decide whether it must ask the server.
    if (G::chapterId == 0) G::chapterId = Last::lastEnteredChapterId;
    if (!G::LOBBY_ADV->stage) G::LOBBY_ADV->InitStage(Last::lastPlacedStageId);
    AddListeners();
    Owner().Send("Init");  // NewsChecker and LobbySceneChangeCharacterAct on the same object
    InitScheduler(LobbyEntry::Take());
    PlayNextInitSchedule();
}

void SceneLobby::AddListeners() {
    G::ED->AddEventListener(CHANGE_LOBBY_SCENE, this, &SceneLobby::OnChangeLobbyScene);
    G::ED->AddEventListener(CLICK_STAGE_CHAPTER, this, &SceneLobby::OnClickStageChapter);
    G::ED->AddEventListener(CLICK_CRAZY_CHAPTER, this, &SceneLobby::OnClickCrazyChapter);
    G::ED->AddEventListener(REQUEST_CREATING_CRAZY_MAP, this, &SceneLobby::OnRequestCreatingCrazyMap);
    G::ED->AddEventListener(CHANGED_CPE, this, &SceneLobby::OnChangedCPE);
}

// The path must match the object names in the scene. The camera is looked up anew on each call.
engine::Camera& SceneLobby::Cam() const { return *Owner().Child("SceneChanger/CamPivot/Cam")->Get<engine::Camera>(); }

// ---- start-up schedule

using Way = LobbyEntry::Way;

// `way` is set first because the three Schedule functions below read it. The index starts at -1
// since PlayNextInitSchedule increments it before use. For FirstEnter they add 7, 10 and 0 steps,
// so the indexes run from 0 to 16 and the increment to 17 ends the schedule.
void SceneLobby::InitScheduler(const LobbyEntry& entry) {
    way = entry.way;
    initScheduler.clear();
    curScheduleIndex = -1;
    ScheduleWorlds(entry);
    ScheduleNews(entry);
    ScheduleWayOn(entry);
}

/// Steps read saved places and records when they run, because earlier steps may change them.
void SceneLobby::ScheduleWorlds(const LobbyEntry& entry) {
    // The steps run after InitScheduler has returned, so they copy what they need from `entry`
    // instead of keeping a reference to it.
    initScheduler.push_back([this, chapter = entry.chapterID] {
        // These four ways return to the saved chapter; the others take the one that came with the
        // entry. The crazy chapter is chosen separately: the saved one on the first visit, the
        // completed one after CrazyComplete, otherwise the current one.
        const bool isSaved = HasCome(Way::FirstEnter, Way::Normal, Way::CrazyContinue, Way::CrazyFail);
        const int crazy = way == Way::FirstEnter      ? int(Last::lastPlacedCrazyChapterID)
                          : way == Way::CrazyComplete ? DCrazyLobby::completeInfo->chapterID
                                                      : G::LOBBY_CRA->id;
        InitStep_ChapterInfo(isSaved ? int(Last::lastEnteredChapterId) : chapter, crazy);
    });
    Schedule(&SceneLobby::InitStep_LoadBundles);
    // `isOwn` and `stage` are fixed now, but the saved stage is read only when the step runs.
    // After a retry, a next stage or a new chapter, the map is built for the stage from before the
    // move, and a later act leads on from there.
    initScheduler.push_back([this, isOwn = HasCome(Way::AdvRetry, Way::AdvNextStage, Way::NewChapter), stage = entry.stageIDBeforeMove] {
        InitStep_StageMap(isOwn ? stage : int(Last::lastPlacedStageId));
    });
    if (way == Way::CrazyComplete)
        Schedule(&SceneLobby::InitStep_CompleteCrazyMap);
    else
        Schedule(&SceneLobby::InitStep_CrazyMap, way == Way::GameReady && entry.openCrazyReady);
    Schedule(&SceneLobby::InitStep_SceneManagers);
    Schedule(&SceneLobby::InitStep_SceneChanger);
    // These steps follow the scene managers and the scene changer and come before the loading
    // screen closes, so the crazy map is already prepared when it becomes visible.
    if (way == Way::CrazyFail) {
        Schedule(&SceneLobby::InitStep_HideCharacterOnCrazyMap);
        Schedule(&SceneLobby::InitStep_ResetHolders, entry.failedCrazyID);
    }
    // After a finished chapter the clear act takes the place of the plain closing step.
    if (way == Way::NewChapter)
        Schedule(&SceneLobby::InitStep_PlayAdvChapterClearAct, entry.gameReady);
    else
        Schedule(&SceneLobby::InitStep_CloseLoading);
}

// The order here is the order in which the popups appear. As each step waits for the one before
// it, two of them do not compete for the screen.
void SceneLobby::ScheduleNews(const LobbyEntry& entry) {
    Schedule(&SceneLobby::InitStep_ClearYesterdayNoticeIDs);
    Schedule(&SceneLobby::InitStep_OpenmonthlyReward);
    Schedule(&SceneLobby::InitStep_OpenAttend);
    Schedule(&SceneLobby::InitStep_OpenPromotionReward);
    Schedule(&SceneLobby::InitStep_OpenPromotion);
    if (way == Way::FirstEnter) Schedule(&SceneLobby::InitStep_OpenNotice);
    Schedule(&SceneLobby::InitStep_OpenLeagueRestart);
    Schedule(&SceneLobby::InitStep_OpenLeagueReward);
    // The flag can be true only for AdvNextStage; the other ways in the list pass false.
    if (HasCome(Way::FirstEnter, Way::Normal, Way::AdvRetry, Way::AdvNextStage, Way::NewStage, Way::NewStageAndReady))
        Schedule(&SceneLobby::InitStep_AdvClearReward, way == Way::AdvNextStage && entry.rewardBeforeNextChapter);
    // A new chapter gets its own tutorial step in ScheduleWayOn instead.
    if (!HasCome(Way::CrazyComplete, Way::CrazyContinue, Way::CrazyFail, Way::NewChapter)) Schedule(&SceneLobby::InitStep_CheckTutorials);
}

// Adds at most one step, and it is the last, so the player has dealt with the news before an act
// or a ready panel starts. FirstEnter and Normal simply end in the lobby.
void SceneLobby::ScheduleWayOn(const LobbyEntry& entry) {
    switch (way) {
        case Way::FirstEnter:
        case Way::Normal:
            return;
        case Way::CrazyComplete:
            return Schedule(&SceneLobby::InitStep_PlayCrazyCompleteAct);
        case Way::CrazyContinue:
            return Schedule(&SceneLobby::InitStep_OpenCrazyReady);
        case Way::RaceReplayEnd:
            return Schedule(&SceneLobby::InitStep_OpenRaceRank);
        case Way::GameReady:
            return Schedule(&SceneLobby::InitStep_PlayGameReadyAct, entry.readyPopup);
        case Way::CrazyFail:
            return Schedule(&SceneLobby::InitStep_PlayCrazyFailAct, entry.gameReady);
        case Way::AdvRetry:
        case Way::AdvNextStage:
            return Schedule(&SceneLobby::InitStep_PlayAdvReadyAct, entry.nextStageID);
        case Way::NewStage:
        case Way::NewStageAndReady:
            return Schedule(&SceneLobby::InitStep_PlayNewAdvStageOpenAct, way == Way::NewStageAndReady, entry.nextStageID);
        case Way::NewChapter:
            return Schedule(&SceneLobby::InitStep_ChapterTutorial, entry.gameReady);
    }
}

// Every step must lead back here exactly once, or the schedule stops at it and
// CompleteLobbyInitAll is not sent. Resetting the index to -1 at the end also disables callbacks
// from Next() that are still held somewhere.
void SceneLobby::PlayNextInitSchedule() {
    if (++curScheduleIndex < int(initScheduler.size())) {
        StartRoutine(PlayNextInitSchedule_());
        return;
    }
    curScheduleIndex = -1;
    G::DispatchEvent(EventCreator::CompleteLobbyInitAll());
}

/// The first step runs at once, every later one at the end of the frame. Input is blocked until then.
engine::Routine SceneLobby::PlayNextInitSchedule_() {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // Waiting here lets the previous step return before the next one runs, so a long schedule does
    // not nest its calls. The block is lifted before the step starts, which leaves the step free
    // to open popups or block input itself.
    if (curScheduleIndex > 0) co_await FrameEnd{};
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    initScheduler[std::size_t(curScheduleIndex)]();
}

// The callback remembers the index of its step. Made in step 4, its first call moves the index to
// 5 at once; a second call compares 5 with 4 and does nothing. A callback made while no step is
// running holds -1, which would equal the idle index, so `step >= 0` keeps it from restarting the
// schedule. `self` covers a scene that is gone by then.
SceneLobby::Step SceneLobby::Next() {
    return [self = engine::Ref(this), step = curScheduleIndex] {
        if (self && step >= 0 && self->curScheduleIndex == step) self->PlayNextInitSchedule();
    };
}

void SceneLobby::AfterHalfASecond(Step step) {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    StartRoutine(DoAfterDelay(0.5f, [step = std::move(step)] {
        // Lifted before `step` is called, so that whatever it opens can be used right away.
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
        step();
    }));
}

// ---- input

LobbyPartMgr* SceneLobby::CurrentPart() const {
    // The result is null for None and also while the part has not been built, so callers have to
    // test it.
    switch (curSceneType) {
        case LobbySceneType::Home:
            return HomeMgr.Get();
        case LobbySceneType::Stage:
            return StageMgr.Get();
        case LobbySceneType::Crazy:
            return CrazyMgr.Get();
        case LobbySceneType::Race:
            return RaceMgr.Get();
        default:
            return nullptr;
    }
}

// The scene changer hears of every press, whichever part is in front, because it also handles the
// drags that may follow. Clicks go to the current part alone.
void SceneLobby::OnPress(bool isDown) {
    if (sceneChanger) sceneChanger->OnPress(isDown);
    if (LobbyPartMgr* part = CurrentPart()) part->OnPress(TouchRouter::Position(), isDown);
}

void SceneLobby::OnClick() {
    if (LobbyPartMgr* part = CurrentPart()) part->OnClick(TouchRouter::Position());
}

void SceneLobby::OnDrag(engine::Vec2 delta) {
    if (sceneChanger) sceneChanger->OnDrag(delta);
}

// Home and the adventure map share the normal keys. Any other value leaves the battery type as it
// was.
void SceneLobby::OnChangeLobbyScene(EUIEvent& e) {
    curSceneType = e.lobbySceneType;
    switch (curSceneType) {
        case LobbySceneType::Home:
        case LobbySceneType::Stage:
            G::batteryType = TYPE_BATTERY::normal;
            break;
        case LobbySceneType::Crazy:
            G::batteryType = TYPE_BATTERY::crazy;
            break;
        case LobbySceneType::Race:
            G::batteryType = TYPE_BATTERY::race;
            break;
        default:
            break;
    }
}

// ---- changing the chapter or the character

void SceneLobby::CreateStageMap(int chapterID, int stageID, Step onEnd) {
    // Runs at once if the chapter is already the current one, otherwise after the answer has
    // arrived and the map is built. The Ref is tested because the scene may be gone by then.
    const auto arrive = [self = engine::Ref(this), onEnd = std::move(onEnd)] {
        if (!self) return;
        self->sceneChanger->ChangeScene(LobbySceneType::Stage);
        onEnd();
    };
    if (chapterID == G::chapterId) return arrive();
    // The crazy chapter is sent unchanged, so only the adventure map is rebuilt and the second map
    // of the answer is ignored.
    RequestChapterInfo(chapterID, G::LOBBY_CRA->id, [this, chapterID, stageID, arrive](Map adventure, Map) {
        StageMgr->CreateStageMap(ConvertToValidStageID(stageID, chapterID), adventure, arrive);
    });
}

// The last played stage may belong to a different chapter. CreateStageMap then falls back to the
// first stage of the clicked one.
void SceneLobby::OnClickStageChapter(EUIEvent& e) {
    CreateStageMap(e.chapterID, Last::lastPlayedStageId, [] { G::DispatchEvent(EventCreator::CompleteStageMapCreation()); });
}

void SceneLobby::OnClickCrazyChapter(EUIEvent& e) {
    // For the chapter already loaded, the event alone is enough. Otherwise RequestCrazyInfo sends
    // the same event once the new map stands.
    if (e.chapterID != G::LOBBY_CRA->id) return RequestCrazyInfo(e.chapterID);
    G::DispatchEvent(EventCreator::CreateCrazyMap());
}

void SceneLobby::OnRequestCreatingCrazyMap(EUIEvent& e) { RequestCrazyInfo(e.chapterID); }

void SceneLobby::RequestCrazyInfo(int chapterID) {
    // The event goes out before the turn to the crazy part, and both wait until CreateCrazyMap has
    // finished. If the request fails, the game returns to the title scene.
    const auto arrive = [self = engine::Ref(this)] {
        if (!self) return;
        G::DispatchEvent(EventCreator::CreateCrazyMap());
        self->sceneChanger->ChangeScene(LobbySceneType::Crazy);
    };
    ChapterInfoRequest::RequestCrazyInfo(
        chapterID,
        [self = engine::Ref(this), arrive](Map map) {
            // Without a current crazy stage, 0 is passed as the stage id.
            if (self) self->CrazyMgr->CreateCrazyMap(map, G::LOBBY_CRA->stage ? G::LOBBY_CRA->stage->id : 0, arrive);
        },
        &SceneChanger::ChangeToTitle);
}

/// Reports the new character (cpeType 1) or pet (2) to the server. The player's choice stays even if the request fails.
void SceneLobby::OnChangedCPE(EUIEvent& e) {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    DRequestParam rp;
    if (e.cpeType == 1) rp.Add("nc", G::ME->car->pid);
    if (e.cpeType == 2) rp.Add("np", G::ME->pet->pid);
    // Shared by success and failure, because the block must be lifted in both cases or the lobby
    // would stay locked.
    const auto end = [] { PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal); };
    GSApi::impl->ChangeCharacter(
        rp, [end](const engine::JsonValue&) { end(); }, [end](TYPE_ERROR_MSG) { end(); });
}

}  // namespace pimlo
