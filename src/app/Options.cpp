#include "app/Options.h"
#include <algorithm>
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"

namespace pimlo {

namespace {

using engine::ParseDouble;
using engine::ParseFloat;
using engine::ParseInt;

/// "720x1280" or "3,4": two numbers, if there are two.
std::optional<std::pair<float, float>> ReadPair(std::string_view text, char separator) {
    const auto cut = std::min(text.find(separator), text.size());
    const auto first = ParseFloat(text.substr(0, cut)), second = ParseFloat(text.substr(std::min(cut + 1, text.size())));
    if (!first || !second) return std::nullopt;
    return std::pair(*first, *second);
}

bool ReadSize(std::string_view text, Options& to) {
    const auto size = ReadPair(text, 'x');
    if (!size || size->first < 16 || size->second < 16 || size->first > 8192 || size->second > 8192) return false;
    to.width = static_cast<int>(size->first);
    to.height = static_cast<int>(size->second);
    return true;
}

bool ReadAngles(std::string_view text, Options& to) {
    while (!text.empty()) {
        const auto cut = std::min(text.find(','), text.size());
        const auto angle = ParseFloat(text.substr(0, cut));
        if (!angle) return false;
        to.angles.push_back(*angle);
        text.remove_prefix(std::min(cut + 1, text.size()));
    }
    return !to.angles.empty();
}

/// "FILE" or "SECONDS:FILE".
bool ReadPicture(std::string_view text, Options& to) {
    const auto colon = text.find(':');
    const auto second = colon == std::string_view::npos ? std::nullopt : ParseDouble(text.substr(0, colon));
    to.pictures.push_back({second.value_or(1), std::string(second ? text.substr(colon + 1) : text)});
    return !to.pictures.back().file.empty();
}

/// "SECONDS:X,Y".
bool ReadTap(std::string_view text, Options& to) {
    const auto colon = std::min(text.find(':'), text.size());
    const auto second = ParseDouble(text.substr(0, colon));
    const auto place = ReadPair(text.substr(std::min(colon + 1, text.size())), ',');
    if (!second || !place) return false;
    to.taps.push_back({*second, place->first, place->second});
    return true;
}

template <class T>
bool Store(std::optional<T> value, auto& to) {
    if (value) to = static_cast<std::remove_reference_t<decltype(to)>>(*value);
    return value.has_value();
}

struct Flag {
    const char* name;
    bool Options::*value;
};

constexpr Flag FLAGS[] = {{"--help", &Options::help},
                          {"-h", &Options::help},
                          {"--offscreen", &Options::offscreen},
                          {"--digest", &Options::digest},
                          {"--check", &Options::check}};

struct Word {
    const char *name, *example;
    bool (*read)(std::string_view text, Options& to);
};

constexpr Word WORDS[] = {
    {"--show", "GarageCar", [](std::string_view text, Options& to) { return !(to.show = text).empty(); }},
    {"--angle", "30 or 0,90,180", ReadAngles},
    {"--size", "720x1280", ReadSize},
    {"--picture", "car.png or 2.5:jump.png", ReadPicture},
    {"--tap", "1.5:360,900", ReadTap},
    {"--end", "10", [](std::string_view text, Options& to) { return Store(ParseDouble(text), to.end) && to.end > 0; }},
    {"--seed", "7", [](std::string_view text, Options& to) { return Store(ParseInt(text), to.seed); }},
    {"--save", "a folder", [](std::string_view text, Options& to) { return !(to.save = text).empty(); }},
    {"--content", "a folder", [](std::string_view text, Options& to) { return !(to.content = text).empty(); }},
};

}  // namespace

double Options::LastMoment() const {
    double last = end;
    for (const PictureAt& picture : pictures) last = std::max(last, picture.second);
    for (const TapAt& tap : taps) last = std::max(last, tap.second + 0.2);  // time to lift the finger
    return last;
}

std::optional<Options> Options::Read(const std::vector<std::string>& words, std::string& error) {
    Options options;
    for (std::size_t i = 0; i < words.size(); i++) {
        const auto flag = std::find_if(std::begin(FLAGS), std::end(FLAGS), [&](const Flag& one) { return words[i] == one.name; });
        if (flag != std::end(FLAGS)) {
            options.*flag->value = true;
            continue;
        }
        if (words[i] == "--show" && (i + 1 == words.size() || words[i + 1].starts_with("--"))) {
            options.list = true;
            continue;
        }
        const auto word = std::find_if(std::begin(WORDS), std::end(WORDS), [&](const Word& one) { return words[i] == one.name; });
        if (word == std::end(WORDS)) {
            error = engine::Format("I don't know \"{0}\". ./play --help shows what there is.", words[i]);
            return std::nullopt;
        }
        if (++i == words.size() || !word->read(words[i], options)) {
            error = engine::Format("After {0} comes something like {1}.", word->name, word->example);
            return std::nullopt;
        }
    }
    return options;
}

const char* Options::HelpText() {
    return R"(./play                          the game in a window; mouse or finger, Escape is the phone's back key
./play --offscreen              without a display

./play --show NAME              any scene, panel or template by its name, turning; a family comes as a sheet
       --angle 30 or 0,90,180   seen from there
./play --show                   all the names there are
./play --check                  what is wrong in the templates: classes, fields, operations and parts that do not exist

For both:
       --size 720x1280          the picture's size
       --picture car.png        saves a picture after a second and ends
       --picture 2.5:jump.png   the picture after 2.5 seconds; as many as you like
       --tap 1.5:360,900        touches that pixel, counted from the top left, after 1.5 seconds
       --end 10                 ends after 10 seconds
       --seed 7                 other chances
       --digest                 tells at the end, in one line, how the world stands: equal runs tell the same

A run with pictures, taps or an end steps by its own clock: the same words give the same pictures, to the last bit.
)";
}

}  // namespace pimlo
