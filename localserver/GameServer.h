#pragma once
#include <atomic>
#include <memory>
#include <mutex>
#include <string>
#include "localserver/Faults.h"
#include "localserver/Levels.h"
#include "localserver/Store.h"

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

namespace pimlo::server {

struct Command;

/// Answers the game on this machine: the status check, the game's commands and its content files. Listens to this machine only.
class GameServer {
public:
    struct Options {
        std::string file;        // the players; made when missing
        std::string content;     // what the build made of content/
        int port = 0;            // 0: any free one
        std::string beginner{};  // a known player that strangers begin as
    };
    explicit GameServer(Options options);
    ~GameServer();

    /// The port, or 0 when it cannot start; the log says why.
    int Start();
    void Run();  // until Stop
    void Stop();

    Faults faults;

private:
    void AddStatus();
    void AddContent();
    void AddCommands();
    void AddFaults();
    void Answer(const httplib::Request& request, httplib::Response& response);
    /// The reply as text; an HTTP status other than 200 in `status` wins over it.
    std::string Answer(const Command& command, const class Request& request, int& status);
    std::string Address(const std::string& path) const;
    bool Fail(Fault fault, httplib::Response& response);

    Options options;
    Store store;
    Levels levels;
    std::mutex guard;  // one command at a time
    std::atomic<bool> isStopping = false;
    std::unique_ptr<httplib::Server> http;
};

}  // namespace pimlo::server
