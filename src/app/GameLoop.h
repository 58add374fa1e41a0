#pragma once
#include <functional>
#include <vector>

namespace engine {
struct Picture;
}

namespace pimlo {

struct Options;

/// Runs the world frame by frame until the game quits.
class GameLoop {
public:
    /// In real time, with a window. `betweenFrames` is called after each frame that was drawn.
    static void RunLive(const std::function<void()>& betweenFrames = {});
    /// In fixed time steps, as fast as possible, with the input of a script. Returns the pictures that the script asks for, in their order.
    static std::vector<engine::Picture> RunScript(const Options& options, const std::function<void()>& beforeFrames = {});
};

}  // namespace pimlo
