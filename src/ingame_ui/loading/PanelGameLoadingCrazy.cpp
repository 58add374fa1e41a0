#include "ingame_ui/loading/PanelGameLoadingCrazy.h"
#include "core/G.h"
#include "data/texts/Localization2.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "net/records/runs/DCrazyLobby.h"

namespace pimlo {

DESCRIBE(ProgressStep_Crazy) { FIELDS(stateList); }
DESCRIBE(ProgressState_Crazy) { FIELDS(stepList); }
DESCRIBE(WidMissionCrazy) { FIELDS(lblStage); }
DESCRIBE(PanelGameLoadingCrazy) { FIELDS(state, ctlMission); }

void ProgressStep_Crazy::SetState(State state) {
    for (std::size_t i = 0; i < stateList.size(); i++) stateList[i]->SetActive(i == std::size_t(state));
}

void ProgressState_Crazy::Init(int stageToClear) {
    using enum ProgressStep_Crazy::State;
    for (int i = 0; i < int(stepList.size()); i++) {
        ProgressStep_Crazy& step = *stepList[std::size_t(i)];
        step.Owner().SetActive(i < G::LOBBY_CRA->stageLimit);
        step.SetState(i < stageToClear ? Clear : i == stageToClear ? Play : Lock);
    }
}

void WidMissionCrazy::Init() { lblStage->SetText(G::LOBBY_CRA->name); }

void PanelGameLoadingCrazy::InitPanel() {
    autoStartTween = false;
    BasePanel::InitPanel();
    StartTweenDelay([this] {
        state->Init(G::LOBBY_CRA->stageToClear);
        ctlMission->Init();
    });
}

void PanelGameLoadingCrazy::ShowSample() {
    G::LOBBY_CRA = std::make_shared<DCrazyLobby>();
    G::LOBBY_CRA->name = Localization2::Get("@CRAZY_1");
    G::LOBBY_CRA->stageLimit = 8;
    G::LOBBY_CRA->stageToClear = 3;
}

}  // namespace pimlo
