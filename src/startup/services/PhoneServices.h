#pragma once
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
