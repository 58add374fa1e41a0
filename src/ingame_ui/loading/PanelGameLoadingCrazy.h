#pragma once
#include <vector>
#include "ingame_ui/loading/PanelGameLoadingBase.h"

namespace pimlo {

/// One step of a crazy chapter.
class ProgressStep_Crazy : public engine::Component {
    struct Description;

public:
    enum class State { Lock, Clear, Play };
    void SetState(State state);

private:
    std::vector<engine::Ref<engine::SceneObject>> stateList;  // the look of each
};

/// How far the player has come in a crazy chapter.
class ProgressState_Crazy : public engine::Component {
    struct Description;

public:
    void Init(int stageToClear);  // from 0

private:
    std::vector<engine::Ref<ProgressStep_Crazy>> stepList;  // those that the chapter does not have are hidden
};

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
