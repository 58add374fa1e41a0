#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

class Face;

/// A text made ready for drawing. It is measured once, in em; breaking it into lines anew costs no new shaping.
/// It may hold emoji, drawn shapes and coins (":coin:", ":star:"), and colour marks: "[FF8800]" or "[FF8800CC]" until "[-]".
struct ShapedText {
    struct Letter {
        int picture = -1;  // −1: a blank
        float x = 0, y = 0, scale = 1;
        float end = 0;             // where the pen stands after it
        std::uint32_t colour = 0;  // 0xRRGGBBAA of a mark; 0: the label's own
        enum Break : std::uint8_t { none, mayBreak, mustBreak } before = none;
    };
    struct Line {
        int first = 0, count = 0;
        float start = 0, width = 0;
        bool cut = false;  // ends in "…"
    };

    std::vector<Letter> letters;
    std::vector<Line> lines;
    Letter ellipsis;
    float width = 0;      // of the widest line
    bool splits = false;  // a word that has no room in one line
    int generation = 0;   // of the atlas

    void Shape(std::string_view text, Face& face, bool marks = true);
    /// Lines no wider than `room`; of more than `most`, the last one ends in "…". 0: no such limit.
    void BreakLines(float room, int most);
};

/// The next character of a UTF-8 text, which it shortens. Broken bytes come through as they are.
unsigned TakeCharacter(std::string_view& text);
/// Is it written in the colour font?
bool IsEmoji(unsigned character);

}  // namespace engine
