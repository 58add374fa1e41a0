#pragma once
#include <cstdint>
#include <string>
#include "engine/text/Json.h"
#include "localserver/rules/Economy.h"

namespace pimlo::server {

/// What is counted of a player's doings. Those that an event can count have its number.
enum class Deed { sendKey = int(TYPE_EVENT::send_key), findCoin = 101, fever, hop, leagueRace, winRace, crazySide };

/// N normal, U about to be deleted, D deleted, S asleep, B banned, P shut out for a time, E for good.
struct AccountState {
    char code = 'N';
    int secondsLeft = 0;  // until it is deleted, or free again; 0 where nothing ends by itself
};

/// One player, as the server's file keeps it, and the rules of what a player owns.
class Player {
public:
    explicit Player(engine::JsonValue data) : data(std::move(data)) {}
    static Player New(std::string nick);

    const engine::JsonValue& operator[](std::string_view key) const { return data[key]; }
    void Set(std::string_view key, engine::JsonValue value) { data.Set(key, std::move(value)); }
    /// One member of an object among the data.
    void Set(std::string_view object, std::string_view key, engine::JsonValue value);
    void Add(std::string_view list, engine::JsonValue item);
    int Int(std::string_view key) const { return data[key].Int(); }
    const engine::JsonValue& Data() const { return data; }

    AccountState State(std::int64_t now) const;

    /// Takes the price, or leaves everything as it is.
    bool Pay(const DPrice& price);
    void Earn(TYPE_MONEY money, int amount);

    /// How many are there of what comes back with time.
    int Ready(TYPE_REWARD what, std::int64_t now) const;
    bool Use(TYPE_REWARD what, std::int64_t now);
    void AddReady(TYPE_REWARD what, int count, std::int64_t now);
    /// Seconds to the next; 0 when all are there.
    int Wait(TYPE_REWARD what, std::int64_t now) const;
    /// Keys of a mode, 1 to 3. While a pass runs they cost nothing.
    bool UseKey(int mode, std::int64_t now);

    int Items(TYPE_REWARD type) const { return data["items"][std::to_string(int(type))].Int(); }
    void AddItems(TYPE_REWARD type, int count);
    bool TakeItem(TYPE_REWARD type);

    bool Owns(TYPE_REWARD carOrPet, int id) const;
    /// Whatever it is: money, keys, a driver, a pet or something for the bag. Who is there already is worth some bubes.
    void Give(const Gift& gift, std::int64_t now);

    int Done(int deed) const { return data["deeds"][std::to_string(deed)].Int(); }
    void Count(Deed deed, int times = 1) { Count(int(deed), times); }
    void Count(TYPE_EVENT deed, int times = 1) { Count(int(deed), times); }
    int Stars() const;

    /// The next number below a limit, by the player's own luck: the same life draws the same cards.
    int Draw(int below);

    /// What the client learns of its own player.
    engine::JsonValue Account(const std::string& uid, std::int64_t now) const;

private:
    void Count(int deed, int times);
    int PassSeconds(TYPE_REWARD pass, std::int64_t now) const;

    engine::JsonValue data;
};

}  // namespace pimlo::server
