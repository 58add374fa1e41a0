/*
 * Gets the storage permission in up to two steps: an explaining popup, then the system's request,
 * whose answer goes to the caller's callback.
 */
#include "ui/share/PhotoPermission.h"
#include "core/services/PermissionService.h"
#include "data/storage/UserStorage.h"
#include "data/texts/Localization2.h"
#include "ui/PopupControl.h"
#include "ui/dialogs/PanelConfirmBase.h"

namespace pimlo {

void PermissionServiceHelper::RequestPermissionForPhotoShare(std::function<void(bool)> onComplete) {
    using enum PermissionService::PermissionType;
    PermissionServiceImpl& service = *PermissionService::impl;
    if (service.HavePermission(Storage)) return onComplete(true);
    const auto ask = [onComplete] { PermissionService::impl->RequestPermission(Storage, onComplete); };
    // The explanation is skipped only if the stored flag is set and the system sees no need for a
    // rationale.
    const bool knowsWhy = UserStorage::User::didStoragePermissionRequest && !service.ShouldShowPermissionRationale(Storage);
    auto* panel = knowsWhy ? nullptr : PopupControl::OpenPopup<PanelNormalConfirm>(TYPE_POPUP::normalConfirm);
    // If no popup opens, the request is made directly, so the caller is not left waiting.
    if (!panel) return ask();
    panel->Init(Localization2::Get("@AD_0227"), Localization2::Get("@AD_0228"));
    panel->OnClosePanel = ask;
}

}  // namespace pimlo
