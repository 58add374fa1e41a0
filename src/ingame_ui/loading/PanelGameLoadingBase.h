#pragma once
#include <string>
#include <vector>
#include "ui/BasePanel.h"

namespace engine {
class Label;
}

namespace pimlo {

class MissionViewAdv;
class StageStar;

/// Covers a game until its track is ready and the player has seen what it is about.
class PanelGameLoadingBase : public BasePanel {
    struct Description;

public:
    void CloseAfterForSeconds();

private:
    engine::Routine CloseAfterWait();
    float waitDuration = 2;  // seconds
};

/// One line of what a stage asks, with a star that lights up.
class ItemMission : public engine::Component {
    struct Description;

public:
    void Init(const std::string& desc);
    void Hide();
    void ToggleStar(bool on);

private:
    engine::Ref<engine::Label> lblStat;
    std::vector<engine::Ref<engine::SceneObject>> sprStar;  // dark, and lit
};

/// Tells which stage of the adventure is chosen.
class WidMissionAdv : public engine::Component {
    struct Description;

public:
    void Init();
    void ToggleStars(const std::vector<bool>& stars);

private:
    engine::Ref<engine::Label> lblStage;
    std::vector<engine::Ref<ItemMission>> missions;  // where there is room for them
};

class PanelGameLoadingTutorial : public PanelGameLoadingBase {
    struct Description;
};

class PanelGameLoadingStage : public PanelGameLoadingBase {
    struct Description;

public:
    void InitPanel() override;
    void ShowSample() override;

protected:
    virtual void ShowStage();  // once it is known

private:
    engine::Ref<MissionViewAdv> missionView;
    engine::Ref<WidMissionAdv> ctlMission;
    engine::Ref<StageStar> stageStar;
};

/// A boss waits there, and looks over the player's shoulder.
class PanelGameLoadingStage10 : public PanelGameLoadingStage {
    struct Description;

    void ShowStage() override;

    std::vector<engine::Ref<engine::SceneObject>> bosses;  // one for each chapter
};

}  // namespace pimlo
