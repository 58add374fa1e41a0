#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The letters of a text after shaping, in reading order. Lengths are in em.
struct ShapedRun {
    struct Letter {
        unsigned glyph;
        unsigned start;  // byte in the text
        float x, y, advance;
    };
    std::vector<Letter> letters;
};

/// A font file. It is opened when a text first needs it.
class Face {
public:
    /// Finds a font by name, such as "NanumSquareRound". If it is not installed, returns the standard font.
    static Face& Named(std::string_view name);
    static Face& Emoji();
    static bool Exists(std::string_view name);
    /// The first font that has all characters of a text, beginning with this one. Each text is drawn in a single font.
    Face& Writing(std::string_view text);

    bool Has(unsigned character);
    void Shape(std::string_view text, ShapedRun& to);
    /// The number of a letter's picture in the atlas. It is drawn at its first use. -1 for a blank.
    int Letter(unsigned glyph);
    /// Calls `use` with the pixels of a glyph in a colour font. Returns false if there is no such glyph.
    bool DrawColours(unsigned glyph, const std::function<void(int width, int height, const std::uint8_t* bgra, int pitch)>& use);

private:
    struct File;
    Face(std::string name, std::string path, int number) : name(std::move(name)), path(std::move(path)), number(number) {}
    File& Open();
    int DrawLetter(unsigned glyph);
    static std::vector<std::unique_ptr<Face>>& All();

    std::string name, path;
    int number;
    std::shared_ptr<File> file;
};

}  // namespace engine
