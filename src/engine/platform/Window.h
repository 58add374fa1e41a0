#pragma once
#include <string>

namespace engine {

/// The game's window with an OpenGL ES 3 context, or a picture in memory. Its events are passed on to Input, Screen and Application.
class Window {
public:
    /// Returns false, and logs the reason, if this machine cannot draw.
    static bool Open(const std::string& title, int width, int height, bool offscreen);
    static void Close();

    static void TakeEvents();
    static bool IsMinimised();
    static bool HasFocus();  // false while another window has the keyboard
    /// Shows the finished picture.
    static void Present();
};

}  // namespace engine
