#pragma once
#include <map>
#include "core/GameTypes.h"

namespace pimlo {

/// A counter that the server refills. We only count its seconds down.
struct DBatteryInfo {
    int remain = 0;     // seconds from `updated` to the next one; 0: no timer
    int remainAd = 0;   // the same, for the next one by advertisement
    float updated = 0;  // real-time clock, seconds
    int count = 0;
    int max = 0;
};

/// The keys that each game mode costs.
struct DBattery {
    bool ready = false;
    std::map<TYPE_BATTERY, DBatteryInfo> infoList;
    std::map<TYPE_BATTERY, DBatteryInfo> ftInfoList;  // passes: keys cost nothing for a while
};

}  // namespace pimlo
