#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Letters of one face in reading order, measured in em.
struct ShapedRun {
    struct Letter {
        unsigned glyph;
        unsigned start;  // byte in the text
        float x, y, advance;
    };
    std::vector<Letter> letters;
};

/// A font file, opened when a text first needs it.
class Face {
public:
    /// The face of a name such as "NanumSquareRound"; the plain one when there is no such font on this machine.
    static Face& Named(std::string_view name);
    static Face& Emoji();
    static bool Exists(std::string_view name);
    /// The first face that can write a whole text: this one, if it can. A text has one face, as a language has one.
    Face& Writing(std::string_view text);

    bool Has(unsigned character);
    void Shape(std::string_view text, ShapedRun& to);
    /// The letter's picture in the atlas, drawn on first use; −1 for a blank.
    int Letter(unsigned glyph);
    bool DrawColours(unsigned glyph, const std::function<void(int width, int height, const std::uint8_t* bgra, int pitch)>& use);

    const std::string& Name() const { return name; }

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
