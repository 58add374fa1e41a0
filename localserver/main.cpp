/*
 * Starts the game server with the options of the command line and runs it until it is stopped, for
 * example by SIGTERM or SIGINT. The file folders are opened before the server is built, and the
 * port is printed before Run takes over. The signal handler reaches the server through a global
 * pointer. The exit code is 2 for wrong options, 1 if the server gets no port, and 0 after a
 * normal end.
 */
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include "engine/files/Files.h"
#include "engine/platform/Clock.h"
#include "localserver/web/GameServer.h"

namespace {

// Points to a local variable of main and doesn't own it.
pimlo::server::GameServer* running = nullptr;

void Stop(int) {
    if (running) running->Stop();
}

void ShowHelp() {
    std::puts(
        "pimlo-server OPTIONS...    the game server for this machine; ./play starts it\n"
        "  --port N         port to listen on; by default any free one\n"
        "  --file FILE      database of the players; by default pimlo-server.db\n"
        "  --content DIR    the built content; by default the folder \"content\" beside this program\n"
        "  --beginner WHO   new players begin as one of the players that ./play --help lists for --player, and all stages can be opened\n"
        "  --time N         the date of a scripted run, in seconds since 1970\n"
        "  --service HOW    maintenance, outdated (asks for a newer game), news (has newer tables and texts) or review");
}

}  // namespace

int main(int argc, char** argv) {
    // The content is looked for beside the program, the database in the working directory.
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
    // argc includes the program's name, so complete pairs make it odd. A lone "--help" gives 2 and
    // ends here.
    if (argc % 2 == 0) return ShowHelp(), 2;

    // A bare file name has no parent folder until it is made absolute.
    engine::Files::Open(std::filesystem::absolute(options.file).parent_path(), std::filesystem::absolute(options.content));
    pimlo::server::GameServer server(options);
    const int port = server.Start();
    if (!port) return 1;
    std::printf("listening on 127.0.0.1:%d\n", port);
    // Output to a pipe is buffered; without this its reader might not see the port while the
    // server runs.
    std::fflush(stdout);
    // Set before the handlers are installed, so that an early signal finds the server.
    running = &server;
    std::signal(SIGTERM, Stop);
    std::signal(SIGINT, Stop);
    server.Run();
    running = nullptr;
    return 0;
}
