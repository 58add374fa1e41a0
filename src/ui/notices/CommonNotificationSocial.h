#pragma once
#include <vector>
#include "ui/notices/CommonNotificationGame.h"

namespace pimlo {

/// Message about the result of an action with friends. `msgId` selects the text "@UI_DYN_NOTI_<msgId>".
class CommonNotificationSocial : public CommonNotification {
    struct Description;

public:
    void Init(int msgId, const std::vector<std::string>& params, float waitDuration);
    void OnClickClose() { DestroyWithoutTween(); }

protected:
    void Leave() override { DestroyWithoutTween(); }
};

}  // namespace pimlo
