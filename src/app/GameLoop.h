#pragma once

namespace pimlo {

struct Options;

/// Feeds the world with frames until the game quits: those of the real clock, or a script's own.
class GameLoop {
public:
    static void Run(const Options& options);

private:
    static void RunLive();
    static void RunScript(const Options& options);
};

}  // namespace pimlo
