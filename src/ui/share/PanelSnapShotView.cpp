/*
 * Lets the player look at a picture and share it. The button makes sure that the picture exists,
 * then opens the popup, which builds a texture from it once the opening tween is done. Sharing
 * asks for the photo permission first, and the answer leads either to a notice or to the
 * platform's share service.
 */
#include "ui/share/PanelSnapShotView.h"
#include "core/services/ImageShareService.h"
#include "data/texts/Localization2.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/platform/Screen.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextureWidget.h"
#include "ui/PopupControl.h"
#include "ui/dialogs/PanelConfirmBase.h"
#include "ui/share/PhotoPermission.h"
#include "ui/share/ShareImageControl.h"

namespace pimlo {

DESCRIBE(PanelSnapShotView) { FIELDS(btnClose, btnShareImage, texImage, imgHeight); }
DESCRIBE(ShareButton) { FIELDS(btnShare, shareImageControl); }

// Constructor and destructor are defined here because the header only declares Texture, and
// unique_ptr needs the complete type to delete it.
PanelSnapShotView::PanelSnapShotView() = default;
PanelSnapShotView::~PanelSnapShotView() = default;

void PanelSnapShotView::InitPanel() {
    // Init starts the tween instead, once the place and the source of the picture are set.
    autoStartTween = false;
    btnClose->onClick.Set({this, &BasePanel::Close});
    BasePanel::InitPanel();
}

void PanelSnapShotView::Init(const std::string& place, ShareImageControl& pictureFrom) {
    gamePlace = place;
    shareImageControl = &pictureFrom;
    StartTweenDelay();
    DoAfterTweenCompleted([this] { ShowPicture(); });
}

/// Shows the picture `imgHeight` high, in the aspect ratio of the screen.
void PanelSnapShotView::ShowPicture() {
    // Set this late, so that a tap during the tween does not share before there is a texture.
    btnShareImage->onClick.Set({this, &PanelSnapShotView::OnClick_ShareImage});
    if (!shareImageControl) return;
    const engine::Picture& picture = shareImageControl->GetPicture();
    imageForSnapShot = std::make_unique<engine::Texture>(picture);
    // A picture of 960 x 540 at height 500 becomes 888 x 500, as 888.9 is rounded down.
    texImage->SetSize({std::floor(imgHeight * float(picture.width) / float(picture.height)), std::floor(imgHeight)});
    texImage->SetTexture(imageForSnapShot.get());
}

void PanelSnapShotView::OnClick_ShareImage() {
    // The answer can come after the popup is gone, hence the Ref and its check.
    PermissionServiceHelper::RequestPermissionForPhotoShare([self = engine::Ref(this)](bool isGranted) {
        if (self) self->Share(isGranted);
    });
}

void PanelSnapShotView::Share(bool isGranted) {
    if (!isGranted) {
        if (auto* panel = PopupControl::OpenPopup<PanelNormalConfirm>(TYPE_POPUP::normalConfirm))
            panel->Init(Localization2::Get("@UI_0051"), Localization2::Get("@AD_0229"));
    } else if (imageForSnapShot) {
        ImageShareService::impl->Share(imageForSnapShot->Pixels(), engine::Format(Localization2::Get("@AD_0143"), gamePlace));
    }
}

// ---- the button

void ShareButton::Awake() { btnShare->onClick.Set({this, &ShareButton::OnClick_Share}); }

void ShareButton::OnClick_Share() {
    shareImageControl->GetPicture();  // takes the picture before the popup covers the screen
    if (auto* panel = PopupControl::OpenPopup<PanelSnapShotView>(TYPE_POPUP::gameShare)) panel->Init(gamePlace, *shareImageControl);
}

}  // namespace pimlo
