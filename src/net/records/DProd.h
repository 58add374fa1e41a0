/*
 * Describes goods for sale as plain data. Coins, cubes and gatchas share the base DProd; cars,
 * pets and boosters stand alone with their own price fields. In each record, a price means
 * something only together with its moneyType.
 */
#pragma once
#include <memory>
#include <string>

#include "net/records/DCar.h"
#include "net/records/DPet.h"
#include "net/records/DPrice.h"
#include "net/records/DReward.h"

namespace pimlo {

/// Something for sale.
struct DProd {
    std::string id;
    std::string name;
    std::string desc;
    TYPE_MONEY moneyType = TYPE_MONEY::free;
    int price = 0;
    int amount = 0;  // coins or cubes that it grants
};

struct DProdCoin : DProd {
    std::string icon;
};

struct DProdCube : DProd {
    std::string icon;
};

struct DProdGatcha : DProd {
    std::string icon;
};

struct DProdCar {
    // Null until a car is assigned, so check it before use in a half-filled record.
    std::shared_ptr<DCar> card;
    bool has = false;
    TYPE_MONEY moneyType = TYPE_MONEY::free;
    int price = 0;
};

struct DProdPet {
    std::shared_ptr<DPet> card;
    bool has = false;
    TYPE_MONEY moneyType = TYPE_MONEY::free;
    int price = 0;
};

struct DProdItemBoost {
    int id = 0;
    TYPE_MONEY moneyType = TYPE_MONEY::free;
    int price = 0;
    int count = 0;  // owned
    // Stays `none` until it is set.
    TYPE_REWARD type = TYPE_REWARD::none;
};

}  // namespace pimlo
