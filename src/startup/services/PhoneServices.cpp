/*
 * Carries out permission requests, store links, sharing and notifications with engine::Phone, the
 * preferences and the persistent storage. A permission request parks its callback in a listener
 * object; the answer reaches that object by name, is saved in the preferences and then passed to
 * the callback. HavePermission() and IsInstalled() read only what was saved there, so both results
 * outlast the session.
 */
#include "startup/services/PhoneServices.h"
#include <utility>
#include "core/singletons/SingletonMB.h"
#include "data/files/PersistentAssetService.h"
#include "data/storage/UserStorage.h"
#include "engine/base/Log.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/files/Preferences.h"
#include "engine/phone/Phone.h"
#include "engine/template/Describe.h"
#include "engine/text/Hash.h"

namespace pimlo {

using engine::Phone;

// ---- permissions

/// Receives the system's answer, which is sent to an operation and an object by their names.
class PermissionServiceAosListener : public engine::Component {
    struct Description;

public:
    static constexpr const char* OBJECT = "PermissionControl";
    void OnComplete_RequestStoragePermission(std::string result) {
        engine::Preferences::SetInt(GRANTED, result == "success");
        // The member is emptied before the call, so the callback may start another request without
        // losing the new callback, and a repeated answer calls nothing.
        if (const auto next = std::exchange(onCompleteRequest, {})) next(result == "success");
    }
    PermissionServiceImpl::Answer onCompleteRequest;
    static constexpr const char* GRANTED = "_STORAGE_";
    static inline engine::Ref<PermissionServiceAosListener> instance;
};
// The name listed here has to match the string that RequestPermission() passes to the phone.
DESCRIBE(PermissionServiceAosListener) { OPERATIONS(OnComplete_RequestStoragePermission); }

void PermissionServiceAos::Init() {
    // Repeated calls keep the one listener; a second object of the same name would make the
    // address of the answer ambiguous.
    if (PermissionServiceAosListener::instance) return;
    engine::SceneObject& object = engine::world.Create(PermissionServiceAosListener::OBJECT);
    engine::world.Keep(object);
    PermissionServiceAosListener::instance = &object.Add<PermissionServiceAosListener>();
}

bool PermissionServiceAos::HavePermission(PermissionType) {
    return engine::Preferences::GetInt(PermissionServiceAosListener::GRANTED) != 0;
}

void PermissionServiceAos::RequestPermission(PermissionType, Answer onComplete) {
    // Before Init() there is nobody to receive an answer, so the request is refused at once and
    // not recorded as made.
    if (!PermissionServiceAosListener::instance) return onComplete(false);
    UserStorage::User::didStoragePermissionRequest = true;
    // Stored before the request goes out, so that even an answer given during the call finds it.
    PermissionServiceAosListener::instance->onCompleteRequest = std::move(onComplete);
    Phone::RequestPermission(PermissionServiceAosListener::OBJECT, "OnComplete_RequestStoragePermission");
}

// ---- other apps

static std::string InstalledKey(const std::string& bundleId) { return "_APP_" + bundleId; }

void DeviceServiceDesktop::OpenUrl(const std::string& address) {
    // The market address for an empty name serves as the prefix that marks a store link. The rest
    // is the escaped app name; it is unescaped so that the key equals the one IsInstalled() builds
    // from the plain bundle id. Other addresses go to the base class.
    const std::string page = GetMarketURL("");
    if (!address.starts_with(page)) return DeviceServiceImpl::OpenUrl(address);
    const std::string app = engine::UrlUnescape(address.substr(page.size()));
    engine::Log::Info("The store would show \"{}\". It counts as installed.", app);
    engine::Preferences::SetInt(InstalledKey(app), 1);
}

bool DeviceServiceDesktop::IsInstalled(const std::string& bundleId) { return engine::Preferences::GetInt(InstalledKey(bundleId)) == 1; }

// ---- pictures

/// Deletes the old picture first, so that it is not shared by mistake if the new one cannot be written.
void ImageShareServiceAos::Share(const engine::Picture& image, const std::string& message) {
    PersistentAssetService::impl->RemoveFile(IMG_PATH);
    const bool isThere = PersistentAssetService::impl->TryWriteBytes(IMG_PATH, image.ToPng());
    // If the picture could not be written, the message is still shared, with an empty path.
    Phone::Share(message, isThere ? PersistentAssetService::impl->GetRealPath(IMG_PATH) : "");
}

// ---- notifications

void LocalNotificationServiceAos::ScheduleNotification(const std::vector<NotificationData>& all) {
    for (std::size_t i = 0; i < all.size(); i++) {
        // The ids start at 0 for each list, so a new list reuses those of the last one;
        // LocalNotificationControl cancels the old list first. The delay is in milliseconds and is
        // widened before multiplying, because 32 bits would overflow beyond about 24 days.
        Phone::Notify({.id = int(i),
                       .delay = std::int64_t(all[i].fireSeceond) * 1000,
                       .title = Phone::APPLICATION_NAME,
                       .message = all[i].msg,
                       .ticker = all[i].msg,
                       .smallIcon = "ic_stat_pimlo",
                       .colour = 0xFF4444,
                       .application = Phone::APPLICATION_ID,
                       .channel = "default"});
    }
}

void LocalNotificationServiceAos::CancelAllNotification() { Phone::ClearNotifications(); }

}  // namespace pimlo
