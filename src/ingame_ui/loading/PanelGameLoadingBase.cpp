#include "ingame_ui/loading/PanelGameLoadingBase.h"
#include "core/G.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "net/records/DAdventureLobby.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(PanelGameLoadingBase) { Field("waitDuration", &PanelGameLoadingBase::waitDuration); }
DESCRIBE(PanelGameLoadingStage) {
    Field("lblStage", &PanelGameLoadingStage::lblStage);
    Field("lblGoal", &PanelGameLoadingStage::lblGoal);
}

void PanelGameLoadingBase::CloseAfterForSeconds() { StartFreeRoutine(CloseAfterWait()); }

engine::Routine PanelGameLoadingBase::CloseAfterWait() {
    co_await Seconds{waitDuration};
    DestroyWithTween();
}

void PanelGameLoadingStage::InitPanel() {
    BasePanel::InitPanel();
    if (!G::LOBBY_ADV || !G::LOBBY_ADV->stage) return;  // somebody only looks at it
    const DAdventureStage& stage = *G::LOBBY_ADV->stage;
    lblStage->SetText(Localization2::Get("@UI_DYN_STAGE|" + std::to_string(stage.id)));
    lblGoal->SetText(stage.descMission);
}

}  // namespace pimlo
