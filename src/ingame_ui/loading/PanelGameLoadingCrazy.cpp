/*
 * Fills a loading panel with the name and the progress held in G::LOBBY_CRA, just before its
 * opening tween.
 */
#include "ingame_ui/loading/PanelGameLoadingCrazy.h"
#include "core/G.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "net/records/runs/DCrazyLobby.h"
#include "ui/progress/ProgressState_Crazy.h"

namespace pimlo {

DESCRIBE(WidMissionCrazy) { FIELDS(lblStage); }
DESCRIBE(PanelGameLoadingCrazy) { FIELDS(state, ctlMission); }

void WidMissionCrazy::Init() { lblStage->SetText(G::LOBBY_CRA->name); }

void PanelGameLoadingCrazy::InitPanel() {
    autoStartTween = false;
    BasePanel::InitPanel();
    // Reads the lobby only when the callback runs, so G::LOBBY_CRA has to be set by then.
    StartTweenDelay([this] {
        state->Init(G::LOBBY_CRA->stageToClear);
        ctlMission->Init();
    });
}

// Overwrites the global lobby with sample values for the callback above.
void PanelGameLoadingCrazy::ShowSample() {
    G::LOBBY_CRA = std::make_shared<DCrazyLobby>();
    G::LOBBY_CRA->name = Localization2::Get("@CRAZY_1");
    G::LOBBY_CRA->stageLimit = 8;
    G::LOBBY_CRA->stageToClear = 3;
}

}  // namespace pimlo
