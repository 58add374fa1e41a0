#pragma once

namespace pimlo {

enum class TYPE_MONEY { free = 0, coin = 1, cube = 2, bube = 3, ad = 5 };

struct DPrice {
    TYPE_MONEY type = TYPE_MONEY::free;
    int price = 0;
};

/// What things cost outside the shops.
struct DPriceTable {
    DPrice cube;  // coins for one cube
    DPrice key1, key2, key3;
    DPrice booster1, booster2, booster3;
    DPrice retryRevive;
    DPrice retryCrazy;
};

}  // namespace pimlo
