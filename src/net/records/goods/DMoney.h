#pragma once
#include <map>
#include <optional>

namespace engine {
class JsonValue;
}

namespace pimlo {

struct DPrice;
struct DProd;
enum class TYPE_MONEY;

/// What the player can spend.
struct DMoney {
    void UpdateByJson(const engine::JsonValue& account);
    std::optional<int> Of(TYPE_MONEY type) const;  // none: no money of the game's own
    bool IsBuyable(const DPrice& price) const;
    bool IsBuyable(const DProd& product) const;

    /// For something that is chosen now and ordered later: the money is gone at once. The server does not know of it yet, and what replies
    /// tell of the purse meanwhile still counts it in. False where there is not enough.
    bool Take(const DPrice& price);
    void GiveBack(const DPrice& price);
    void Order() { taken.clear(); }  // the server hears of it now

    int coin = 0;
    int bube = 0;
    int cube = 0;

private:
    std::map<TYPE_MONEY, int> taken;
};

}  // namespace pimlo
