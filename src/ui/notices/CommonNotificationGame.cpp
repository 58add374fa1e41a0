/*
 * Shows a message through the delayed opening tween and closes it after waitDuration seconds. The
 * countdown starts in LazyStart() and reads waitDuration, so Open() has to come first.
 */
#include "ui/notices/CommonNotificationGame.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(CommonNotification) { FIELDS(lblMessage); }
DESCRIBE(CommonNotificationGame) { OPERATIONS(OnClickClose); }

void CommonNotification::InitPanel() {
    // Open() starts the tween itself, through StartTweenDelay().
    autoStartTween = isStacked = false;
    BasePanel::InitPanel();
}

void CommonNotification::Open(std::string msg, float seconds) {
    waitDuration = seconds;
    StartTweenDelay([this, msg = std::move(msg)] { lblMessage->SetText(msg); });
}

void CommonNotification::LazyStart() {
    BasePanel::LazyStart();
    ProcAutoClose();
}

void CommonNotification::ProcAutoClose() { StartRoutine(LeaveLater()); }

engine::Routine CommonNotification::LeaveLater() {
    co_await Seconds{waitDuration};
    Leave();
}

}  // namespace pimlo
