#pragma once
#include <atomic>
#include <memory>
#include <string>
#include "localserver/Desk.h"
#include "localserver/web/Faults.h"
#include "localserver/web/Service.h"

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

namespace pimlo::server {

/// Answers the game on this machine: the status check, the game's commands and its content files. Listens to this machine only.
class GameServer {
public:
    struct Options {
        std::string file;        // the players; made when missing
        std::string content;     // what the build made of content/
        int port = 0;            // 0: any free one, and later the same
        std::string beginner{};  // a known player that strangers begin as
        std::string service{};   // a state that the service is in: see Service
    };
    explicit GameServer(const Options& options);
    ~GameServer();

    /// The port, or 0 when it cannot start; the log says why.
    int Start();
    void Run();  // until Stop
    void Stop();
    /// Its clock goes ahead: a test lives through days.
    void PassTime(std::int64_t seconds) { desk.ahead += seconds; }

    Faults faults;

private:
    int FindPort();
    void HoldToLimits();
    void AddStatus();
    void AddPages();
    void AddPlatforms();
    void AddContent();
    void AddCommands();
    void AddFaults();
    void Answer(const httplib::Request& request, httplib::Response& response);
    std::string Address(const std::string& path) const;
    bool Fail(Fault fault, httplib::Response& response) { return Play(fault, response, isStopping); }

    Desk desk;
    Service service;
    int port;
    std::atomic<bool> isStopping = false;
    std::unique_ptr<httplib::Server> http;
};

}  // namespace pimlo::server
