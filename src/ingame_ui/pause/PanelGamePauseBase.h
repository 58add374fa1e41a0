#pragma once
#include "ui/BasePanel.h"
#include "ui/doors/PanelGameExitConfirmDoor.h"

namespace pimlo {

class BgmBar;
class QualityBar;
class SfxBar;
struct EUIEvent;

/// The game stands. The player may change how it sounds and looks, go on, or leave.
class PanelGamePauseBase : public BasePanel {
    struct Description;

public:
    void Close() override;
    void InitPanel() override;
    void LazyDestroy() override;
    virtual void OnClick_Exit();  // asks first
    virtual void OnClick_Exit_Yes();
    void OnClick_Close();

protected:
    void OnDestroy() override { SaveQuality(); }

private:
    void OnChangeQualityBar(EUIEvent& e);
    void SaveQuality();

    engine::Ref<BgmBar> bgmBar;
    engine::Ref<SfxBar> sfxBar;
    engine::Ref<QualityBar> gameQualityBar;
    float gameQuality = 1;  // chosen here; the game takes it on when the panel goes
    bool isListening = false;
};

class PanelGamePauseStage : public PanelGamePauseBase {
    struct Description;
};

/// Leaving ends the run: is that meant?
class PanelGameExitConfirm : public PanelGameExitConfirmDoor {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void OnClickYes();
    void OnClickNo() { Close(); }
};

}  // namespace pimlo
