#pragma once
#include <string>
#include <vector>
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "modes/camera/GameCamera.h"

namespace pimlo {

class CarControl;
class WidPvpRank;

/// HUD of a race. Also shows the ranking.
class PanelGameUiRace : public PanelGameUiBase {
    struct Description;

public:
    void Init(GameModeBase& game, const std::vector<engine::Ref<CarControl>>& userCars);
    void UpdateStatus() override;

private:
    engine::Ref<WidPvpRank> pvpRank;
    bool showRank = true;  // false if the opponent has yet to drive, so that there is no ranking
};

/// HUD of a race replay, with buttons for its speed, the car to follow and the camera.
class PanelGameUiRaceReplay : public PanelGameUiBase {
    struct Description;

public:
    void Init(GameModeBase& game, const std::vector<engine::Ref<CarControl>>& userCars);
    void LazyInit();  // call when the race has started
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
