#include "startup/scenes/StageStart.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/Upstairs.h"
#include "data/storage/UserStorage.h"
#include "net/records/DAdventureLobby.h"
#include "net/records/DUserMe.h"

namespace pimlo {

bool EnterStage(int stageId, const engine::JsonValue& reply) {
    if (!G::LOBBY_ADV) G::LOBBY_ADV = std::make_shared<DAdventureLobby>();
    G::LOBBY_ADV->InitStage(stageId);
    DAdventureStage& stage = *G::LOBBY_ADV->stage;
    stage.UpdateByJson(reply["stage"]);
    if (!stage.map) return false;

    Upstairs::impl->ToggleMiniLoading(false);
    Game::InitData(stage.map, stage.heart, reply);
    UserStorage::Game::lastPlayedStageId = G::stageId;
    if (G::ME) {
        G::ME->totalStarBeforAdv = G::ME->totalStar;
        G::ME->chapterIdBeforAdv = G::chapterId;
        G::ME->missionClearBeforeAdv = {stage.mission && stage.mission->isClear};
    }
    Game::gameMode = TYPE_GAME_MODE::adventure;
    SceneChanger::ChangeToGameLoading();
    return true;
}

}  // namespace pimlo
