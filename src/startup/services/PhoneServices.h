#pragma once
#include "core/services/DeviceService.h"
#include "core/services/ImageShareService.h"
#include "core/services/LocalNotificationService.h"
#include "core/services/PermissionService.h"

namespace pimlo {

/// Here nobody keeps the game from writing files; it asks all the same, once.
class PermissionServiceAos : public PermissionServiceImpl {
public:
    void Init() override;
    bool HavePermission(PermissionType) override;
    bool ShouldShowPermissionRationale(PermissionType type) override { return !HavePermission(type); }
    void RequestPermission(PermissionType, Answer onComplete) override;
};

/// There is no store here: whoever is sent to the page of another app has it from then on.
class DeviceServiceDesktop : public DeviceServiceImpl {
public:
    void OpenUrl(const std::string& address) override;
    bool IsInstalled(const std::string& bundleId) override;
};

class ImageShareServiceAos : public ImageShareServiceImpl {
public:
    void Share(const engine::Picture& image, const std::string& message) override;
};

class LocalNotificationServiceAos : public LocalNotificationServiceImpl {
public:
    void ScheduleNotification(const std::vector<NotificationData>& all) override;
    void CancelAllNotification() override;
};

}  // namespace pimlo
