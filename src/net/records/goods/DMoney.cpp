// Money, prices and what is for sale.
#include "net/records/goods/DMoney.h"
#include <algorithm>
#include "core/G.h"
#include "data/texts/Localization2.h"
#include "engine/text/Format.h"
#include "net/records/ReplyReader.h"
#include "net/records/goods/DProd.h"
#include "net/records/people/DUserMe.h"

namespace pimlo {

using engine::JsonValue;

// Types without a purse, such as free and ad, give null, which must be ruled out before the
// pointer is used. Take() does so through IsBuyable().
static int DMoney::*PurseOf(TYPE_MONEY type) {
    switch (type) {
        case TYPE_MONEY::coin:
            return &DMoney::coin;
        case TYPE_MONEY::cube:
            return &DMoney::cube;
        case TYPE_MONEY::bube:
            return &DMoney::bube;
        default:
            return nullptr;
    }
}

void DMoney::UpdateByJson(const JsonValue& account) {
    ReplyReader in(account);
    for (auto [key, type] : {std::pair{"coin", TYPE_MONEY::coin}, {"bube", TYPE_MONEY::bube}, {"cube", TYPE_MONEY::cube}}) {
        // With 300 coins taken and 700 left, a reply of 1000 gives 700 again; without "coin" in
        // the reply, the sum 700 + 300 is kept and also gives 700.
        int owned = this->*PurseOf(type) + taken[type];
        in.Read(key, owned);
        this->*PurseOf(type) = owned - taken[type];
    }
}

std::optional<int> DMoney::Of(TYPE_MONEY type) const {
    int DMoney::*const purse = PurseOf(type);
    return purse ? std::optional(this->*purse) : std::nullopt;
}

bool DMoney::Take(const DPrice& price) {
    if (!IsBuyable(price)) return false;
    this->*PurseOf(price.type) -= price.price;
    taken[price.type] += price.price;
    return true;
}

/// Also for orders that the server has refused.
void DMoney::GiveBack(const DPrice& price) {
    this->*PurseOf(price.type) += price.price;
    // After Order() nothing is reserved, so the floor matters: 0 - 300 would leave -300, and the
    // next reply of 1000 coins would show 1300.
    taken[price.type] = std::max(0, taken[price.type] - price.price);
}

// An empty optional compares as less than any number, so a type without a purse is not buyable,
// even at price 0.
bool DMoney::IsBuyable(const DPrice& price) const { return Of(price.type) >= price.price; }
bool DMoney::IsBuyable(const DProd& product) const { return Of(product.moneyType) >= product.price; }

// ---- fixed prices

void DPrice::Update(std::string_view text) {
    const std::vector<int> numbers = ReplyReader::Numbers(JsonValue(text), 2);
    if (ReplyReader::HasFailed()) return;
    type = TYPE_MONEY(numbers[0]);
    price = numbers[1];
}

void DPriceTable::UpdateByJson(const JsonValue& prices) {
    ReplyReader in(prices);
    for (auto [key, price] : {std::pair{"cube", &cube},
                              {"key1", &key1},
                              {"key2", &key2},
                              {"key3", &key3},
                              {"booster1", &booster1},
                              {"booster2", &booster2},
                              {"booster3", &booster3},
                              {"retryRevive", &retryRevive},
                              {"retryCrazy", &retryCrazy}}) {
        if (in.Has(key)) price->Update(prices[key].Text());
    }
}

// The pointer leads into this table and is valid only as long as the table is; DProdItemBoost
// copies what it needs.
const DPrice* DPriceTable::GetKeyPrice(TYPE_BATTERY kind) const {
    switch (kind) {
        case TYPE_BATTERY::normal:
            return &key1;
        case TYPE_BATTERY::crazy:
            return &key2;
        case TYPE_BATTERY::race:
            return &key3;
        default:
            return nullptr;
    }
}
const DPrice* DPriceTable::GetBoosterPrice(TYPE_REWARD type) const {
    switch (type) {
        case TYPE_REWARD::booster1:
            return &booster1;
        case TYPE_REWARD::booster2:
            return &booster2;
        case TYPE_REWARD::booster3:
            return &booster3;
        default:
            return nullptr;
    }
}

// ---- products

void DProd::Init(const JsonValue& product) {
    ReplyReader in(product);
    in.Need("id", id);
    in.Need("mt", moneyType);
    // Both fall back on 1 here, not on the 0 of the fields, so a product sent without "price"
    // costs 1.
    price = amount = 1;
    in.Read("price", price);
    in.Read("amount", amount);
}

void DProdShown::Init(const JsonValue& product) {
    DProd::Init(product);
    ReplyReader in(product);
    in.Need("icon", icon);
    in.Need("name", name);
    in.Need("desc", desc);
    name = Localization2::Get(name);
    desc = Localization2::Get(desc);
}

void DProdCube::Init(const JsonValue& product) {
    DProdShown::Init(product);
    // The base has to be read first, because the default text is made from `price`; a text in the
    // reply replaces it.
    formattedPrice = engine::Format("{0:N0}", price);
    ReplyReader(product).Read("formattedPrice", formattedPrice);
}

template <class Unit>
DProdCard<Unit>::DProdCard(const JsonValue& product, bool isOwned)
    : card(std::make_shared<Unit>(product)), has(isOwned), moneyType(TYPE_MONEY::coin) {
    ReplyReader in(product);
    // Ownership known to the caller wins: a reply cannot turn `has` from true to false.
    if (!has) in.Read("has", has);
    in.Read("price", price);
}
// The constructor is defined here and not in the header, so another unit type needs its own line
// to link.
template struct DProdCard<DCar>;
template struct DProdCard<DPet>;

// Price and count are copied once. Without a price for the type it stays free at 0, and without a
// player the count stays 0.
DProdItemBoost::DProdItemBoost(TYPE_REWARD type) : id(int(type)), type(type) {
    if (const DPrice* cost = G::PRICE ? G::PRICE->GetBoosterPrice(type) : nullptr) {
        moneyType = cost->type;
        price = cost->price;
    }
    if (G::ME) count = G::ME->GetItemCount(type);
}

}  // namespace pimlo
