/*
 * Declares the loading panel of a crazy-mode game, which extends the shared loading panel with a
 * progress state and a widget of its own for the mission's chapter.
 */
#pragma once
#include "ingame_ui/loading/PanelGameLoadingBase.h"

namespace pimlo {

class ProgressState_Crazy;

/// Shows the name of the chosen crazy-mode chapter.
class WidMissionCrazy : public engine::Component {
    struct Description;

public:
    void Init();

private:
    engine::Ref<engine::Label> lblStage;
};

class PanelGameLoadingCrazy : public PanelGameLoadingBase {
    struct Description;

public:
    void InitPanel() override;
    void ShowSample() override;

private:
    engine::Ref<ProgressState_Crazy> state;
    engine::Ref<WidMissionCrazy> ctlMission;
};

}  // namespace pimlo
