// SceneLobby's start-up steps that build the lobby, and those that play the player's return from a game.
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/scenes/SceneChanger.h"
#include "engine/template/ClassInfo.h"
#include "lobby/LobbySceneChanger.h"
#include "lobby/SceneLobby.h"
#include "lobby/parts/LobbyCommonMgr.h"
#include "lobby/parts/LobbyHomeMgr.h"
#include "lobby/parts/LobbyRaceMgr.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DCrazyLobby.h"
#include "ui/PopupControl.h"
#include "ui/doors/LobbyMapParts.h"
#include "ui/doors/PanelGameReadyControl.h"
#include "ui/doors/PanelKeyDoor.h"

namespace pimlo {

// ---- building the parts

void SceneLobby::RequestChapterInfo(int advChapterID, int crazyChapterID, ChapterInfoRequest::OnChapter onSuccess) {
    // The reply may come after the lobby is gone, so the callback holds a Ref and tests it before
    // calling onSuccess. On failure the game goes to the title and onSuccess is not called, so a
    // schedule waiting for it does not go on.
    ChapterInfoRequest::RequestInfo(
        advChapterID, crazyChapterID,
        [self = engine::Ref(this), onSuccess = std::move(onSuccess)](Map adventure, Map crazy) {
            if (self) onSuccess(adventure, crazy);
        },
        &SceneChanger::ChangeToTitle);
}

void SceneLobby::InitStep_ChapterInfo(int advChapterID, int crazyChapterID) {
    // The maps handed over are ignored, because the map steps read them from G::LOBBY_ADV and
    // G::LOBBY_CRA.
    RequestChapterInfo(advChapterID, crazyChapterID, [next = Next()](Map, Map) { next(); });
}

/// Adds a map's manager by its class name: src/maps must not be included here.
template <class Part>
static engine::Ref<Part> AddPart(engine::SceneObject& owner, const char* path, const char* kind) {
    // The class named by kind must be known to FindClass(), whose result is dereferenced here, and
    // must derive from Part, or the cast gives null.
    return dynamic_cast<Part*>(&owner.Child(path)->Add(*engine::FindClass(kind)));
}

void SceneLobby::InitStep_StageMap(int stageID) {
    StageMgr = AddPart<LobbyStagePart>(Owner(), "Scenes/Pivot_Stage/Stage", "LobbyStageMgr");
    StageMgr->Init(stageID, *uiRoot, G::LOBBY_ADV->map, Cam(), Next());
}

/// If the ready panel reopens, the character starts one stage back and then walks to the current one.
void SceneLobby::InitStep_CrazyMap(bool openCrazyReadyPopup) {
    const int current = G::LOBBY_CRA->stage ? G::LOBBY_CRA->stage->id : 0;
    // A stage whose number ends in 1 has no step back. With the ready panel wanted, 25 starts the
    // character on 24, but 21 stays on 21. Without a current stage, 0 is passed on unchanged.
    const bool isFirst = current % 10 == 1;
    BuildCrazyMap(current && openCrazyReadyPopup && !isFirst ? current - 1 : current);
}

// Needs DCrazyLobby::completeInfo to be set, as it is dereferenced without a test. The character
// is placed on the completed stage, not on the current one.
void SceneLobby::InitStep_CompleteCrazyMap() { BuildCrazyMap(DCrazyLobby::completeInfo->stageID); }

void SceneLobby::BuildCrazyMap(int stageIdForPimloPos) {
    CrazyMgr = AddPart<LobbyCrazyPart>(Owner(), "Scenes/Pivot_Crazy/Crazy", "LobbyCrazyMgr");
    // Next() goes to the manager, so the schedule waits until the map reports that it is ready.
    CrazyMgr->Init(*uiRoot, G::LOBBY_CRA->map, stageIdForPimloPos, Cam(), Next());
}

void SceneLobby::InitStep_SceneManagers() {
    HomeMgr = &Owner().Child("Scenes/Pivot_Home/Home")->Add<LobbyHomeMgr>();
    HomeMgr->Init(*uiRoot, Cam());
    RaceMgr = &Owner().Child("Scenes/Pivot_Race/Race")->Add<LobbyRaceMgr>();
    RaceMgr->Init(*uiRoot, Cam());
    // Unlike the home and race managers, this one is fetched with Get() and not added, so it must
    // already sit on the "Common" object.
    CommonMgr = Owner().Child("Common")->Get<LobbyCommonMgr>();
    CommonMgr->Init(*uiRoot);
    // These Init() calls take no callback, so the step moves the schedule on itself.
    PlayNextInitSchedule();
}

void SceneLobby::InitStep_SceneChanger() {
    sceneChanger = &Owner().Child("SceneChanger")->Add<LobbySceneChanger>();
    // Init() copies the five manager references out of this scene, so the stage map, crazy map and
    // scene manager steps must have run before. It also turns the camera to the part in
    // G::lobbyBeginType.
    sceneChanger->Init(*this, G::lobbyBeginType);
    PlayNextInitSchedule();
}

void SceneLobby::InitStep_CloseLoading() {
    PopupControl::CloseLoadingPopup();
    CompleteInit();
    PlayNextInitSchedule();
}

void SceneLobby::CompleteInit() {
    // Listeners to the event run after OnInitEnd(), so they find the scene's own work at the end
    // of the start-up done.
    OnInitEnd();
    G::DispatchEvent(EventCreator::CompleteLobbyInit());
}

// ---- returning from a game

void SceneLobby::TurnTo(LobbySceneType part) {
    // The turn is immediate, so an act that follows starts with the camera already on its part.
    // Both calls are needed: the first moves the camera, the second makes the part current.
    sceneChanger->RotateToScene(part, true);
    sceneChanger->ChangeScene(part);
}

void SceneLobby::InitStep_HideCharacterOnCrazyMap() {
    // Needs CrazyMgr, so the crazy map must be built by an earlier step.
    CrazyMgr->HideCharacter();
    PlayNextInitSchedule();
}

void SceneLobby::InitStep_ResetHolders(int failedCrazyID) {
    CrazyMgr->ResetHolders(failedCrazyID);
    PlayNextInitSchedule();
}

void SceneLobby::InitStep_PlayCrazyCompleteAct() {
    TurnTo(LobbySceneType::Crazy);
    CrazyMgr->PlayCompleteAct(Next());
}

void SceneLobby::InitStep_PlayCrazyFailAct(bool gameReady) {
    TurnTo(LobbySceneType::Crazy);
    // The act gets Next() and decides when the schedule goes on; gameReady is handed through
    // unchanged.
    CrazyMgr->PlayFailAct(gameReady, Next());
}

void SceneLobby::InitStep_PlayNewAdvStageOpenAct(bool openReadyPopup, int targetStageID) {
    StageMgr->PlayNewStageOpenAct(targetStageID, openReadyPopup, Next());
}

/// CompleteInit() is called here because this schedule has no InitStep_CloseLoading: the act closes the loading panel itself.
void SceneLobby::InitStep_PlayAdvChapterClearAct(bool gameReady) {
    StageMgr->PlayAdvChapterClearAct(gameReady, [self = engine::Ref(this), next = Next()] {
        // If the lobby is gone when the act ends, neither the completion event nor the next step
        // may run.
        if (!self) return;
        self->CompleteInit();
        next();
    });
}

void SceneLobby::InitStep_PlayAdvReadyAct(int targetStageID) {
    TurnTo(LobbySceneType::Stage);
    StageMgr->PlayGameReadyAct(targetStageID, Next());
}

void SceneLobby::InitStep_OpenCrazyReady() {
    AfterHalfASecond([this, next = Next()] {
        CrazyMgr->OpenReadyPopup();
        next();
    });
}

void SceneLobby::InitStep_OpenRaceRank() { OpenLater(TYPE_POPUP::gameRaceRank); }

void SceneLobby::OpenLater(TYPE_POPUP popup) {
    AfterHalfASecond([popup, next = Next()] {
        // The league selection is part of the scene, not a popup that can be opened by type.
        popup == TYPE_POPUP::gameReadyRace5 ? PanelGameReadyControl::OpenRace5Select() : PopupControl::OpenPopup(popup);
        // The schedule goes on as soon as the popup has been requested; it does not wait for the
        // popup to close.
        next();
    });
}

void SceneLobby::InitStep_PlayGameReadyAct(TYPE_POPUP readyPopupType) {
    switch (readyPopupType) {
        case TYPE_POPUP::none:
            // With nothing to open, the step must still advance, or the schedule would stop here.
            return PlayNextInitSchedule();
        case TYPE_POPUP::gameReadyCrazy:
            TurnTo(LobbySceneType::Crazy);
            return CrazyMgr->PlayGameReadyAct(Next());
        case TYPE_POPUP::gameReadyRace5:
        case TYPE_POPUP::gameReadyRace2:
            // Both race panels belong to the race part, so the camera goes there first and the
            // panel follows half a second later.
            TurnTo(LobbySceneType::Race);
            return OpenLater(readyPopupType);
        case TYPE_POPUP::batteryRace:  // out of keys: the schedule ends here. The league selection opens after a purchase.
            if (auto* panel = PopupControl::OpenPopup<PanelKeyDoor>(readyPopupType))
                panel->Init([] { PanelGameReadyControl::OpenRace5Select(); });
            return;
        default:
            // Other popups open over whichever part is current, without a turn of the camera.
            return OpenLater(readyPopupType);
    }
}

}  // namespace pimlo
