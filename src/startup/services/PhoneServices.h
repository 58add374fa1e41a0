#pragma once
#include "core/services/DeviceService.h"
#include "core/services/ImageShareService.h"
#include "core/services/LocalNotificationService.h"
#include "core/services/PermissionService.h"

namespace pimlo {

/// Permission to write files. This platform needs none, but the game asks once, as on a phone.
class PermissionServiceAos : public PermissionServiceImpl {
public:
    void Init() override;
    bool HavePermission(PermissionType) override;
    bool ShouldShowPermissionRationale(PermissionType type) override { return !HavePermission(type); }
    void RequestPermission(PermissionType, Answer onComplete) override;
};

/// Opens web addresses. Since there is no app store here, an app counts as installed once its store page was opened.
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
