#pragma once
#include <map>
#include <string>
#include <string_view>
#include "engine/template/text/Source.h"

namespace engine::language {

/// Named colours. In a value, `@grass` is one of them, `@grass*0.8` a darker one, `@grass/40` one with alpha 40 (hex).
/// A name is looked for in the palette in force, in those that it extends, then in the palette "Common".
class ColourNames {
public:
    void Add(const Source& palette, Problems& problems);
    /// Replaces the names of colours in a value by RRGGBB or RRGGBBAA. Gives the complaint, if there is one.
    std::string Fill(std::string& value, std::string_view palette) const;
    /// "@@" begins a text with the sign itself. It stays doubled while pieces hand the text on; this ends it.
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
