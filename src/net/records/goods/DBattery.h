#pragma once
#include <map>
#include "core/GameTypes.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// A counter that the server refills. We only count its seconds down.
struct DBatteryInfo {
    void Update(const engine::JsonValue& counter);
    int RemainTime() const;
    int RemainTimeAd() const;

    int remain = 0;     // seconds from `updated` to the next one; 0: no timer
    int remainAd = 0;   // the same, for the next one by advertisement
    float updated = 0;  // real-time clock, seconds
    int count = 0;
    int max = 0;
};

/// The keys that each game mode costs.
struct DBattery {
    DBattery();
    void UpdateByJson(const engine::JsonValue& account);
    void UpdateMax(const engine::JsonValue& most);  // of each mode

    int GetCount(TYPE_BATTERY type) const { return infoList.at(type).count; }
    int GetMax(TYPE_BATTERY type) const { return infoList.at(type).max; }
    int GetRemainTime(TYPE_BATTERY type) const { return infoList.at(type).RemainTime(); }
    bool HasFT(TYPE_BATTERY type) const;
    int GetRemainFreeTime(TYPE_BATTERY type) const { return ftInfoList.at(type).RemainTime(); }
    bool CanUse(TYPE_BATTERY type) const;  // a key, or a pass

    bool ready = false;
    std::map<TYPE_BATTERY, DBatteryInfo> infoList;
    std::map<TYPE_BATTERY, DBatteryInfo> ftInfoList;  // passes: keys cost nothing for a while
};

}  // namespace pimlo
