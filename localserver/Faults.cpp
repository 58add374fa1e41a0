/*
 * Keeps ordered faults in a list behind one lock and gives each request the first order that fits
 * its address.
 */
#include "localserver/Faults.h"

namespace pimlo::server {

void Faults::Order(Fault fault, std::string partOfAddress, int times) {
    std::lock_guard lock(guard);
    orders.push_back({fault, std::move(partOfAddress), times});
}

void Faults::Clear() {
    std::lock_guard lock(guard);
    orders.clear();
}

Fault Faults::Next(const std::string& address) {
    std::lock_guard lock(guard);
    for (Ordered& order : orders) {
        // An order at 0 is used up; a negative count never runs out and lasts until Clear.
        if (order.times == 0 || address.find(order.partOfAddress) == std::string::npos) continue;
        if (order.times > 0) order.times--;
        return order.fault;
    }
    return Fault::none;
}

}  // namespace pimlo::server
