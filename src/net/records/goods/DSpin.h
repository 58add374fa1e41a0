/*
 * Holds the state of the daily wheel, which is filled from two separate pieces of JSON: the
 * account and the list of rewards.
 */
#pragma once
#include <vector>
#include "net/records/goods/DBattery.h"
#include "net/records/goods/DPrice.h"
#include "net/records/goods/DReward.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// The daily wheel.
struct DSpin {
    void UpdateByJson(const engine::JsonValue& account);
    void UpdateItems(const engine::JsonValue& rewards);

    bool ready = false;
    // Stored by value as plain DReward, so fields of a derived reward would be cut off.
    std::vector<DReward> items;  // in wheel order
    DBatteryInfo info;
    TYPE_MONEY moneyType = TYPE_MONEY::free;
};

}  // namespace pimlo
