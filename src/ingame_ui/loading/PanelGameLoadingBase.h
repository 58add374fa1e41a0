#pragma once
#include "ui/BasePanel.h"

namespace engine {
class Label;
}

namespace pimlo {

/// Covers a game until its track is ready and the player has seen what it is about.
class PanelGameLoadingBase : public BasePanel {
    struct Description;

public:
    void CloseAfterForSeconds();

private:
    engine::Routine CloseAfterWait();
    float waitDuration = 2;  // seconds
};

class PanelGameLoadingStage : public PanelGameLoadingBase {
    struct Description;

public:
    void InitPanel() override;

private:
    engine::Ref<engine::Label> lblStage, lblGoal;
};

}  // namespace pimlo
