#pragma once

namespace engine {

/// The program as the phone's system sees it. For pauses, see World::SetPaused().
class Application {
public:
    /// Ends the program after this frame. `false` takes that back, for tests.
    static void Quit(bool isWanted = true);
    static bool IsQuitting();

    static constexpr int NEVER_SLEEP = -1, SYSTEM_SLEEP = -2;
    /// Whether the screen may turn dark while nobody touches it: NEVER_SLEEP or SYSTEM_SLEEP.
    static void SetScreenSleep(int sleep);
};

}  // namespace engine
