#pragma once

namespace engine {

/// The program as the phone sees it.
class Application {
public:
    /// The program ends after this frame.
    static void Quit();
    static bool IsQuitting();

    /// In the background: no frames run, real time goes on. The frame loop tells all components.
    static void SetPaused(bool paused);
    static bool IsPaused();
};

}  // namespace engine
