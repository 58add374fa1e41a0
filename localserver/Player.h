#pragma once
#include <cstdint>
#include <string>
#include "engine/text/Json.h"
#include "net/records/goods/DPrice.h"
#include "net/records/goods/DReward.h"

namespace pimlo::server {

/// One player, as the server's file keeps it, and the rules of what a player owns.
class Player {
public:
    static constexpr int mostKeys = 5, secondsPerKey = 1200;

    explicit Player(engine::JsonValue data) : data(std::move(data)) {}
    static Player New(std::string nick);

    const engine::JsonValue& operator[](std::string_view key) const { return data[key]; }
    void Set(std::string_view key, engine::JsonValue value) { data.Set(key, std::move(value)); }
    int Int(std::string_view key) const { return data[key].Int(); }
    const engine::JsonValue& Data() const { return data; }

    /// Takes the price, or leaves everything as it is.
    bool Pay(TYPE_MONEY money, int price);
    void Earn(TYPE_MONEY money, int amount);

    /// Keys of a mode, 1 to 3, come back one by one.
    int Keys(int mode, std::int64_t now) const;
    bool UseKey(int mode, std::int64_t now);
    void AddKeys(int mode, int count, std::int64_t now);

    int Items(TYPE_REWARD type) const { return data["items"][std::to_string(int(type))].Int(); }
    void AddItems(TYPE_REWARD type, int count);

    /// Whatever it is: money, keys, a driver, a pet or something for the bag.
    void Give(const engine::JsonValue& reward, std::int64_t now);

    /// What the client learns of its own player.
    engine::JsonValue Account(const std::string& uid, std::int64_t now) const;

private:
    int Stars() const;
    engine::JsonValue KeyState(int mode, std::int64_t now) const;
    void Own(std::string_view list, int id);

    engine::JsonValue data;
};

}  // namespace pimlo::server
