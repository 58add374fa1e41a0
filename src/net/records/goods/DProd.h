#pragma once
#include <memory>
#include <string>
#include "data/tables/TableCard.h"
#include "net/records/goods/DPrice.h"
#include "net/records/goods/DReward.h"
#include "net/records/people/DCar.h"
#include "net/records/people/DPet.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// A product of a shop.
struct DProd {
    DProd() = default;
    virtual ~DProd() = default;
    explicit DProd(const engine::JsonValue& product) { Init(product); }
    virtual void Init(const engine::JsonValue& product);

    std::string id;
    std::string name;
    std::string desc;
    TYPE_MONEY moneyType = TYPE_MONEY::free;
    int price = 0;
    int amount = 0;  // coins or cubes that it grants
};

/// A product with its own name, description and icon.
struct DProdShown : DProd {
    DProdShown() = default;
    explicit DProdShown(const engine::JsonValue& product) { Init(product); }
    void Init(const engine::JsonValue& product) override;
    std::string icon;
};
struct DProdCoin : DProdShown {
    using DProdShown::DProdShown;
};

struct DProdCube : DProdShown {
    DProdCube() = default;
    explicit DProdCube(const engine::JsonValue& product) { Init(product); }
    void Init(const engine::JsonValue& product) override;
    std::string formattedPrice;
};

struct DProdGatcha : DProdShown {
    using DProdShown::DProdShown;
};

/// A character or a pet, offered as a card.
template <class Unit>
struct DProdCard {
    DProdCard() = default;
    DProdCard(const RowCard& row, bool has) : card(std::make_shared<Unit>(row.pid)), has(has) {}
    explicit DProdCard(const engine::JsonValue& product, bool has = false);

    std::shared_ptr<Unit> card;  // has only its pid until InjectInfo() adds the data of the table
    bool has = false;
    TYPE_MONEY moneyType = TYPE_MONEY::free;
    int price = 0;
};
using DProdCar = DProdCard<DCar>;
using DProdPet = DProdCard<DPet>;

struct DProdItemBoost {
    explicit DProdItemBoost(TYPE_REWARD type);  // takes the price from G::PRICE

    int id = 0;
    TYPE_MONEY moneyType = TYPE_MONEY::free;
    int price = 0;
    int count = 0;  // number that the player owns
    TYPE_REWARD type = TYPE_REWARD::none;
};

}  // namespace pimlo
