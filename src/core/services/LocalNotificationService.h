#pragma once
#include <memory>
#include <string>
#include <vector>

namespace pimlo {

/// Schedules system notifications for the time when the game is in the background. This base class does nothing.
class LocalNotificationServiceImpl {
public:
    struct NotificationData {
        std::string msg;
        int fireSeceond = 0;  // seconds from now
    };
    virtual ~LocalNotificationServiceImpl() = default;
    virtual void ScheduleNotification(const std::vector<NotificationData>&) {}
    virtual void CancelAllNotification() {}  // removes both shown and scheduled ones
};

struct LocalNotificationService {
    using NotificationData = LocalNotificationServiceImpl::NotificationData;
    inline static std::unique_ptr<LocalNotificationServiceImpl> impl = std::make_unique<LocalNotificationServiceImpl>();
};

}  // namespace pimlo
