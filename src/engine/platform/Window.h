#pragma once
#include <string>

namespace engine {

/// The game's window with a current context of OpenGL ES 3; without a display, a picture in memory.
/// Its events become touches and keys, a new size of the Screen, a pause or the end of the program.
class Window {
public:
    /// False, and a line in the log that says why, when this machine cannot draw.
    static bool Open(const std::string& title, int width, int height, bool offscreen);
    static void Close();
    static bool IsOpen();

    static void TakeEvents();
    static bool IsMinimised();
    static bool HasFocus();  // until another window takes the keyboard
    /// Shows what was drawn.
    static void Present();
};

}  // namespace engine
