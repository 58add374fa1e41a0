#pragma once
#include <map>
#include <string>
#include <string_view>
#include "engine/template/text/Source.h"

namespace engine::language {

/// Named colours. In a value, `@grass` is such a colour, `@grass*0.8` a darker one, and `@grass/40` one with alpha 40 (hex). A name is
/// searched in the current palette, in those that it extends, then in the palette "Common".
class ColourNames {
public:
    void Add(const Source& palette, Problems& problems);
    /// Replaces colour names in a value by RRGGBB or RRGGBBAA. Returns an error message, or an empty text.
    std::string Fill(std::string& value, std::string_view palette) const;
    /// Turns "@@" at the beginning of a text into a plain "@". Must come last, because pieces fill a text several times.
    static void Unmark(std::string& value);
    bool Has(std::string_view palette) const { return palettes.contains(palette); }

private:
    struct Palette {
        std::string extends;
        std::map<std::string, std::string, std::less<>> colours;
    };
    const std::string* Find(std::string_view name, std::string_view palette) const;
    std::string Make(std::string_view text, std::string_view palette, std::string& complaint, int depth = 0) const;

    std::map<std::string, Palette, std::less<>> palettes;
};

}  // namespace engine::language
