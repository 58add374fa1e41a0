#include "engine/ui/atlas/Text.h"
#include <algorithm>
#include <charconv>
#include "engine/ui/atlas/Atlas.h"
#include "engine/ui/atlas/Face.h"
#include "engine/ui/atlas/Shapes.h"

namespace engine {

unsigned TakeCharacter(std::string_view& text) {
    unsigned char first = static_cast<unsigned char>(text[0]);
    std::size_t length = first < 0xC0 ? 1 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
    length = std::min(length, text.size());
    unsigned character = length == 1 ? first : first & (0x7Fu >> length);
    for (std::size_t i = 1; i < length; ++i) character = character << 6 | (static_cast<unsigned char>(text[i]) & 0x3Fu);
    text.remove_prefix(length);
    return character;
}

bool IsEmoji(unsigned c) {
    return (c >= 0x1F000 && c < 0x20000) || (c >= 0x2300 && c < 0x2400) || (c >= 0x2600 && c < 0x2800) || (c >= 0x2B00 && c < 0x2C00) ||
           c == 0xFE0F || c == 0x200D || c == 0x20E3;
}

namespace {

constexpr float MIDDLE = 0.34f;  // height of the middle of pictures above the base line, in em

/// Chinese and Japanese can be broken anywhere; Korean keeps its words together.
bool BreaksAnywhere(unsigned c) { return (c >= 0x3040 && c < 0xA000) || (c >= 0x20000 && c < 0x30000); }

/// Reads "[RRGGBB]", "[RRGGBBAA]" or "[-]" at the beginning of a text. Returns its length, or 0.
std::size_t ReadMark(std::string_view text, std::uint32_t& colour, bool& ends) {
    if (text.starts_with("[-]")) return ends = true, 3;
    std::size_t close = text.substr(0, 10).find(']');
    if (!text.starts_with('[') || (close != 7 && close != 9)) return 0;
    auto [rest, error] = std::from_chars(text.data() + 1, text.data() + close, colour, 16);
    if (error != std::errc{} || rest != text.data() + close) return 0;
    if (close == 7) colour = colour << 8 | 0xFF;
    ends = false;
    return close + 1;
}

/// Reads a picture such as ":coin:" at the beginning of a text. Returns its length, or 0.
std::size_t ReadPicture(std::string_view text, std::string_view& name) {
    std::size_t close = text.starts_with(':') ? text.substr(0, 12).find(':', 1) : text.npos;
    if (close == text.npos || close < 3) return 0;
    name = text.substr(1, close - 1);
    return name == "coin" || IsShape(name) ? close + 1 : 0;
}

/// Splits a text into runs of one colour and one font, and shapes them.
class Shaper {
public:
    Shaper(ShapedText& to, Face& face, bool marks) : out(to), face(face), marks(marks) { colours.clear(); }

    void Read(std::string_view text) {
        while (!text.empty()) {
            std::uint32_t colour = 0;
            bool ends = false;
            std::string_view name;
            std::size_t length = marks ? ReadMark(text, colour, ends) : 0;
            if (length) {
                if (!ends)
                    colours.push_back(colour);
                else if (!colours.empty())
                    colours.pop_back();
            } else if ((length = ReadPicture(text, name))) {
                AddPicture(Atlas::Find(name), 1);
            } else if (text[0] == '\n') {
                length = 1;
                before = ShapedText::Letter::mustBreak;
                ++newLines;
            } else {
                length = RunLength(text);
                AddRun(text.substr(0, length));
            }
            text.remove_prefix(length);
        }
        FlushNewLines();
    }

private:
    /// Length up to the next mark, picture or line feed, or to a change between letters and emoji.
    std::size_t RunLength(std::string_view text) const {
        std::string_view rest = text;
        bool emoji = IsEmoji(TakeCharacter(rest));
        while (!rest.empty() && !StartsSomethingElse(rest)) {
            std::string_view next = rest;
            if (IsEmoji(TakeCharacter(next)) != emoji) break;
            rest = next;
        }
        return text.size() - rest.size();
    }

    bool StartsSomethingElse(std::string_view text) const {
        std::uint32_t colour = 0;
        bool ends = false;
        std::string_view name;
        return text[0] == '\n' || (marks && ReadMark(text, colour, ends)) || ReadPicture(text, name);
    }

