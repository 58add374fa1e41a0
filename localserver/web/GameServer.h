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

/// The server's HTTP side: status check, commands and content files. Only accepts connections from this machine.
class GameServer {
public:
    struct Options {
        std::string file;        // database with the players, created if missing
        std::string content;     // folder with the built content
        int port = 0;            // 0 = any free one, which later starts use again
        std::string beginner{};  // known player that new players start as
        std::string service{};   // state of the service, see Service
    };
    explicit GameServer(const Options& options);
    ~GameServer();

    /// Returns the port, or 0 if it cannot start; the log says why.
    int Start();
    void Run();  // until Stop
    void Stop();
    /// Puts the server's clock ahead, so that tests can skip days.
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
