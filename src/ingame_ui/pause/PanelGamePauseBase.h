#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// The game stands. The player may go on or leave.
class PanelGamePauseBase : public BasePanel {
    struct Description;

public:
    void Close() override;
    void InitPanel() override;
    virtual void OnClick_Exit();
    virtual void OnClick_Exit_Yes();
    void OnClick_Close();
};

class PanelGamePauseStage : public PanelGamePauseBase {
    struct Description;
};

}  // namespace pimlo
