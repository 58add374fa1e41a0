#pragma once
#include <functional>
#include <vector>

namespace engine {
struct Picture;
}

namespace pimlo {

struct Options;

/// Feeds the world with frames until the game quits.
class GameLoop {
public:
    /// Those of the real clock, in the window.
    static void RunLive(const std::function<void()>& betweenFrames = {});
    /// A script's own, as fast as they come. Gives the pictures that it asks for, in its order.
    static std::vector<engine::Picture> RunScript(const Options& options, const std::function<void()>& beforeFrames = {});
};

}  // namespace pimlo
