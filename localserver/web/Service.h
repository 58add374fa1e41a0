#pragma once
#include <mutex>
#include <string>
#include "engine/base/NamedEnum.h"

namespace pimlo::server {

/// What the status check says about the service.
// clang-format off
NAMED_ENUM(ServiceState,
    open,
    maintenance,  // closed for a while
    outdated,     // this client must be updated first
    news,         // there are newer tables and texts
    review)       // this build is being looked at by the store
// clang-format on

/// Answers the status check. The state can be changed while the game runs.
class Service {
public:
    /// Returns false if there is no such state.
    bool Set(const std::string& name);
    std::string Reply(const std::string& root) const;

private:
    mutable std::mutex guard;
    ServiceState state = ServiceState::open;
    int version = 0;  // of the tables and texts; 0 = as shipped
};

}  // namespace pimlo::server
