#pragma once
#include <string>
#include <vector>

namespace engine {

/// One thing that a finger did. The mouse is finger 0.
struct Touch {
    enum Phase { Pressed, Moved, Released, Cancelled };
    int finger = 0;
    Phase phase = Pressed;
    float x = 0, y = 0;  // pixels from the bottom left
};

enum class Key { Back, Space, Enter, Backspace, Delete, Left, Right, Home, End, Paste, Debug1, Debug2 };

/// What fingers and keys did since the last frame, in order. The frame loop empties it.
class Input {
public:
    static const std::vector<Touch>& Touches();
    static const std::vector<Key>& Keys();
    static bool WentDown(Key key);
    /// Text typed since the last frame, as UTF-8.
    static const std::string& Typed();

    /// Where the last touch is or was.
    static float X();
    static float Y();
    /// A finger has come down, and may be up again: a tap can be shorter than a frame.
    static bool IsTouched();

    // For whoever feeds the game: the window, a script, a test. What comes during a frame is seen in the next one.
    static void Add(Touch touch);
    static void Add(Key key);
    static void Type(const std::string& text);
    static void BeginFrame();
    /// A text field has the focus: the phone shows its keyboard.
    static void WantText(bool wanted);
    static bool WantsText();
};

}  // namespace engine
