#pragma once
#include <map>

#include "net/records/DBattery.h"
#include "net/records/DReward.h"

namespace pimlo {

/// What watching or waiting unlocks.
struct DFreeAdTickets {
    bool ready = false;
    std::map<TYPE_REWARD, DBatteryInfo> infoList;
};

}  // namespace pimlo
