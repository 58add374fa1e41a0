#pragma once
#include <string>
#include <vector>

namespace engine {

/// An event of one finger. The mouse is finger 0.
struct Touch {
    enum Phase { Pressed, Moved, Released, Cancelled };
    int finger = 0;
    Phase phase = Pressed;
    float x = 0, y = 0;  // pixels from the bottom left
};

enum class Key { Back, Space, Enter, Backspace, Delete, Left, Right, Home, End, Paste, Debug1, Debug2 };

/// What fingers and keys did since the last frame, in order.
class Input {
public:
    static const std::vector<Touch>& Touches();
    static const std::vector<Key>& Keys();
    static bool WentDown(Key key);
    /// Text typed since the last frame, as UTF-8.
    static const std::string& Typed();

    /// Whether a finger has touched the screen since the last frame. It may be up again, because a tap can be shorter than a frame.
    static bool IsTouched();

    // For sources of input: the window, scripts, tests. What they add during a frame is visible in the next one.
    static void Add(Touch touch);
    static void Add(Key key);
    static void Type(const std::string& text);
    static void BeginFrame();
    /// To be set while a text field has the focus, so that the phone shows its keyboard.
    static void WantText(bool wanted);
    static bool WantsText();
};

}  // namespace engine
