#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <utility>
#include <vector>
#include "engine/text/Json.h"
#include "localserver/Player.h"
#include "localserver/Store.h"
#include "localserver/rules/Levels.h"
#include "localserver/rules/Tables.h"
#include "localserver/web/Request.h"
#include "net/records/goods/TYPE_FILM.h"

namespace pimlo::server {

/// One command under way: what was asked, by whom, and the reply as it grows.
struct Call {
    const Request& request;
    Store& store;
    const Levels& levels;
    const Tables& tables;
    const std::string& beginner;  // who strangers begin as: a known player, or ""
    const std::string& host;      // where content lies; "" without one
    std::int64_t now, founded;    // Unix seconds; the server's first day
    std::string uid;              // "" before the login
    Player player{engine::JsonValue{}};
    std::vector<std::pair<std::string, Player>> others{};  // who else plays here, by their ids

    engine::JsonValue reply = engine::JsonValue::Object{};
    void Answer(std::string_view key, engine::JsonValue value) { reply.Set(key, std::move(value)); }
    void AnswerAccount() { Answer("account", player.Account(uid, now)); }
    /// The player gets it, and reads of it under the key.
    void Give(std::string_view key, const Gifts& gifts);

    /// Nothing of the command takes effect; the client tells the player. "1" sends it back to its start.
    void Refuse(std::string reason) { refusal = std::move(reason); }
    std::string refusal;
};

engine::JsonValue List(const Gifts& gifts);
/// A name as others can read it: "[" begins a colour, which would paint their lines.
std::string WithoutMarks(std::string name);

// ---- what replies of several files tell
engine::JsonValue Friends(const Call& call);
engine::JsonValue CrazyLobby(const Call& call, int chapter);  // 0: the one that is to be played next
engine::JsonValue RaceLobby(const Call& call);

// ---- runs
/// Something nice for a film that is watched there.
void OfferLuck(Call& call, TYPE_FILM scene, Gifts gifts);
/// What stands beside every start: such a gift, and the purse and keys, which the same player may have used on another device.
void AnswerReady(Call& call);
/// What a game needs to know of the car, the pet and the points.
void AnswerRules(Call& call, const std::string& boost);
/// The same for one that counts: the report that ends it must name it, and is taken once.
void AnswerRun(Call& call, engine::JsonValue run, const std::string& boost);
/// From the bag, or bought: "101" has the first and the third. "000" when none can be paid.
std::string TakeBoosters(Call& call);
/// Ends the run that the report names, and brings its coins; null when it is none that is under way.
engine::JsonValue EndRun(Call& call, const char* kind);
/// How long it took, as far as one can believe the report.
double SecondsOf(const Request& report);
/// From the bag, or for its price.
bool Take(Player& player, TYPE_REWARD item, const DPrice& price);
/// After a film: a lost crazy chapter goes on where it was lost.
bool ContinueCrazy(Call& call);

/// To add a command, write what it does and name it in the table of its file.
struct Command {
    enum Kind {
        Open,    // before the login
        Repeat,  // answered anew each time
        Once,    // sent twice, it takes effect once
    };
    const char* key;  // the client's name for it
    Kind kind;
    void (*run)(Call&);
};

std::span<const Command> StartCommands();
std::span<const Command> AccountCommands();
std::span<const Command> LobbyCommands();
std::span<const Command> FriendCommands();
std::span<const Command> ShopCommands();
std::span<const Command> FilmCommands();
std::span<const Command> StageCommands();
std::span<const Command> CrazyCommands();
std::span<const Command> RaceCommands();
const Command* FindCommand(std::string_view key);

constexpr const char* unknownCommand = "unknown";
constexpr const char* signInAgain = "1";

}  // namespace pimlo::server
