/*
 * Reads the tables of paints and worlds and answers questions about them from one shared store,
 * `texts`. Whichever question comes first loads the shipped tables, unless Load() has already
 * filled in worlds. The names in the head of the worlds table become paints that hold just a
 * palette number, and each world holds a list of colours in the same order. That number therefore
 * leads to a different colour in each world.
 */
#include "engine/draw/solids/Palettes.h"
#include <algorithm>
#include <charconv>
#include <map>
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/template/Node.h"

namespace engine {

struct PaletteTexts {
    // std::less<> allows looking up a string_view without making a string.
    std::map<std::string, solids::Paint, std::less<>> paints;
    std::vector<Palettes::World> worlds;
    std::uint64_t version = 0;
};
static PaletteTexts texts;

/// Returns linear colours (squared), because light is added up. The pixel shader takes the root in the end.
static std::optional<Vec3> ReadHex(std::string_view text) {
    unsigned value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    // Takes exactly six hexadecimal digits, without a "#", which would start a comment in the
    // tables. "FF8000" gives 1, 0.25 and 0 after squaring.
    if (text.size() != 6 || error != std::errc() || end != text.data() + text.size()) return {};
    Vec3 colour = Vec3(value >> 16 & 255, value >> 8 & 255, value & 255) / 255.0f;
    return colour * colour;
}

/// Calls `row` with the words of each line that is neither empty nor a comment.
template <class F>
static void EachRow(std::string_view file, std::string_view text, F row) {
    // Counts empty lines and comments, too, so that problems name the right line.
    for (std::uint32_t line = 1; !text.empty(); ++line) {
        std::size_t end = text.find('\n');
        // A "#" in a later line lies behind `end` and so has no effect here.
        std::string_view rest = text.substr(0, std::min(end, text.find('#')));
        text.remove_prefix(end == text.npos ? text.size() : end + 1);
        std::vector<std::string_view> words;
        for (std::size_t start; (start = rest.find_first_not_of(" \t\r")) != rest.npos;) {
            std::size_t stop = std::min(rest.find_first_of(" \t\r", start), rest.size());
            // The words point into the text and are valid only as long as it is.
            words.push_back(rest.substr(start, stop - start));
            rest.remove_prefix(stop);
        }
        if (!words.empty()) row(file, line, words);
    }
}

using Words = std::vector<std::string_view>;

/// Reads "name foot top gloss".
static void AddPaint(std::string_view file, std::uint32_t line, const Words& words, Problems& problems) {
    // Any other number of words leaves both colours empty, so that words[3] below is read only if
    // it exists.
    auto foot = words.size() == 4 ? ReadHex(words[1]) : std::nullopt, top = words.size() == 4 ? ReadHex(words[2]) : std::nullopt;
    solids::Paint paint;
    if (!foot || !top || std::from_chars(words[3].data(), words[3].data() + words[3].size(), paint.gloss).ec != std::errc()) {
        problems.Add(file, line, "a paint needs: name foot top gloss");
        return;
    }
    paint.foot = *foot, paint.top = *top;
    texts.paints[std::string(words[0])] = paint;
}

/// The first row names the colours. Each becomes a paint whose actual colour comes from the world.
static void AddWorldPaints(const Words& head) {
    for (std::size_t i = 1; i < head.size(); ++i) {
        // Palette numbers depend on the order of the names, so the order has to count. Multiplying
        // in between sees to that.
        texts.version = texts.version * 31 + std::hash<std::string_view>()(head[i]);
        solids::Paint paint;
        // Number 0 stands for white, and head[0] is the title of the column with the names. So the
        // first colour has number 1.
        paint.palette = int(i);
        // The foot of things is darker and slightly violet; that of leaves is very dark.
        paint.foot = head[i].starts_with("leaf") ? Vec3(0.34f, 0.48f, 0.56f) : Vec3(0.62f, 0.65f, 0.74f);
        paint.gloss = head[i] == "kerb" ? 0.2f : 0.06f;
        texts.paints[std::string(head[i])] = paint;
    }
    solids::Paint cloud;
    // One past the last named colour, where AddWorld() puts the colour for clouds.
    cloud.palette = int(head.size());
    cloud.top = Vec3(2);  // white, whatever the sky's colour
    texts.paints["cloud"] = cloud;
}

static void AddWorld(std::string_view file, std::uint32_t line, const Words& head, const Words& words, Problems& problems) {
    // Sky() counts on from "below", so the head has to name the other three sky colours right
    // after it, in the order that Sky() expects. The list starts with the white of number 0.
    Palettes::World world{std::string(words[0]), {Vec3(1)}, int(std::find(head.begin(), head.end(), "below") - head.begin())};
    for (std::size_t i = 1; i < words.size(); ++i) {
        auto colour = ReadHex(words[i]);
        if (!colour) problems.Add(file, line, std::string(words[i]) + " is no colour");
        // A wrong colour becomes white instead of being left out, or all later ones would move to
        // a wrong number.
        world.colours.push_back(colour.value_or(Vec3(1)));
    }
    if (words.size() != head.size()) problems.Add(file, line, "a world needs as many colours as the head names");
    // Exactly as many as the head has words, so that the next colour gets the number of "cloud".
    world.colours.resize(head.size(), Vec3(1));
    // A sky value of 0.2 becomes 0.2 * 0.55 + 0.45 = 0.56.
    world.colours.push_back(glm::mix(world.Sky(1), Vec3(1), 0.45f));  // for clouds, which take on some of the sky's colour
    texts.worlds.push_back(std::move(world));
}

// Discards the old tables first. Faulty rows are reported, and the rest is still used. Paints are
// read before worlds, so a colour of the worlds replaces a paint of the same name.
void Palettes::Load(std::string_view paints, std::string_view worlds, Problems& problems) {
    texts = {};
    texts.version = std::hash<std::string_view>()(paints);
    EachRow("palettes/paints.table", paints, [&](auto file, auto line, const Words& words) { AddPaint(file, line, words, problems); });
    Words head;
    EachRow("palettes/worlds.table", worlds, [&](auto file, auto line, const Words& words) {
        if (head.empty()) {
            head = words;
            AddWorldPaints(head);
        } else {
            AddWorld(file, line, head, words, problems);
        }
    });
}

static void LoadShipped() {
    if (!texts.worlds.empty()) return;
    Problems problems;
    Palettes::Load(Files::ReadShipped("palettes/paints.table").value_or(""), Files::ReadShipped("palettes/worlds.table").value_or(""),
                   problems);
    for (const std::string& line : problems.lines) Log::Error("{}", line);
    // Keeps Worlds() from being empty, and keeps the files from being read again with each
    // question.
    if (texts.worlds.empty()) texts.worlds.push_back({"none", std::vector<Vec3>(16, Vec3(1)), 1});
}

const std::vector<Palettes::World>& Palettes::Worlds() {
    LoadShipped();
    return texts.worlds;
}

std::uint64_t Palettes::Version() {
    LoadShipped();
    return texts.version;
}

// The number is an index into Worlds() and holds until the next Load().
int Palettes::FindWorld(std::string_view name) {
    const auto& worlds = Worlds();
    auto found = std::find_if(worlds.begin(), worlds.end(), [&](const World& w) { return w.name == name; });
    return found == worlds.end() ? -1 : int(found - worlds.begin());
}

std::optional<solids::Paint> Palettes::FindPaint(std::string_view text) {
    LoadShipped();
    // Names come first, so a paint whose name looks like a colour is still found.
    if (auto found = texts.paints.find(text); found != texts.paints.end()) return found->second;
    std::size_t comma = text.find(',');
    auto foot = ReadHex(text.substr(0, comma)), top = comma == text.npos ? foot : ReadHex(text.substr(comma + 1));
    if (!foot || !top) return {};
    solids::Paint paint;
    paint.top = *top;
    // A single colour is taken for the top, and the foot becomes a slightly darker shade of it.
    paint.foot = comma == text.npos ? *top * Vec3(0.8f, 0.78f, 0.84f) : *foot;
    return paint;
}

}  // namespace engine
