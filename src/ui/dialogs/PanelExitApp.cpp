/*
 * Wires the exit dialog's buttons and asks the status server for a promotion while the dialog
 * opens. The reply fills three static addresses, and OnGetPopup() then loads the picture once the
 * opening tween has ended. The link button uses an address from that reply, the page button one
 * from GSStatus.
 */
#include "ui/dialogs/PanelExitApp.h"
#include "core/services/DeviceService.h"
#include "engine/platform/Application.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextureWidget.h"
#include "net/GSStatus.h"
#include "net/RequestUtil.h"

namespace pimlo {

DESCRIBE(PanelExitApp) { FIELDS(btnCancel, btnQuit, btnImage, btnPage, texImage, hero); }

void PanelExitApp::InitPanel() {
    autoStartTween = false;
    btnCancel->onClick.Set({this, &PanelExitApp::OnClick_No});
    btnQuit->onClick.Set({this, &PanelExitApp::OnClick_Yes});
    if (btnImage) btnImage->onClick.Set({this, &PanelExitApp::OnClick_Link});
    if (btnPage) btnPage->onClick.Set({this, &PanelExitApp::OnClick_Page});
    // The addresses are static, so the reply is stored even if the panel has gone by then; `self`
    // matters just for the picture. Keys absent from the reply keep their earlier address.
    GSStatus::impl->GetEndingPromotionData([self = engine::Ref(this)](const engine::JsonValue& reply) {
        for (auto [key, address] : {std::pair{"ImageURL", &urlImg}, {"PageURL", &urlPage}, {"LinkURL", &urlLink}})
            if (reply.Has(key)) *address = reply[key].Text();
        if (self) self->OnGetPopup();
    });
    BasePanel::InitPanel();
    StartTweenDelay();
}

/// Loads the picture after the opening animation, which would stutter while it is decoded.
void PanelExitApp::OnGetPopup() {
    DoAfterTweenCompleted([this] {
        if (!texImage || urlImg.empty()) return;
        RequestUtil::Texture(urlImg, *texImage, [self = engine::Ref(this)] {
            // If loading left no texture, `hero` is shown instead.
            if (self && self->hero) self->hero->SetActive(!self->texImage->GetTexture());
        });
    });
}

void PanelExitApp::OnClick_Yes() { engine::Application::Quit(); }

void PanelExitApp::OnClick_Link() {
    if (!urlLink.empty()) DeviceService::impl->OpenUrl(urlLink);
}

void PanelExitApp::OnClick_Page() { DeviceService::OpenUrl(GSStatus::impl->GetExternalUrl(GSStatus::ExternalUrlType::Community)); }

}  // namespace pimlo
