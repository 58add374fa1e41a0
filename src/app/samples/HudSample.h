#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// The parts of the HUD, with sample values: ./play --show Samples/HudSample
class HudSample : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void ShowSample() override;
};

}  // namespace pimlo
