#pragma once
#include <mutex>
#include <string>
#include "engine/base/NamedEnum.h"

namespace pimlo::server {

/// What the status check tells of the service.
// clang-format off
NAMED_ENUM(ServiceState,
    open,
    maintenance,  // closed for a while
    outdated,     // this client must be updated first
    news,         // there are newer tables and texts
    review)       // this build is being looked at by the store
// clang-format on

/// One of them at a time; an order may come while the game runs.
class Service {
public:
    /// False for a state that there is not.
    bool Set(const std::string& name);
    std::string Reply(const std::string& root) const;

private:
    mutable std::mutex guard;
    ServiceState state = ServiceState::open;
    int version = 0;  // of tables and texts: 0 is what was shipped
};

}  // namespace pimlo::server
