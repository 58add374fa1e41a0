#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include "engine/files/Files.h"
#include "engine/platform/Clock.h"
#include "localserver/web/GameServer.h"

namespace {

pimlo::server::GameServer* running = nullptr;

void Stop(int) {
    if (running) running->Stop();
}

void ShowHelp() {
    std::puts(
        "pimlo-server: answers the game on this machine\n"
        "  --port N       where it listens; any free port without it\n"
        "  --file FILE    where the players are kept\n"
        "  --content DIR  what the build made of content/; beside this program without it\n"
        "  --beginner WHO strangers begin as somebody that ./play --help names, and everybody may open all stages\n"
        "  --time N       the clock stands there, in seconds since 1970: for scripts\n"
        "  --service HOW  maintenance, outdated, news (newer tables and texts) or review");
}

}  // namespace

int main(int argc, char** argv) {
    pimlo::server::GameServer::Options options{"pimlo-server.db", std::filesystem::canonical("/proc/self/exe").parent_path() / "content"};
    for (int i = 1; i + 1 < argc; i += 2) {
        const std::string name = argv[i], value = argv[i + 1];
        if (name == "--port")
            options.port = std::atoi(value.c_str());
        else if (name == "--file")
            options.file = value;
        else if (name == "--content")
            options.content = value;
        else if (name == "--beginner")
            options.beginner = value;
        else if (name == "--time")
            engine::Clock::Script(std::atoll(value.c_str()), 0);
        else if (name == "--service")
            options.service = value;
        else
            return ShowHelp(), 2;
    }
    if (argc % 2 == 0) return ShowHelp(), 2;

    engine::Files::Open(std::filesystem::absolute(options.file).parent_path(), std::filesystem::absolute(options.content));
    pimlo::server::GameServer server(options);
    const int port = server.Start();
    if (!port) return 1;
    std::printf("listening on 127.0.0.1:%d\n", port);
    std::fflush(stdout);
    running = &server;
    std::signal(SIGTERM, Stop);
    std::signal(SIGINT, Stop);
    server.Run();
    running = nullptr;
    return 0;
}
