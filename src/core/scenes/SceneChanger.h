#pragma once
#include <string>
#include "core/GameTypes.h"

namespace pimlo {

/// The one way from scene to scene. What the next scene shall do first is left in G.
class SceneChanger {
public:
    static void ChangeToSplash();
    static void ChangeToTitleOrIntro();  // the intro, on the very first run
    static void ChangeToIntro();
    static void ChangeToTitle();
    static void ChangeToCutscene();
    static void ChangeToTutorial();

    static void ChangeIntoLobbyFromTitle();
    static void ChangeIntoLobby(LobbySceneType lobbyBeginType);
    /// To the part of the lobby that the current game belongs to, and straight to its ready panel.
    static void ChangeIntoLobbyAndOpenReady();

    static void ChangeToGameLoading();
    static void ChangeToStageGame();
    static void ChangeToCrazyGame();
    static void ChangeToPvpGame();
    static void ChangeToPvpReplayGame();

private:
    static void ChangeTo(const std::string& scene);
    static void ChangeToWithLoading(const std::string& scene);  // behind the loading panel
};

}  // namespace pimlo
