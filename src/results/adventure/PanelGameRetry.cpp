/*
 * Requests another run of the current stage and goes straight into the game with the reply, or
 * closes the popup if the request fails.
 */
#include "results/adventure/PanelGameRetry.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/SceneChanger.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "net/records/ReplyReader.h"
#include "net/records/runs/DAdventureLobby.h"
#include "ui/Ask.h"

namespace pimlo {

DESCRIBE(PanelGameRetry) { FIELDS(btnClose, btnRetry); }

void PanelGameRetry::InitPanel() {
    // Set before BasePanel::InitPanel() so that it is in effect there; the tween is started by
    // hand at the end, when the buttons have their handlers.
    autoStartTween = false;
    btnClose->onClick.Set({this, &PanelGameRetry::OnClick_Close});
    btnRetry->onClick.Set({this, &PanelGameRetry::OnClick_Retry});
    BasePanel::InitPanel();
    StartTweenDelay();
}

void PanelGameRetry::OnClick_Retry() {
    DRequestParam rp("stage", G::LOBBY_ADV->stage->id);
    rp.Add("retry", 1);
    auto [ok, no] = AnswersTo(this, &PanelGameRetry::OnSuccess_RequestGameRetry, &PanelGameRetry::Close);
    GSApi::impl->StartAdventureMode(false, rp, std::move(ok), std::move(no));
}

void PanelGameRetry::OnSuccess_RequestGameRetry(const engine::JsonValue& reply) {
    DAdventureStage& stage = *G::LOBBY_ADV->stage;
    // Comes first, because InitData() takes map and heart from the updated record.
    stage.UpdateByJson(reply["stage"]);
    Game::InitData(stage.map, stage.heart, reply);
    // Asked after the reply has been used; if it has failed, the scene is not changed.
    if (!ReplyReader::HasFailed()) SceneChanger::ChangeToStageGame();
}

}  // namespace pimlo
