/*
 * Turns the server's reply into a running adventure stage: it fills the stage and the game data
 * first, and only then records the run and changes the scene.
 */
#include "startup/scenes/StageStart.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/Upstairs.h"
#include "data/storage/UserStorage.h"
#include "net/records/ReplyReader.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"

namespace pimlo {

void EnterStage(int stageId, const engine::JsonValue& reply) {
    ReplyReader in(reply);
    if (!G::LOBBY_ADV) G::LOBBY_ADV = std::make_shared<DAdventureLobby>();
    G::LOBBY_ADV->InitStage(stageId);
    DAdventureStage& stage = *G::LOBBY_ADV->stage;
    stage.UpdateByJson(reply["stage"]);
    if (!stage.map) ReplyReader::Fail("map");
    Game::InitData(stage.map, stage.heart, reply);
    // Has to stay ahead of the lines below: a reply without a usable stage must not change the
    // last played stage, the game mode or the scene.
    if (ReplyReader::HasFailed()) return;

    Upstairs::impl->ToggleMiniLoading(false);
    UserStorage::Game::lastPlayedStageId = G::curPlayingAdvStage = G::stageId;
    if (G::ME) {
        // Copied now, because the values can change once the run is over.
        G::ME->totalStarBeforAdv = G::ME->totalStar;
        G::ME->chapterIdBeforAdv = G::chapterId;
        G::ME->missionClearBeforeAdv = {stage.mission && stage.mission->isClear};
    }
    Game::gameMode = TYPE_GAME_MODE::adventure;
    Game::isFirstPlay = stage.isFirst;
    SceneChanger::ChangeToGameLoading();
}

}  // namespace pimlo
