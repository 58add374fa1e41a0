#pragma once
#include <memory>
#include <string>
#include "engine/base/NamedEnum.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

// clang-format off
NAMED_ENUM(TYPE_REWARD,
    none = 0,
    coin = 1,
    cube = 2,
    bube = 3,
    key1 = 4,
    key2 = 5,
    key3 = 6,
    key1FT = 7,  // FT: runs cost no keys for a while
    key2FT = 8,
    key3FT = 9,
    keysFT = 10,
    spin1D = 11,  // 1D, 4H: refilled after a day, after four hours
    spin4H = 12,
    tbox1D = 13,
    tbox4H = 14,
    cube4H = 15,
    booster1 = 21,
    booster2 = 22,
    booster3 = 23,
    revive = 24,
    retryCrazy = 25,
    car = 41,
    pet = 42,
    carGatcha = 61,
    petGatcha = 62,
    carGatchaTicket = 63,
    petGatchaTicket = 64)
// clang-format on

/// Something that the player wins, with texts and pictures to show it.
struct DReward {
    DReward() = default;
    virtual ~DReward() = default;
    /// Reads "rt", "rp" and "ra", or "type", "param" and "amount". "ext" describes the card that was drawn.
    explicit DReward(const engine::JsonValue& reward) { Init(reward); }
    virtual void Init(const engine::JsonValue& reward);
    /// Takes the texts and the icon of the type from the table of reward types.
    DReward(TYPE_REWARD type, int param, int amount);

    bool isCar() const { return type == TYPE_REWARD::car || type == TYPE_REWARD::carGatcha; }
    bool isPet() const { return type == TYPE_REWARD::pet || type == TYPE_REWARD::petGatcha; }

    TYPE_REWARD type = TYPE_REWARD::none;
    int param = 0;  // the rewarded thing's id: the pid of a character or pet
    int amount = 0;
    std::string name;
    std::string desc;
    std::string icon;     // sprite
    std::string texture;  // picture of the character or pet
    std::shared_ptr<const engine::JsonValue> ext;
    int bube = 0;

private:
    void Describe();
};

}  // namespace pimlo
