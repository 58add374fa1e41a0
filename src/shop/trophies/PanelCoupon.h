#pragma once
#include "ui/BasePanel.h"

namespace engine {
class Button;
class TextInput;
}  // namespace engine

namespace pimlo {

/// Takes a coupon's 16 characters in four fields. Closes after the server's reply, whatever that says.
class PanelCoupon : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }
    void OnClick_Submit();

private:
    void OnVerifyCoupon(int result);

    engine::Ref<engine::Button> btnClose, btnSubmit;
    engine::Ref<engine::TextInput> lblField1, lblField2, lblField3, lblField4;
    bool isSent = false;
};

}  // namespace pimlo
