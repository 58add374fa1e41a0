#pragma once

namespace engine {
class JsonValue;
}

namespace pimlo {

struct DPrice;
struct DProd;

struct DMoney {
    void UpdateByJson(const engine::JsonValue& account);
    bool IsBuyable(const DPrice& price) const;
    bool IsBuyable(const DProd& product) const;

    int coin = 0;
    int bube = 0;
    int cube = 0;
};

}  // namespace pimlo
