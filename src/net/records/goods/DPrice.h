#pragma once
#include <string_view>
#include "core/GameTypes.h"
#include "engine/base/NamedEnum.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

enum class TYPE_REWARD;
NAMED_ENUM(TYPE_MONEY, free, coin, cube, bube, ad = 5)

struct DPrice {
    void Update(std::string_view text);  // "1:300" is 300 coins

    TYPE_MONEY type = TYPE_MONEY::free;
    int price = 0;
};

/// Prices of everything that is not sold in a shop.
struct DPriceTable {
    void UpdateByJson(const engine::JsonValue& prices);
    const DPrice* GetKeyPrice(TYPE_BATTERY kind) const;
    const DPrice* GetBoosterPrice(TYPE_REWARD type) const;

    DPrice cube;  // coins for one cube
    DPrice key1, key2, key3;
    DPrice booster1, booster2, booster3;
    DPrice retryRevive;
    DPrice retryCrazy;
};

}  // namespace pimlo
