/*
 * Plays back the race held in G::LOBBY_RAC with ghost cars alone. InitControls creates the
 * GhostManager and then the HUD, StartGame holds the mode back until the ghosts are loaded, and
 * UpdateGame watches them until the last one has finished. That moment, the exit button and an
 * exit event all end in EndReplay, which pauses the game and returns to the race lobby.
 */
#include "modes/GameModeRaceReplay.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventDispatcher.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/Upstairs.h"
#include "engine/template/Describe.h"
#include "ingame_ui/hud/PanelGameUiRace.h"
#include "ingame_ui/loading/PanelGameLoadingBase.h"
#include "modes/counting/LapManager.h"
#include "modes/ghost/CarGhost.h"
#include "modes/ghost/GhostManager.h"
#include "net/records/runs/DRaceLobby.h"
#include "ui/PopupControl.h"
#include "world/track/TrackManager.h"

namespace pimlo {

DESCRIBE(GameModeRaceReplay) {}

void GameModeRaceReplay::Awake() {
    sceneType = TYPE_SCENE::GameRace;
    InitOnAwake(TYPE_GAME_MODE::raceReplay);
}

/// No race is selected if the scene was opened by itself, for example by ./play --show.
void GameModeRaceReplay::InitScene() {
    if (!G::LOBBY_RAC || !G::LOBBY_RAC->stage) return SceneChanger::ChangeToTitle();
    GameModeBase::InitScene();
    BuildStage();
}

void GameModeRaceReplay::InitControls() {
    GameModeBase::InitControls();
    mgrGhost = &Owner().Add<GhostManager>();
    mgrGhost->Init(*this);
    mgrGhost->CreateRoadPathManager(roadPath);
    auto* hud = PopupControl::OpenPopup<PanelGameUiRaceReplay>(TYPE_POPUP::gameUiRaceReplay);
    // The HUD gets its cars from mgrGhost, so the manager has to be set up before this.
    hud->Init(*this, mgrGhost->userCars);
    ctlBaseUI = hud;
    Preload();
}

void GameModeRaceReplay::InitControls_OpenLoading() {
    OpenLoading(PopupControl::OpenPopup<PanelGameLoadingBase>(TYPE_POPUP::gameLoadingRaceReplay), false);
}

bool GameModeRaceReplay::StartGame() {
    if (isStarted) return true;
    // Returning false is no failure: CanUpdatingStatus calls StartGame again at the next update.
    if (!mgrGhost->IsLoaded()) return false;
    mgrGhost->StartRace(roadPath, Game::gameMode);
    mgrTrack->StartRace();
    static_cast<PanelGameUiRaceReplay&>(*ctlBaseUI).LazyInit();
    return isStarted = true;
}

// Leaves out the checks of ctlCar that the base class makes, since there is no player's car here.
bool GameModeRaceReplay::CanUpdatingStatus() { return !Game::isPaused && isStageLoaded && Game::isReady && StartGame(); }

void GameModeRaceReplay::UpdateGame() {
    UpdateStatus();  // in every frame, unlike in a race
    // The test is also true for an empty list, so a replay without ghosts ends at its first
    // update.
    if (std::ranges::all_of(mgrGhost->ghosts, [](const auto& ghost) { return ghost->isFinish; })) EndReplay();
}

void GameModeRaceReplay::EndReplay() {
    // The pause makes CanUpdatingStatus false, so UpdateGame does not call EndReplay again while
    // the scene changes.
    Game::isPaused = true;
    G::openRaceReplay = true;
    Upstairs::impl->SetDefaultLight();
    SceneChanger::ChangeIntoLobby(LobbySceneType::Race);
}

void GameModeRaceReplay::OnDestroyAfter() {
    GameModeBase::OnDestroyAfter();
    G::ctsParticleType = CTSType::Original;  // also after an absence, which leads to the title
}

void GameModeRaceReplay::OnEvent_GameOver(EGameEvent& e) {
    if (e.gameoverType == TYPE_GAMEOVER::exit) EndReplay();
}

}  // namespace pimlo
