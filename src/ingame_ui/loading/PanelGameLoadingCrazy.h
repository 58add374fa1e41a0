#pragma once
#include "ingame_ui/loading/PanelGameLoadingBase.h"

namespace pimlo {

class ProgressState_Crazy;

/// Tells which chapter of crazy cubes is chosen.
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
