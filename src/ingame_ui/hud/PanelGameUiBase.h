#pragma once
#include "ui/BasePanel.h"

namespace engine {
class Label;
}

namespace pimlo {

class BtnJump;
class GameModeBase;

/// What one sees while driving: energy, coins, points, the pause button, and all the screen to tap on.
class PanelGameUiBase : public BasePanel {
    struct Description;

public:
    void Init(GameModeBase& game);
    void UpdateStatus();
    void ResetJump();

    void OnClickPause();  // the back key calls it, too
    void OpenPausePanel();
    bool IsPausePanelOpen() const { return pausePanel.Get() != nullptr; }
    void ShowSample() override {}

    engine::Ref<engine::SceneObject> messages;  // where points and alerts appear

private:
    engine::Ref<engine::Label> lblEnergy, lblCoin, lblScore;
    engine::Ref<BtnJump> btnJump;
    engine::Ref<GameModeBase> ctlGame;
    engine::Ref<BasePanel> pausePanel;
};

/// The run stands still: on, or out of it.
class PanelGamePause : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void OnClick_Exit();

    bool leaves = false;  // the run
};

}  // namespace pimlo
