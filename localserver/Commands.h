#pragma once
#include <cstdint>
#include <span>
#include <string>
#include "engine/text/Json.h"
#include "localserver/Levels.h"
#include "localserver/Player.h"
#include "localserver/Request.h"
#include "localserver/Store.h"

namespace pimlo::server {

/// One command under way: what was asked, by whom, and the reply as it grows.
struct Call {
    const Request& request;
    Store& store;
    const Levels& levels;
    std::string beginner;  // who strangers begin as: a known player, or ""
    std::int64_t now;      // Unix seconds
    std::string uid;       // "" before the login
    Player player{engine::JsonValue{}};

    engine::JsonValue reply = engine::JsonValue::Object{};
    void Answer(std::string_view key, engine::JsonValue value) { reply.Set(key, std::move(value)); }
    void AnswerAccount() { Answer("account", player.Account(uid, now)); }

    /// Nothing of the command takes effect; the client tells the player. "1" sends it back to its start.
    void Refuse(std::string reason) { refusal = std::move(reason); }
    std::string refusal;
};

/// To add a command, write what it does and name it in the table of its file.
struct Command {
    enum Kind {
        Open,    // before the login
        Repeat,  // every program start sends the same one again: answered anew each time
        Once,    // sent twice, it takes effect once
    };
    const char* key;  // the client's name for it
    Kind kind;
    void (*run)(Call&);
};

std::span<const Command> StartCommands();
std::span<const Command> StageCommands();
const Command* FindCommand(std::string_view key);

constexpr const char* unknownCommand = "unknown";
constexpr const char* signInAgain = "1";

}  // namespace pimlo::server
