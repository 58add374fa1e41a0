#include "modes/start/SceneGameLoading.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/SceneChanger.h"
#include "engine/template/Describe.h"
#include "world/track/builders/BuilderNormalTrack.h"

namespace pimlo {

DESCRIBE(SceneGameLoading) {}

void SceneGameLoading::Awake() {
    G::Init();
    CheckDB();
}

/// No game is selected if the scene was opened by itself, for example by ./play --show.
void SceneGameLoading::InitScene() {
    if (!Game::map) return SceneChanger::ChangeToTitle();
    Owner().Add<BuilderNormalTrack>().LoadMapData(Game::map, [](std::vector<std::string> records, std::string text) {
        G::mapDataList = std::move(records);
        G::mapData = std::move(text);
        GoToGame();
    });
}

void SceneGameLoading::GoToGame() {
    switch (Game::gameMode) {
        case TYPE_GAME_MODE::adventure:
        case TYPE_GAME_MODE::adventureBoss:
        case TYPE_GAME_MODE::mArenaPractice:
            return SceneChanger::ChangeToStageGame();
        case TYPE_GAME_MODE::crazy:
            return SceneChanger::ChangeToCrazyGame();
        case TYPE_GAME_MODE::race:
        case TYPE_GAME_MODE::mArenaTournament:
            return SceneChanger::ChangeToPvpGame();
        case TYPE_GAME_MODE::raceReplay:
            return SceneChanger::ChangeToPvpReplayGame();
        case TYPE_GAME_MODE::tutorial:
            return;  // loads its map itself and never comes here
    }
}

}  // namespace pimlo
