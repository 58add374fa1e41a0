#pragma once
#include "ingame_ui/hud/PanelGameUiBase.h"

namespace pimlo {

class BossControl;
class WidBossEnergy;

/// HUD of a boss stage. Also shows the boss's health.
class PanelGameUiStage10 : public PanelGameUiStage {
    struct Description;

public:
    void SetBoss(BossControl& to) { boss = &to; }
    void UpdateStatus() override;

private:
    engine::Ref<WidBossEnergy> bossEnergy;
    engine::Ref<BossControl> boss;
};

}  // namespace pimlo
