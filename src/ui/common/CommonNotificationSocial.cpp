#include "ui/common/CommonNotificationSocial.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"

namespace pimlo {

DESCRIBE(CommonNotificationSocial) { OPERATIONS(OnClickClose); }

void CommonNotificationSocial::Init(int msgId, const std::vector<std::string>& params, float seconds) {
    // Names of players are formatted in afterwards: in a text spec they could act as keys.
    std::string text = Localization2::Get("@UI_DYN_NOTI_" + std::to_string(msgId));
    switch (params.size()) {
        case 0:
            break;
        case 1:
            text = engine::Format(text, params[0]);
            break;
        case 2:
            text = engine::Format(text, params[0], params[1]);
            break;
        default:
            text = engine::Format(text, params[0], params[1], params[2]);
    }
    Open(text, seconds);
}

}  // namespace pimlo
