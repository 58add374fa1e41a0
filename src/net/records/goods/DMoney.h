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

/// The player's money.
struct DMoney {
    void UpdateByJson(const engine::JsonValue& account);
    std::optional<int> Of(TYPE_MONEY type) const;  // nothing for types that cannot be owned, such as ads
    bool IsBuyable(const DPrice& price) const;
    bool IsBuyable(const DProd& product) const;

    /// Reserves money for something that is chosen now and ordered later. The amounts in server replies still include it, so it is
    /// subtracted from them until Order() is called. Returns false if there is not enough money.
    bool Take(const DPrice& price);
    void GiveBack(const DPrice& price);
    void Order() { taken.clear(); }  // the order is sent: later replies do not include the money any more

    int coin = 0;
    int bube = 0;  // black gems
    int cube = 0;

private:
    std::map<TYPE_MONEY, int> taken;
};

}  // namespace pimlo
