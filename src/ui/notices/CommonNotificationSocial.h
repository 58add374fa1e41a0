#pragma once
#include <vector>
#include "ui/notices/CommonNotificationGame.h"

namespace pimlo {

/// Tells what became of something that the player did with friends, by the number of its message.
class CommonNotificationSocial : public CommonNotification {
    struct Description;

public:
    void Init(int msgId, const std::vector<std::string>& params, float waitDuration);
    void OnClickClose() { DestroyWithoutTween(); }

protected:
    void Leave() override { DestroyWithoutTween(); }
};

}  // namespace pimlo
