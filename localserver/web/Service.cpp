/*
 * Keeps the state of the service and writes the status reply for it as JSON. Set and Reply take
 * the same lock, so a reply never pairs the state of one moment with the version of another.
 */
#include "localserver/web/Service.h"
#include "engine/text/Json.h"

namespace pimlo::server {

using Object = engine::JsonValue::Object;

bool Service::Set(const std::string& name) {
    const std::optional<int> known = engine::EnumValue(EnumText(ServiceState()), name);
    if (!known) return false;
    std::lock_guard lock(guard);
    state = ServiceState(*known);
    // Choosing news again raises the number again, and later states keep it: after the first time,
    // ext ends in "/cdn/|1|1".
    if (state == ServiceState::news) version++;
    return true;
}

std::string Service::Reply(const std::string& root) const {
    std::lock_guard lock(guard);
    const std::string number = std::to_string(version);
    Object reply{{"Code", 0}, {"Url", root}, {"ext", root + "/cdn/|" + number + "|" + number}};
    if (state == ServiceState::review) reply.emplace_back("data", Object{{"versionStatus", "5"}});
    // Replaces the whole reply, whereas review only adds to it.
    if (state == ServiceState::outdated) reply = {{"Code", 2}, {"Url", root + "/pages/store.html"}};
    if (state == ServiceState::maintenance) {
        const Object messages{{"en", "We're polishing the roads. Back in an hour!"}, {"ko", "길을 닦고 있어요. 한 시간 뒤에 만나요!"}};
        reply = {{"Code", 1}, {"globalMsg", Object{{"maintenance", Object{{"messages", messages}}}}}};
    }
    return engine::JsonValue(reply).Write();
}

}  // namespace pimlo::server
