#pragma once
#include <optional>

namespace engine {
class JsonValue;
}

namespace pimlo {

struct DPrice;
struct DProd;
enum class TYPE_MONEY;

struct DMoney {
    void UpdateByJson(const engine::JsonValue& account);
    std::optional<int> Of(TYPE_MONEY type) const;  // none: no money of the game's own
    bool IsBuyable(const DPrice& price) const;
    bool IsBuyable(const DProd& product) const;

    int coin = 0;
    int bube = 0;
    int cube = 0;
};

}  // namespace pimlo
