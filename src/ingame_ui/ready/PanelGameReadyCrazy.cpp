/*
 * Runs the opening and the start of a crazy-mode game from the shared record G::LOBBY_CRA. The
 * panel first shows the chapter's name and progress from that record, then sends the chapter id to
 * the server in both requests. Each reply updates the record through its "stage" entry, and the
 * map and heart count for the game are read from the updated record.
 */
#include "ingame_ui/ready/PanelGameReadyCrazy.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/SceneChanger.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "ingame_ui/loading/PanelGameLoadingCrazy.h"
#include "net/DRequestParam.h"
#include "net/records/runs/DCrazyLobby.h"
#include "ui/lobby/TG.h"
#include "ui/progress/ProgressState_Crazy.h"

namespace pimlo {

DESCRIBE(PanelGameReadyCrazy) { FIELDS(lblStageNum, progressState); }

void PanelGameReadyCrazy::InitPanel() {
    PanelGameReadyBase::InitPanel();
    lblStageNum->SetText(G::LOBBY_CRA->name);
    if (progressState) progressState->Init(G::LOBBY_CRA->stageToClear);
}

void PanelGameReadyCrazy::InitGameMode() {
    Game::gameMode = TYPE_GAME_MODE::crazy;
    batteryPopupType = TYPE_POPUP::batteryCrazy;
}

void PanelGameReadyCrazy::RequestGameReady() { AskReady(&GSApiImpl::PrepareCrazyMode, DRequestParam("crazy", G::LOBBY_CRA->id)); }

void PanelGameReadyCrazy::HandleRequestGameReady(const JsonValue& reply) {
    PanelGameReadyBase::HandleRequestGameReady(reply);
    G::LOBBY_CRA->UpdateByJson(reply["stage"]);
    InitBooster();
    TG::OpenFlowTutorial(TG::TUTO_FLOW::guideCrazyReadyStart, *this);
}

void PanelGameReadyCrazy::RequestGameStart() { AskStart(&GSApiImpl::StartCrazyMode, DRequestParam("crazy", G::LOBBY_CRA->id), "CRA"); }

void PanelGameReadyCrazy::HandleRequestGameStart(const JsonValue& reply) {
    // The update must come first, because the stage read below supplies the map. If the stage is
    // null, InitGame() gets no map and a heart count of 0.
    G::LOBBY_CRA->UpdateByJson(reply["stage"]);
    const auto& stage = G::LOBBY_CRA->stage;
    InitGame(stage ? stage->map : nullptr, stage ? stage->heart : 0, reply);
}

void PanelGameReadyCrazy::StartGame() {
    Game::gameMode = TYPE_GAME_MODE::crazy;
    SceneChanger::ChangeToGameLoading();
}

}  // namespace pimlo
