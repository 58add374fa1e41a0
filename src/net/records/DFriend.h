#pragma once
#include <memory>
#include <vector>

#include "net/records/DUser.h"

namespace pimlo {

struct DUserFriend : DUser {
    bool invited = false;
    float updated = 0;         // real-time clock, seconds
    int batterySended = 0;     // seconds from `updated` until a key may be sent again
    int batteryRequested = 0;  // and until one may be asked for
};

/// The player's friends, in the order in which we heard of them.
struct DFriend {
    std::vector<std::shared_ptr<DUserFriend>> users;
};

}  // namespace pimlo
