#pragma once

namespace engine {

/// The program as the phone sees it. Pauses are the world's business.
class Application {
public:
    /// The program ends after this frame; a test takes that back.
    static void Quit(bool isWanted = true);
    static bool IsQuitting();

    static constexpr int NEVER_SLEEP = -1, SYSTEM_SLEEP = -2;
    /// Whether the screen may go dark while nobody touches it.
    static void SetScreenSleep(int sleep);
};

}  // namespace engine
