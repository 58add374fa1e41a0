#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

class Face;

/// A text prepared for drawing. Its letters are shaped once and measured in em; breaking it into lines again is cheap.
/// It may contain emoji, shapes and coins (":coin:", ":star:"), and colour marks: "[FF8800]" or "[FF8800CC]" until "[-]".
struct ShapedText {
    struct Letter {
        int picture = -1;  // -1 = blank
        float x = 0, y = 0, scale = 1;
        float end = 0;             // position of the pen behind it
        std::uint32_t colour = 0;  // from a mark, 0xRRGGBBAA; 0 = the label's own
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
    bool splits = false;  // a word was too long for a line and has been split
    int generation = 0;   // Atlas::Generation() for which `picture` is valid

    void Shape(std::string_view text, Face& face, bool marks = true);
    /// Breaks the text into lines no wider than `room`. If there are more than `most`, the last one ends in "…". 0 = no limit.
    void BreakLines(float room, int most);
};

/// Removes the next character from the front of a UTF-8 text and returns it. Invalid bytes are returned as they are.
unsigned TakeCharacter(std::string_view& text);
/// Whether a character is drawn with the colour font.
bool IsEmoji(unsigned character);

}  // namespace engine
