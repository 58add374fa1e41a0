#include "ingame_ui/loading/PanelGameLoadingBase.h"
#include "core/G.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "ingame_ui/loading/MissionViewAdv.h"
#include "maps/StageStar.h"
#include "net/records/runs/DAdventureLobby.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(PanelGameLoadingBase) { Field("waitDuration", &PanelGameLoadingBase::waitDuration); }
DESCRIBE(WidMissionAdv) { Field("lblStage", &WidMissionAdv::lblStage); }
DESCRIBE(PanelGameLoadingTutorial) {}
DESCRIBE(PanelGameLoadingStage10) {}
DESCRIBE(PanelGameLoadingStage) {
    Field("missionView", &PanelGameLoadingStage::missionView);
    Field("ctlMission", &PanelGameLoadingStage::ctlMission);
    Field("stageStar", &PanelGameLoadingStage::stageStar);
}

void PanelGameLoadingBase::CloseAfterForSeconds() { StartFreeRoutine(CloseAfterWait()); }

engine::Routine PanelGameLoadingBase::CloseAfterWait() {
    co_await Seconds{waitDuration};
    DestroyWithTween();
}

void WidMissionAdv::Init() { lblStage->SetText(Localization2::Get("@UI_0019") + " " + std::to_string(G::LOBBY_ADV->stage->id)); }

void PanelGameLoadingStage::InitPanel() {
    autoStartTween = false;
    BasePanel::InitPanel();
    StartTweenDelay([this] {
        missionView->Init();
        ctlMission->Init();
        stageStar->TurnOff();
        stageStar->TurnOn(G::LOBBY_ADV->stage->star);
    });
}

void PanelGameLoadingStage::ShowSample() {
    G::LOBBY_ADV = std::make_shared<DAdventureLobby>();
    G::LOBBY_ADV->stage = std::make_shared<DAdventureStage>();
    G::LOBBY_ADV->stage->id = 12;
    G::LOBBY_ADV->stage->star = 2;
    G::LOBBY_ADV->stage->descMission = "Collect 60 coins";
}

}  // namespace pimlo
