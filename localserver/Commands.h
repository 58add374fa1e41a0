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

/// A command that is being answered: the request, the player, and the reply so far.
struct Call {
    const Request& request;
    Store& store;
    const Levels& levels;
    const Tables& tables;
    const std::string& beginner;  // known player (see KnownPlayers.h) that new players start as, or ""
    const std::string& host;      // address of the content files, or ""
    std::int64_t now, founded;    // Unix seconds: now, and the server's first start
    std::string uid;              // "" before the login
    Player player{engine::JsonValue{}};
    std::vector<std::pair<std::string, Player>> others{};  // the other players on this server, by their ids

    engine::JsonValue reply = engine::JsonValue::Object{};
    void Answer(std::string_view key, engine::JsonValue value) { reply.Set(key, std::move(value)); }
    void AnswerAccount() { Answer("account", player.Account(uid, now)); }
    /// Gives the player something, and lists it in the reply under this key.
    void Give(std::string_view key, const Gifts& gifts);

    /// The reply is only an error, and nothing of the command is saved. The client tells the player; after signInAgain it returns to its
    /// start.
    void Refuse(std::string reason) { refusal = std::move(reason); }
    std::string refusal;
};

engine::JsonValue List(const Gifts& gifts);
/// Removes "[" from a name: it would start a colour tag in the texts of other players.
std::string WithoutMarks(std::string name);

// ---- parts of replies that several files need
engine::JsonValue Friends(const Call& call);
engine::JsonValue CrazyLobby(const Call& call, int chapter);  // 0 = the next one to play
engine::JsonValue RaceLobby(const Call& call);

// ---- runs
/// Offers gifts for a video ad that is watched at this place of the game. WATCH_AD gives them.
void OfferLuck(Call& call, TYPE_FILM scene, Gifts gifts);
/// Adds what every ready panel needs: such an offer, and the account, which may have changed on another device.
void AnswerReady(Call& call);
/// Adds what a run needs: the values of the car and the pet, the items and the points.
void AnswerRules(Call& call, const std::string& boost);
/// Starts a run that counts, with AnswerRules(). The report at its end has to name it, and is accepted only once.
void AnswerRun(Call& call, engine::JsonValue run, const std::string& boost);
/// Takes the requested boosters from the player's items, or their price. Returns those that were paid: "101" for the first and the third.
std::string TakeBoosters(Call& call);
/// Ends the run that the report names, and gives its coins to the player. Returns the run, or null if it is not the one in progress.
engine::JsonValue EndRun(Call& call, const char* kind);
/// Returns whether the player has picked up what lies on the track to be taken home, by the play log in the report.
bool HasFind(const Call& call);
/// Returns the reported time of a run, an hour at most.
double SecondsOf(const Request& report);
/// Takes an item from the player, or its price if there is none. Returns false if the player cannot pay either.
bool Take(Player& player, TYPE_REWARD item, const DPrice& price);
/// For a video ad: a lost crazy chapter goes on at the step where it was lost.
bool ContinueCrazy(Call& call);

/// To add a command, write its function and enter it in the table at the end of its file. The client needs its key in Constants::API and a
/// function in GSApiImpl, and the test of all commands in tests/localserver/DeskTest.cpp a line that sends it.
struct Command {
    enum Kind {
        Open,    // before the login
        Repeat,  // runs each time it is sent
        Once,    // if it is sent again, the first reply is repeated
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
