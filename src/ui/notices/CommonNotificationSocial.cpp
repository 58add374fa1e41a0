#include "ui/notices/CommonNotificationSocial.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"

namespace pimlo {

DESCRIBE(CommonNotificationSocial) { OPERATIONS(OnClickClose); }

void CommonNotificationSocial::Init(int msgId, const std::vector<std::string>& params, float seconds) {
    // Player names are inserted after the lookup, which would interpret text ids inside them.
    std::string text = Localization2::Get("@UI_DYN_NOTI_" + std::to_string(msgId));
    if (!params.empty()) text = engine::FormatAll(text, std::vector<engine::FormatArgument>(params.begin(), params.end()));
    Open(std::move(text), seconds);
}

}  // namespace pimlo
