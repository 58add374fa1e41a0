#pragma once
#include <string>
#include "core/GameTypes.h"

namespace pimlo {

/// Changes the scene. Game code must use this instead of World::LoadScene(). Instructions for the next scene are left in G.
class SceneChanger {
public:
    static void ChangeToSplash();
    static void ChangeToTitleOrIntro();  // the intro on the first start of the game, else the title
    static void ChangeToIntro();
    static void ChangeToTitle();
    static void ChangeToCutscene();
    static void ChangeToTutorial();

    static void ChangeIntoLobbyFromTitle();
    static void ChangeIntoLobby(LobbySceneType lobbyBeginType);
    /// Opens the lobby at the part of the current game mode, with its ready panel.
    static void ChangeIntoLobbyAndOpenReady();

    static void ChangeToGameLoading();
    static void ChangeToStageGame();
    static void ChangeToCrazyGame();
    static void ChangeToPvpGame();
    static void ChangeToPvpReplayGame();

private:
    static void ChangeTo(const std::string& scene);
    static void ChangeToWithLoading(const std::string& scene);  // loads in the background and shows the loading panel
};

}  // namespace pimlo
