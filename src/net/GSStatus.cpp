#include "net/GSStatus.h"
#include <string>
#include <utility>
#include "core/G.h"
#include "engine/text/Format.h"
#include "engine/text/Json.h"
#include "net/DRequestParam.h"
#include "net/RequestManager.h"
#include "ui/dialogs/PanelExitApp.h"

namespace pimlo {

void GSStatusOvix::GetEndingPromotionData(Action onComplete) {
    if (G::API_HOST_ROOT.empty()) return onComplete();  // no server is known yet
    auto read = [onComplete](const engine::JsonValue& reply) {
        for (auto [key, address] :
             {std::pair{"ImageURL", &PanelExitApp::urlImg}, {"PageURL", &PanelExitApp::urlPage}, {"LinkURL", &PanelExitApp::urlLink}})
            if (reply.Has(key)) *address = reply[key].Text();
        onComplete();
    };
    const std::string address =
        engine::Format(G::API_HOST_ROOT + "/zqv/GetEndingInfo.php?ssn={0}&market={1}&zone={2}", SSN, DRequestDefaultParam::MARKET, ZONE_ID);
    RequestManager::GetJson(address, read, [onComplete](Request::HttpError) { onComplete(); });
}

}  // namespace pimlo
