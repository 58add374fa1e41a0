#pragma once
#include <memory>
#include <string>
#include <vector>

namespace pimlo {

/// What the player shall hear of while the game is in the background. This base tells nothing.
class LocalNotificationServiceImpl {
public:
    struct NotificationData {
        std::string msg;
        int fireSeceond = 0;  // from now
    };
    virtual ~LocalNotificationServiceImpl() = default;
    virtual void ScheduleNotification(const std::vector<NotificationData>&) {}
    virtual void CancelAllNotification() {}  // those that are shown, and those still to come
};

struct LocalNotificationService {
    using NotificationData = LocalNotificationServiceImpl::NotificationData;
    inline static std::unique_ptr<LocalNotificationServiceImpl> impl = std::make_unique<LocalNotificationServiceImpl>();
};

}  // namespace pimlo
