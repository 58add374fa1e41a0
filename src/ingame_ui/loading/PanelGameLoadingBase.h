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

/// Covers the game until its track is loaded and the player has seen what the stage is about.
class PanelGameLoadingBase : public BasePanel {
    struct Description;

public:
    void CloseAfterForSeconds();  // closes after `waitDuration`

private:
    engine::Routine CloseAfterWait();
    float waitDuration = 2;  // seconds
};

/// One mission of a stage, with a star that lights up.
class ItemMission : public engine::Component {
    struct Description;

public:
    void Init(const std::string& desc);
    void Hide();
    void ToggleStar(bool on);

private:
    engine::Ref<engine::Label> lblStat;
    std::vector<engine::Ref<engine::SceneObject>> sprStar;  // off, on
};

/// Shows the number of the chosen adventure stage, and its missions.
class WidMissionAdv : public engine::Component {
    struct Description;

public:
    void Init();
    void ToggleStars(const std::vector<bool>& stars);

private:
    engine::Ref<engine::Label> lblStage;
    std::vector<engine::Ref<ItemMission>> missions;  // empty in templates without room for them
};

class PanelGameLoadingTutorial : public PanelGameLoadingBase {
    struct Description;
};

/// Loading panel of an adventure stage. Shows its number, its missions and the stars that the player has.
class PanelGameLoadingStage : public PanelGameLoadingBase {
    struct Description;

public:
    void InitPanel() override;
    void ShowSample() override;

protected:
    virtual void ShowStage();  // called right before the panel appears

private:
    engine::Ref<MissionViewAdv> missionView;
    engine::Ref<WidMissionAdv> ctlMission;
    engine::Ref<StageStar> stageStar;
};

/// Loading panel of a boss stage. Also shows the boss.
class PanelGameLoadingStage10 : public PanelGameLoadingStage {
    struct Description;

    void ShowStage() override;

    std::vector<engine::Ref<engine::SceneObject>> bosses;  // one for each chapter
};

}  // namespace pimlo
