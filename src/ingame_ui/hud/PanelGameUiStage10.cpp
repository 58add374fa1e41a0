/*
 * Passes the boss's health to its bar at each refresh, after the stage's own update and once
 * SetBoss() has run.
 */
#include "ingame_ui/hud/PanelGameUiStage10.h"
#include "engine/template/Describe.h"
#include "hazards/bosses/BossControl.h"
#include "ingame_ui/hud/WidCounts.h"

namespace pimlo {

DESCRIBE(PanelGameUiStage10) { FIELDS(bossEnergy); }

void PanelGameUiStage10::UpdateStatus() {
    PanelGameUiStage::UpdateStatus();
    if (bossEnergy && boss) bossEnergy->UpdateEnergy(boss->Hp());
}

}  // namespace pimlo
