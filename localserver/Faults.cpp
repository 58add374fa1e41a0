#include "localserver/Faults.h"
#include <algorithm>
#include <iterator>

namespace pimlo::server {

std::optional<Fault> FaultByName(std::string_view name) {
    static constexpr std::string_view names[]{"none",    "silent",  "dropped",    "cut",          "empty",     "page",
                                              "garbled", "broken",  "wrongValue", "unauthorized", "forbidden", "missing",
                                              "failing", "refused", "kicked",     "maintenance"};
    const auto* found = std::ranges::find(names, name);
    return found == std::end(names) ? std::nullopt : std::optional(Fault(found - names));
}

void Faults::Order(Fault fault, std::string partOfAddress, int times) {
    std::lock_guard lock(guard);
    orders.push_back({fault, std::move(partOfAddress), times});
}

Fault Faults::Next(const std::string& address) {
    std::lock_guard lock(guard);
    for (Ordered& order : orders) {
        if (order.times == 0 || address.find(order.partOfAddress) == std::string::npos) continue;
        if (order.times > 0) order.times--;
        return order.fault;
    }
    return Fault::None;
}

}  // namespace pimlo::server
