#pragma once
#include <map>
#include "core/GameTypes.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// A counter that the server refills over time. The client only counts down the seconds until then.
struct DBatteryInfo {
    void Update(const engine::JsonValue& counter);
    int RemainTime() const;
    int RemainTimeAd() const;

    int remain = 0;     // seconds from `updated` to the next refill; 0 = no timer
    int remainAd = 0;   // the same for the next refill by watching an ad
    float updated = 0;  // real time in seconds
    int count = 0;
    int max = 0;
};

/// The player's keys, which are the price of a run. Each game mode has its own kind.
struct DBattery {
    DBattery();
    void UpdateByJson(const engine::JsonValue& account);
    void UpdateMax(const engine::JsonValue& most);  // for all modes

    int GetCount(TYPE_BATTERY type) const { return infoList.at(type).count; }
    int GetMax(TYPE_BATTERY type) const { return infoList.at(type).max; }
    int GetRemainTime(TYPE_BATTERY type) const { return infoList.at(type).RemainTime(); }
    bool HasFT(TYPE_BATTERY type) const;
    int GetRemainFreeTime(TYPE_BATTERY type) const { return ftInfoList.at(type).RemainTime(); }
    bool CanUse(TYPE_BATTERY type) const;  // has a key or a pass

    bool ready = false;
    std::map<TYPE_BATTERY, DBatteryInfo> infoList;
    std::map<TYPE_BATTERY, DBatteryInfo> ftInfoList;  // passes: runs cost no keys for a while
};

}  // namespace pimlo
