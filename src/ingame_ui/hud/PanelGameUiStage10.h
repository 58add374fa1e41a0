#pragma once
#include "ingame_ui/hud/PanelGameUiBase.h"

namespace pimlo {

class BossControl;
class WidBossEnergy;

/// With a boss, who has something to lose, too.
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
