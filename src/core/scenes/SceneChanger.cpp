/*
 * Turns requests for a destination into scene names from the CDSettings config and has the engine
 * load them, either directly or in the background behind a loading panel. Public methods first
 * leave their instructions in G, Game or Upstairs, because the new scene may read them as soon as
 * it starts, and then end in ChangeTo() or ChangeToWithLoading(). Once a load is accepted, these
 * two drop the old popups, events and unused resources. A refused load skips that cleanup and
 * leads to the title.
 */
#include "core/scenes/SceneChanger.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/config/CDSettings.h"
#include "core/events/EventCreator.h"
#include "core/scenes/BaseScene.h"
#include "core/services/Upstairs.h"
#include "engine/scene/World.h"
#include "engine/template/Resources.h"

namespace pimlo {

using engine::Resources;
using engine::world;

static const SceneInfo& Scenes() { return CDSettings::config().scenes; }

/// Called when a scene cannot be loaded. Goes to the title, which shows a message: the current scene may have no other way out.
static void GoOnWithout(const std::string& scene) {
    // Ends the recursion: if the title itself cannot be loaded, ChangeToTitle() would fail and
    // come back here without end.
    if (scene == Scenes().title) return;
    BaseScene::notice = "@AD_0255";
    SceneChanger::ChangeToTitle();
}

void SceneChanger::ChangeTo(const std::string& scene) {
    if (!world.LoadScene(std::string(SceneInfo::GetSceneName(scene)))) return GoOnWithout(scene);
    Upstairs::impl->ForgetPopups();
    EventCreator::Clear();
    Resources::ReleaseUnused();
}

void SceneChanger::ChangeToWithLoading(const std::string& scene) {
    if (!world.LoadSceneInBackground(std::string(SceneInfo::GetSceneName(scene)))) return GoOnWithout(scene);
    Upstairs::impl->ForgetPopups();
    // Must follow ForgetPopups(), which would otherwise forget the loading panel too.
    Upstairs::impl->OpenLoadingPopup();
    EventCreator::Clear();
    Resources::ReleaseUnused();
}

void SceneChanger::ChangeToTitleOrIntro() {
    if (Upstairs::impl->HasSeenIntro()) return ChangeToTitle();
    // Saved before the intro starts, so an intro that is broken off is not shown again at the next
    // start.
    Upstairs::impl->RememberIntro();
    ChangeToIntro();
}

void SceneChanger::ChangeToTitle() {
    Upstairs::impl->ResetServiceStatus();  // the title checks it again
    ChangeTo(Scenes().title);
}

void SceneChanger::ChangeToSplash() { ChangeTo(Scenes().splash); }
void SceneChanger::ChangeToIntro() { ChangeTo(Scenes().introAfterSplash); }
void SceneChanger::ChangeToCutscene() { ChangeTo(Scenes().introAfterTitle); }
void SceneChanger::ChangeToTutorial() { ChangeTo(Scenes().tutorial); }

void SceneChanger::ChangeIntoLobbyFromTitle() {
    G::fromTitle = true;
    G::openNoticeAndEvent = true;
    // Clears what an earlier ChangeIntoLobbyAndOpenReady() may have left, so that no ready panel
    // is requested on the way from the title.
    G::openReadyPopupRace5 = G::openStageReadyPopup = G::openCrazyReadyPopup = false;
    ChangeToWithLoading(Scenes().lobby);
}

void SceneChanger::ChangeIntoLobby(LobbySceneType lobbyBeginType) {
    G::lobbyBeginType = lobbyBeginType;
    ChangeToWithLoading(Scenes().lobby);
}

void SceneChanger::ChangeIntoLobbyAndOpenReady() {
    bool isCrazy = Game::gameMode == TYPE_GAME_MODE::crazy, isRace = Game::gameMode == TYPE_GAME_MODE::race;
    G::openNoticeAndEvent = false;
    G::openCrazyReadyPopup = isCrazy;
    G::openReadyPopupRace5 = isRace;
    // Exactly one of the three flags ends up true. Race gives false, true, false; a mode that is
    // neither crazy nor race counts as stage.
    G::openStageReadyPopup = !isCrazy && !isRace;
    ChangeIntoLobby(isCrazy ? LobbySceneType::Crazy : isRace ? LobbySceneType::Race : LobbySceneType::Stage);
}

void SceneChanger::ChangeToGameLoading() { ChangeToWithLoading(Scenes().gameLoading); }

void SceneChanger::ChangeToStageGame() {
    ChangeTo(Upstairs::impl->IsBossStageChosen() ? Scenes().gameAdventureBoss : Scenes().gameAdventure);
}

void SceneChanger::ChangeToCrazyGame() { ChangeTo(Scenes().gameCrazy); }
void SceneChanger::ChangeToPvpGame() { ChangeTo(Scenes().gameRace); }

void SceneChanger::ChangeToPvpReplayGame() {
    // Sets the mode itself, whereas ChangeToPvpGame() leaves it as it is.
    // ChangeIntoLobbyAndOpenReady() will then pick the race part of the lobby.
    Game::gameMode = TYPE_GAME_MODE::race;
    ChangeTo(Scenes().gameRaceReplay);
}

}  // namespace pimlo
