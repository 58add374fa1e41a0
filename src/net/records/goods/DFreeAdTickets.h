#pragma once
#include <map>
#include "net/records/goods/DBattery.h"
#include "net/records/goods/DReward.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// Free offers that become available over time or by watching an ad.
struct DFreeAdTickets {
    DFreeAdTickets();
    void UpdateByJson(const engine::JsonValue& account);
    int GetCount(TYPE_REWARD type) const { return infoList.at(type).count; }
    int GetRemainTime(TYPE_REWARD type) const { return infoList.at(type).RemainTime(); }
    bool CanUse(TYPE_REWARD type) const { return GetCount(type) > 0; }

    bool ready = false;
    std::map<TYPE_REWARD, DBatteryInfo> infoList;
};

}  // namespace pimlo
