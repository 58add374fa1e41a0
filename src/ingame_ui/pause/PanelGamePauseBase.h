#pragma once
#include "ui/BasePanel.h"
#include "ui/doors/PanelGameExitConfirmDoor.h"

namespace pimlo {

class BgmBar;
class QualityBar;
class SfxBar;
struct EUIEvent;

/// Panel of a paused game. The player can change sound and quality, continue, or leave the run.
class PanelGamePauseBase : public BasePanel {
    struct Description;

public:
    void Close() override;
    void InitPanel() override;
    void LazyDestroy() override;
    virtual void OnClick_Exit();  // asks for a confirmation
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
    float gameQuality = 1;  // chosen quality, saved when the panel closes
    bool isListening = false;
};

class PanelGamePauseStage : public PanelGamePauseBase {
    struct Description;
};

class PanelGamePauseCrazy : public PanelGamePauseBase {
    struct Description;
};

class PanelGamePauseRace : public PanelGamePauseBase {
    struct Description;

public:
    void Init(bool ofReplay) { isReplay = ofReplay; }
    void OnClick_Exit() override;

private:
    bool isReplay = false;  // a replay can be left without a confirmation
};

/// Asks whether the player really wants to end the run.
class PanelGameExitConfirm : public PanelGameExitConfirmDoor {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void OnClickYes();
    void OnClickNo() { Close(); }
};

}  // namespace pimlo
