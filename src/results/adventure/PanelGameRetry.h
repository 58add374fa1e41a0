#pragma once
#include "ui/BasePanel.h"

namespace engine {
class Button;
class JsonValue;
}  // namespace engine

namespace pimlo {

/// Offers to play the same stage again at once, without the ready panel.
class PanelGameRetry : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }
    void OnClick_Close() { Close(); }
    void OnClick_Retry();
    void ShowSample() override {}

private:
    void OnSuccess_RequestGameRetry(const engine::JsonValue& reply);

    engine::Ref<engine::Button> btnClose, btnRetry;
};

}  // namespace pimlo
