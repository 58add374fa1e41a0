/*
 * Joins four text fields into one coupon code and has the server verify it. The submit button and
 * the fields' own submit event take the same path. A complete code is sent once per panel, and the
 * reply closes the panel, after an error popup if the result isn't 0.
 */
#include "shop/trophies/PanelCoupon.h"
#include <algorithm>
#include <string>
#include <utility>
#include "data/texts/Localization2.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"
#include "net/GSStatus.h"
#include "ui/PopupControl.h"
#include "ui/notices/CommonErrorPanel.h"

namespace pimlo {

DESCRIBE(PanelCoupon) { FIELDS(btnClose, btnSubmit, lblField1, lblField2, lblField3, lblField4); }

void PanelCoupon::InitPanel() {
    btnClose->onClick.Set({this, &BasePanel::Close});
    btnSubmit->onClick.Set({this, &PanelCoupon::OnClick_Submit});
    for (const auto& field : {lblField1, lblField2, lblField3, lblField4}) field->onSubmit.Set({this, &PanelCoupon::OnClick_Submit});
    BasePanel::InitPanel();
}

/// Returns the field's text in capitals. Coupon codes are plain ASCII.
static std::string PartOf(const engine::TextInput& field) {
    // Trimming comes first, so spaces around the text don't count towards the length: " ab1c"
    // becomes "AB1C".
    std::string part(engine::Trimmed(field.Text()));
    std::ranges::transform(part, part.begin(), [](char c) { return c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c; });
    return part;
}

void PanelCoupon::OnClick_Submit() {
    constexpr std::size_t LENGTH = 4;
    std::string code;
    for (const auto& field : {lblField1, lblField2, lblField3, lblField4}) {
        const std::string part = PartOf(*field);
        // An incomplete field ends the attempt without a message. isSent is still false here, so
        // the player can correct the text and submit again.
        if (part.size() != LENGTH) return;
        code += part;
    }
    // Stops a second click from sending the code twice. The flag isn't reset, since the reply
    // closes the panel.
    if (std::exchange(isSent, true)) return;
    const auto onComplete = [self = engine::Ref(this)](int result) {
        // The player may close the panel before the reply arrives.
        if (self) self->OnVerifyCoupon(result);
    };
    GSStatus::impl->VerifyCoupon(onComplete, code);
}

void PanelCoupon::OnVerifyCoupon(int result) {
    if (result != 0) {
        CommonErrorPanel* error = PopupControl::OpenErrorPopup();
        // The result picks the text: 5 looks up "@ZQV_C5".
        const std::string message = Localization2::Get(engine::Format("@ZQV_C{0}", result));
        if (error) error->SetType(TYPE_ERROR_MSG::none).SetMessage(message).SetOkCallback(nullptr).Init(0);
    }
    DestroyWithTween();
}

}  // namespace pimlo
