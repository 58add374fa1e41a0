#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// The banner at the goal.
class PanelGameClearShow : public BasePanel {
    struct Description;

public:
    void Init(bool perfect);
    void ShowSample() override { Init(true); }

private:
    engine::Ref<engine::SceneObject> plain, perfect;
};

}  // namespace pimlo
