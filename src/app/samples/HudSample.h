#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// ./play --show Samples/HudSample
class HudSample : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void ShowSample() override;
};

}  // namespace pimlo
