#pragma once
#include <cstdint>
#include <string>
#include "engine/text/Json.h"
#include "localserver/rules/Economy.h"

namespace pimlo::server {

/// The player's actions that are counted, for quests and events. Those that an event can count have the event's number.
enum class Deed { sendKey = int(TYPE_EVENT::send_key), findCoin = 101, fever, hop, leagueRace, winRace, crazySide };

/// N = normal, U = will be deleted, D = deleted, S = inactive, B = banned, P = suspended, E = banned for good.
struct AccountState {
    char code = 'N';
    int secondsLeft = 0;  // until it is deleted or unlocked; 0 = no end
};

/// A player as Store keeps them, with the rules for everything that players own.
class Player {
public:
    explicit Player(engine::JsonValue data) : data(std::move(data)) {}
    static Player New(std::string nick);

    const engine::JsonValue& operator[](std::string_view key) const { return data[key]; }
    void Set(std::string_view key, engine::JsonValue value) { data.Set(key, std::move(value)); }
    /// Sets one member of an object in the data.
    void Set(std::string_view object, std::string_view key, engine::JsonValue value);
    void Add(std::string_view list, engine::JsonValue item);
    int Int(std::string_view key) const { return data[key].Int(); }
    const engine::JsonValue& Data() const { return data; }

    AccountState State(std::int64_t now) const;

    /// Returns false, and takes nothing, if the player cannot afford it.
    bool Pay(const DPrice& price);
    void Earn(TYPE_MONEY money, int amount);

    /// The number available of something that refills with time; see economy::refills.
    int Ready(TYPE_REWARD what, std::int64_t now) const;
    bool Use(TYPE_REWARD what, std::int64_t now);
    void AddReady(TYPE_REWARD what, int count, std::int64_t now);
    /// Seconds until the next one; 0 if all are there.
    int Wait(TYPE_REWARD what, std::int64_t now) const;
    /// Uses a key of a mode, 1 to 3. It is free while the player has a pass.
    bool UseKey(int mode, std::int64_t now);

    int Items(TYPE_REWARD type) const { return data["items"][std::to_string(int(type))].Int(); }
    void AddItems(TYPE_REWARD type, int count);
    bool TakeItem(TYPE_REWARD type);

    bool Owns(TYPE_REWARD carOrPet, int id) const;
    /// Gives money, keys, a character, a pet or an item. A character or pet that the player owns already is replaced by bubes.
    void Give(const Gift& gift, std::int64_t now);

    int Done(int deed) const { return data["deeds"][std::to_string(deed)].Int(); }
    void Count(Deed deed, int times = 1) { Count(int(deed), times); }
    void Count(TYPE_EVENT deed, int times = 1) { Count(int(deed), times); }
    int Stars() const;

    /// Returns a random number below a limit. The state of the generator is saved with the player, so that tests repeat.
    int Draw(int below);

    /// The account as the client receives it.
    engine::JsonValue Account(const std::string& uid, std::int64_t now) const;

private:
    void Count(int deed, int times);
    int PassSeconds(TYPE_REWARD pass, std::int64_t now) const;

    engine::JsonValue data;
};

}  // namespace pimlo::server
