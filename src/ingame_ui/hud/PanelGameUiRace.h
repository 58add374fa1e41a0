#pragma once
#include <string>
#include <vector>
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "modes/camera/GameCamera.h"

namespace pimlo {

class CarControl;
class WidPvpRank;

/// In a race one also sees who leads.
class PanelGameUiRace : public PanelGameUiBase {
    struct Description;

public:
    void Init(GameModeBase& game, const std::vector<engine::Ref<CarControl>>& userCars);
    void UpdateStatus() override;

private:
    engine::Ref<WidPvpRank> pvpRank;
    bool showRank = true;  // against somebody who has not driven yet there is nothing to tell
};

/// Whoever watches a race again chooses how fast it goes, whom to follow, and from where.
class PanelGameUiRaceReplay : public PanelGameUiBase {
    struct Description;

public:
    void Init(GameModeBase& game, const std::vector<engine::Ref<CarControl>>& userCars);
    void LazyInit();  // the race has started
    void UpdateStatus() override;
    void ShowSample() override;
    void OnClick_ChangeSpeed();
    void OnClick_ChangeFocus();
    void OnClick_ChangeCameraSetting();

private:
    void ShowCamera();

    engine::Ref<WidPvpRank> pvpRank;
    std::vector<GameCameraSetting> camSettings;
    std::vector<float> speedSettings{1};
    engine::Ref<engine::Label> lblCamera, lblSpeed;
    std::vector<engine::Ref<engine::SceneObject>> replayControlButtonList;
    std::size_t camIdx = 0, spdIdx = 0;
};

}  // namespace pimlo
