/*
 * Starts a fresh stage record for the lobby and publishes its chapter and stage to G.
 */
#include "net/records/DAdventureLobby.h"
#include "core/G.h"

namespace pimlo {

void DAdventureLobby::InitStage(int stageId) {
    stage = std::make_shared<DAdventureStage>();
    stage->id = stageId;
    // Looks the stage up by id, so the id must be set before and chapterNo read after.
    stage->UpdateInfo();
    G::chapterId = stage->chapterNo;
    G::stageId = stage->id;
}

}  // namespace pimlo
