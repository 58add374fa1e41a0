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

/// Where the game's commands are answered: all of the server but its line to the client. Tests ask it directly.
class Desk {
public:
    struct Options {
        std::string file;        // the players; made when missing. "" keeps them in memory
        std::string content;     // what the build made of content/
        std::string beginner{};  // a known player that strangers begin as
        std::string host{};      // where the client finds content, with a slash at its end
    };
    explicit Desk(Options options);
    bool Open();  // false without the game's tables, and when the file is no database or cannot be written

    struct Reply {
        std::string text;  // JSON
        int status = 200;  // of HTTP; another one wins over the text
    };
    /// `key` is the client's name for the command.
    Reply Answer(std::string_view key, const Request& request);

    /// The social network and the games service.
    std::optional<std::string> AnswerPlatform(const std::string& place, const std::string& page, const Platforms::Parameter& parameter);

    /// Where the server listened when the players' file was new; 0 before that.
    int Port() { return engine::ParseInt(store.Note("server", "port")).value_or(0); }
    void KeepPort(int port) { store.KeepNote("server", "port", std::to_string(port)); }

    Options options;
    const Levels levels;
    std::atomic<std::int64_t> ahead = 0;  // seconds by which its clock is fast: a test lives through weeks

private:
    const Tables tables;
    Store store;
    std::int64_t founded = 0;  // Unix seconds: since then the neighbours have played
    std::mutex guard;          // one command at a time
};

}  // namespace pimlo::server
