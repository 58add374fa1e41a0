#pragma once
#include <atomic>
#include <mutex>
#include <optional>
#include <string>
#include "engine/text/Numbers.h"
#include "localserver/Store.h"
#include "localserver/people/Platforms.h"
#include "localserver/rules/Levels.h"
#include "localserver/rules/Tables.h"

namespace pimlo::server {

class Request;

/// Answers the game's commands. This is the whole server except for HTTP. Tests call it directly.
class Desk {
public:
    struct Options {
        std::string file;        // database with the players, created if missing; "" = in memory
        std::string content;     // folder with the built content
        std::string beginner{};  // known player that new players start as
        std::string host{};      // address of the content files, with a slash at the end
    };
    explicit Desk(Options options);
    bool Open();  // false without the game's tables, or if the file is no database or cannot be written

    struct Reply {
        std::string text;  // JSON
        int status = 200;  // HTTP status; if it is not 200, the client ignores the text
    };
    /// `key` is the client's name for the command.
    Reply Answer(std::string_view key, const Request& request);

    /// Answers a request to the social network or the games service; see Platforms.
    std::optional<std::string> AnswerPlatform(const std::string& place, const std::string& page, const Platforms::Parameter& parameter);

    /// The port of the first start, which is saved with the players; 0 if there is none yet.
    int Port() { return engine::ParseInt(store.Note("server", "port")).value_or(0); }
    void KeepPort(int port) { store.KeepNote("server", "port", std::to_string(port)); }

    Options options;
    const Levels levels;
    std::atomic<std::int64_t> ahead = 0;  // seconds by which the clock is ahead, so that tests can skip days

private:
    const Tables tables;
    Store store;
    std::int64_t founded = 0;  // Unix seconds of the first start, from which on the neighbours make progress
    std::mutex guard;          // one command at a time
};

}  // namespace pimlo::server
