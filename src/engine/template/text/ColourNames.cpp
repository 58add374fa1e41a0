/*
 * Collects named palettes and replaces references such as "@red*0.8/40" in field values with hex
 * colours. Fill() walks the comma-separated parts of a value; Make() evaluates each reference and
 * uses Find() to search the palette, those it extends and then Common. References are resolved
 * when they are used, so all palettes must be added before the first Fill(). Unmark() has to
 * follow the last Fill(): it turns the escaped "@@" into "@", which Fill() would take for a
 * reference.
 */
#include "engine/template/text/ColourNames.h"
#include <algorithm>
#include <charconv>
#include <cmath>
#include "engine/math/Colour.h"
#include "engine/template/Problems.h"

namespace engine::language {

void ColourNames::Add(const Source& source, Problems& problems) {
    const auto& words = source.words;
    bool extends = words.size() == 3 && words[1] == ":";
    if (words.size() != 1 && !extends) return problems.Add(source.place, "expected: palette Name, or palette Name : Other");
    // A palette that is declared twice is merged: later rows replace colours of the same name, and
    // `extends` changes only if it is given again.
    Palette& palette = palettes[words[0]];
    if (extends) palette.extends = words[2];
    for (const Source& row : source.below) {
        if (row.words.size() != 2) {
            problems.Add(row.place, "expected a name and a colour");
        } else if (row.words[1][0] != '@' && !Colour::Parse(row.words[1])) {
            problems.Add(row.place, "not a colour: " + row.words[1]);
        } else {
            // A row that starts with '@' is stored unchecked, because the colour it refers to may
            // be added later.
            palette.colours[row.words[0]] = row.words[1];
        }
    }
}

const std::string* ColourNames::Find(std::string_view name, std::string_view in) const {
    // Nearer palettes win over those they extend. The limit of eight palettes ends the search if
    // two extend each other.
    for (int depth = 0; depth < 8; ++depth) {
        auto palette = palettes.find(in);
        if (palette == palettes.end()) break;
        auto colour = palette->second.colours.find(name);
        if (colour != palette->second.colours.end()) return &colour->second;
        in = palette->second.extends;
    }
    // Also reached if the palette itself is unknown, so common colours work without one.
    auto common = palettes.find("Common");
    if (common == palettes.end()) return nullptr;
    auto colour = common->second.colours.find(name);
    return colour == common->second.colours.end() ? nullptr : &colour->second;
}

// Scales the three colour parts and keeps any alpha digits. "FF8000" with 0.5 gives "804000":
// 127.5 is rounded to 128, which is 80 in hex. Needs at least six digits. Factors above 1
// brighten, up to 255.
static std::string Darker(const std::string& hex, float factor) {
    std::string out;
    for (std::size_t i = 0; i < 6; i += 2) {
        int part = 0;
        std::from_chars(hex.data() + i, hex.data() + i + 2, part, 16);
        part = std::clamp(int(std::lround(float(part) * factor)), 0, 255);
        out += "0123456789ABCDEF"[part / 16];
        out += "0123456789ABCDEF"[part % 16];
    }
    return out + hex.substr(6);
}

/// Evaluates "@name", "@name*0.8" or "@name/40". Other texts are returned as they are.
std::string ColourNames::Make(std::string_view text, std::string_view palette, std::string& complaint, int depth) const {
    if (text[0] != '@') return std::string(text);
    // "@red*0.8/40" is split into the name "red" and the rest "*0.8/40".
    std::size_t end = std::min(text.find_first_of("*/"), text.size());
    std::string_view name = text.substr(1, end - 1), rest = text.substr(end);
    const std::string* found = Find(name, palette);
    // The depth limit stops colours that refer to each other, which are then reported as missing.
    if (!found || depth > 8) {
        complaint = "no colour " + std::string(name) + (palette.empty() ? "" : " in the palette " + std::string(palette));
        return {};
    }
    // Resolved in the palette the search began with, not the one that holds the entry. So a
    // palette that replaces "base" also changes an inherited "@base*0.8".
    std::string colour = Make(*found, palette, complaint, depth + 1);
    if (!complaint.empty()) return {};
    if (rest.starts_with('*')) {
        float factor = 1;
        const char* last = rest.data() + rest.size();
        auto [stop, error] = std::from_chars(rest.data() + 1, last, factor);
        if (error != std::errc{}) complaint = "expected a number after " + std::string(name) + "*";
        colour = Darker(colour, factor);
        rest = {stop, std::size_t(last - stop)};
    }
    // Cuts to six digits first, so "/40" replaces an alpha that the colour already had: "FF800080"
    // becomes "FF800040".
    if (rest.starts_with('/')) colour = colour.substr(0, 6) + std::string(rest.substr(1));
    if (!Colour::Parse(colour)) complaint = "not a colour: " + std::string(text);
    return colour;
}

std::string ColourNames::Fill(std::string& value, std::string_view palette) const {
    std::string complaint;
    for (std::size_t at = value.find('@'); at != std::string::npos; at = value.find('@', at + 1)) {
        // A reference counts only at the start of a part, so "a@b" stays as it is.
        bool starts = at == 0 || value[at - 1] == ',';
        if (!starts || at + 1 == value.size()) continue;
        if (value[at + 1] == '@') {  // "@@" stands for a plain '@'
            ++at;
            continue;
        }
        std::size_t end = std::min(value.find(',', at), value.size());
        std::string colour = Make(std::string_view(value).substr(at, end - at), palette, complaint);
        // References before the faulty one have been replaced in `value` by now.
        if (!complaint.empty()) return complaint;
        value.replace(at, end - at, colour);
    }
    return {};
}

void ColourNames::Unmark(std::string& value) {
    // Uses the same rule as Fill(): "@@x" becomes "@x", while "a@@b" is left alone. The search
    // goes on behind the '@' that remains.
    for (std::size_t at = value.find("@@"); at != std::string::npos; at = value.find("@@", at + 1))
        if (at == 0 || value[at - 1] == ',') value.erase(at, 1);
}

}  // namespace engine::language