    void AddRun(std::string_view run) {
        std::string_view start = run;
        if (IsEmoji(TakeCharacter(start))) {
            Face::Emoji().Shape(run, shaped);
            for (auto& letter : shaped.letters) AddPicture(Face::Emoji().Letter(letter.glyph), 1.12f);
            return;
        }
        face.Shape(run, shaped);
        for (auto& letter : shaped.letters) {
            std::string_view rest = run.substr(letter.start);
            unsigned character = TakeCharacter(rest);
            if (BreaksAnywhere(character)) MayBreak();
            Add({character == ' ' ? -1 : face.Letter(letter.glyph), pen + letter.x, letter.y, 1, pen + letter.advance});
            if (character == ' ' || character == '-' || BreaksAnywhere(character)) MayBreak();
        }
    }

    void AddPicture(int picture, float scale) {
        if (picture < 0) return;
        MayBreak();
        float width = 1.05f * scale;
        Add({picture, pen + width / 2, MIDDLE, scale, pen + width});
    }

    void Add(ShapedText::Letter letter) {
        FlushNewLines();
        letter.before = before;
        letter.colour = colours.empty() ? 0 : colours.back();
        before = ShapedText::Letter::none;
        pen = letter.end;
        out.letters.push_back(letter);
    }

    /// Adds a blank letter for each empty line: one per line feed except the last, and one if the text begins with a line feed.
    void FlushNewLines() {
        for (newLines += newLines && out.letters.empty(); newLines > 1; --newLines)
            out.letters.push_back({-1, pen, 0, 1, pen, 0, ShapedText::Letter::mustBreak});
        newLines = 0;
    }

    void MayBreak() {
        if (before == ShapedText::Letter::none) before = ShapedText::Letter::mayBreak;
    }

    ShapedText& out;
    Face& face;
    bool marks;
    // Kept between texts, so that a label with a changing number does not allocate.
    static inline ShapedRun shaped;
    static inline std::vector<std::uint32_t> colours;
    ShapedText::Letter::Break before = ShapedText::Letter::none;
    float pen = 0;
    int newLines = 0;
};

}  // namespace

void ShapedText::Shape(std::string_view text, Face& face, bool marks) {
    // A full atlas drops its pictures, perhaps in the middle of this text. The text then has to be shaped again.
    for (int attempt = 0; attempt < 2; ++attempt) {
        generation = Atlas::Generation();
        letters.clear();
        Face& writing = face.Writing(text);
        Shaper(*this, writing, marks).Read(text);
        static ShapedRun dots;
        writing.Shape("…", dots);
        if (!dots.letters.empty()) ellipsis = {writing.Letter(dots.letters[0].glyph), 0, 0, 1, dots.letters[0].advance};
        if (generation == Atlas::Generation()) break;
    }
    BreakLines(0, 0);
}

void ShapedText::BreakLines(float room, int most) {
    lines.clear();
    width = 0;
    splits = false;
    int count = int(letters.size()), first = 0;
    auto startOf = [&](int i) { return i ? letters[i - 1].end : 0.f; };
    auto add = [&](int from, int to) {
        int shown = to;
        while (shown > from && letters[shown - 1].picture < 0) --shown;  // blanks at the end of a line do not count
        lines.push_back({from, shown - from, startOf(from), shown > from ? letters[shown - 1].end - startOf(from) : 0, false});
    };
    int possible = 0;  // the last place at which this line may break
    for (int i = 0; i < count; ++i) {
        const Letter& letter = letters[i];
        if (i > first && letter.before == Letter::mustBreak) {
            add(first, i);
            first = possible = i;
        } else if (i > first && letter.before == Letter::mayBreak) {
            possible = i;
        }
        if (room > 0 && letter.picture >= 0 && i > first && letter.end - startOf(first) > room + 0.001f) {
            int end = possible > first ? possible : i;
            splits |= end != possible;
            add(first, end);
            first = possible = end;
        }
    }
    add(first, count);
    if (most && int(lines.size()) > most) {
        lines.resize(most);
        Line& last = lines.back();
        last.cut = true;
        while (last.count && last.width + ellipsis.end > room) {
            --last.count;
            last.width = last.count ? letters[last.first + last.count - 1].end - last.start : 0;
        }
        last.width += ellipsis.end;
    }
    for (const Line& line : lines) width = std::max(width, line.width);
}

}  // namespace engine
