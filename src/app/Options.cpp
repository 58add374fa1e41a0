#include "app/Options.h"
#include <algorithm>
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"

namespace pimlo {

namespace {

using engine::ParseDouble;
using engine::ParseFloat;
using engine::ParseInt;

/// Cuts the part up to `mark` off the text and returns it.
std::string_view Take(std::string_view& text, char mark) {
    const auto cut = std::min(text.find(mark), text.size());
    const auto part = text.substr(0, cut);
    text.remove_prefix(std::min(cut + 1, text.size()));
    return part;
}

/// "1280x720" or "3,4": two numbers.
std::optional<std::pair<float, float>> ReadPair(std::string_view text, char separator) {
    const auto first = ParseFloat(Take(text, separator)), second = ParseFloat(text);
    if (!first || !second) return std::nullopt;
    return std::pair(*first, *second);
}

bool ReadSize(std::string_view text, Options& to) {
    const auto size = ReadPair(text, 'x');
    if (!size || size->first < 16 || size->second < 16 || size->first > 8192 || size->second > 8192) return false;
    to.width = int(size->first);
    to.height = int(size->second);
    return true;
}

bool ReadAngles(std::string_view text, Options& to) {
    while (!text.empty()) {
        const auto angle = ParseFloat(Take(text, ','));
        if (!angle) return false;
        to.angles.push_back(*angle);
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

/// "SECOND:X,Y"; "SECOND+LENGTH:X,Y" holds the touch, and a second ":X,Y" drags it there.
bool ReadTouch(std::string_view text, Options& to) {
    auto time = Take(text, ':');
    const auto second = ParseDouble(Take(time, '+')), length = ParseDouble(time.empty() ? "0.1" : time);
    const auto from = ReadPair(Take(text, ':'), ',');
    const auto end = text.empty() ? from : ReadPair(text, ',');
    if (!second || !length || !from || !end) return false;
    to.touches.push_back({*second, *length, {from->first, from->second}, {end->first, end->second}});
    return true;
}

bool ReadBack(std::string_view text, Options& to) {
    const auto second = ParseDouble(text);
    if (second) to.backs.push_back(*second);
    return second.has_value();
}

/// Players that the local server can prepare: one of these names, or a number of cleared stages. From "leaving" on, a popup stops them at
/// the start.
bool IsKnownPlayer(std::string_view text, Options&) {
    if (const auto stages = ParseInt(text)) return *stages > 0;
    constexpr std::string_view known[]{"new", "returning", "middle", "leaving", "sleeping", "banned", "suspended", "barred"};
    return std::ranges::find(known, text) != std::end(known);
}

template <class T>
bool Store(std::optional<T> value, auto& to) {
    if (value) to = static_cast<std::remove_reference_t<decltype(to)>>(*value);
    return value.has_value();
}

/// An option without a value.
struct Flag {
    const char* name;
    bool Options::*value;
};

constexpr Flag FLAGS[] = {{"--help", &Options::help},      {"-h", &Options::help},         {"--offscreen", &Options::offscreen},
                          {"--no-taps", &Options::noTaps}, {"--digest", &Options::digest}, {"--check", &Options::check},
                          {"--replay", &Options::replay}};

/// An option with a value. If that makes no sense, the user is shown the example.
struct Word {
    const char *name, *example;
    bool (*read)(std::string_view text, Options& to);
};

constexpr Word WORDS[] = {
    {"--stage", "3", [](std::string_view text, Options& to) { return Store(ParseInt(text), to.stage) && to.stage > 0; }},
    {"--habit", "careful, middling or reckless",
     [](std::string_view text, Options& to) {
         const auto habit = engine::EnumValue(EnumText(AutoPlayer::Habit{}), text);
         if (habit) to.habit = AutoPlayer::Habit(*habit);
         return habit.has_value();
     }},
    {"--crazy", "1", [](std::string_view text, Options& to) { return Store(ParseInt(text), to.crazy) && to.crazy > 0; }},
    {"--race", "league or duel", [](std::string_view text, Options& to) { return (to.race = text) == "league" || to.race == "duel"; }},
    {"--pictures", "a folder", [](std::string_view text, Options& to) { return !(to.stagePictures = text).empty(); }},
    {"--tour", "a folder", [](std::string_view text, Options& to) { return !(to.tour = text).empty(); }},
    {"--visit", "\"BtnRace race.png\"", [](std::string_view text, Options& to) { return !(to.visit = text).empty(); }},
    {"--show", "Car", [](std::string_view text, Options& to) { return !(to.show = text).empty(); }},
    {"--angle", "30 or 0,90,180", ReadAngles},
    {"--language", "ko", [](std::string_view text, Options& to) { return !(to.language = text).empty(); }},
    {"--quality", "0, 1, 2 or 3",
     [](std::string_view text, Options& to) { return Store(ParseInt(text), to.quality) && to.quality >= 0 && to.quality <= 3; }},
    {"--sound", "run.wav", [](std::string_view text, Options& to) { return !(to.sound = text).empty(); }},
    {"--size", "1280x720", ReadSize},
    {"--picture", "car.png or 2.5:jump.png", ReadPicture},
    {"--tap", "1.5:640,600", ReadTouch},
    {"--back", "3", ReadBack},
    {"--end", "10", [](std::string_view text, Options& to) { return Store(ParseDouble(text), to.end) && to.end > 0; }},
    {"--rate", "20", [](std::string_view text, Options& to) { return Store(ParseInt(text), to.rate) && to.rate > 0 && to.rate <= 240; }},
    {"--seed", "7", [](std::string_view text, Options& to) { return Store(ParseInt(text), to.seed); }},
    {"--ghosts", "ghosts/50001", [](std::string_view text, Options& to) { return !(to.ghosts = text).empty(); }},  // called by the build
    // --player is only checked here: ./play reads it, for the local server that it starts.
    {"--player", "returning", IsKnownPlayer},
    {"--save", "a folder", [](std::string_view text, Options& to) { return !(to.save = text).empty(); }},
    {"--content", "a folder", [](std::string_view text, Options& to) { return !(to.content = text).empty(); }},
};

}  // namespace

double Options::LastMoment() const {
    double last = end;
    for (const PictureAt& picture : pictures) last = std::max(last, picture.second);
    for (const TouchAt& touch : touches) last = std::max(last, touch.second + touch.seconds + 0.1);  // time to handle its release
    for (const double second : backs) last = std::max(last, second + 0.1);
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
    if (options.IsScripted()) {
        options.offscreen = true;  // only frames that are saved are drawn: a window would stay black
        if (options.language.empty()) options.language = "en";
    }
    return options;
}

const char* Options::HelpText() {
    return R"(./play                          the game in a window; mouse or finger, Escape is the phone's back key
./play --offscreen              without a display
./play --player middle          a try as somebody else: new, returning, or in the middle of everything. Your own progress stays.
                                A number: a newcomer who has just cleared so many stages.
                                Shut out at the start: leaving, sleeping, banned, suspended, barred
./play --save DIR               somebody else who plays on this machine: you are friends, and meet each other's runs
./play --stage 3                the game plays that stage by itself and tells how it went; without a display ./play does so with the first
./play --crazy 1                the same with a crazy chapter's next step,
./play --race league            and with a race: league or duel
       --replay                 which is then watched again
       --pictures DIR           a picture for each second of it
       --no-taps                what happens when nobody touches the screen
       --habit reckless         or middling: how well it plays
./play --visit "BtnStage BaseModel1 /Start drive skip end.png"
                                presses these places, or the ends of their names, one after the other, drives, saves pictures, and tells
                                which screen each step has led to; a place that is not there brings the names of all that are. Other words:
                                fall, news, back, wait. "/Start" as the first begins at the title and meets the lessons
./play --tour DIR               goes through every screen that touch can reach, as --player middle, saves a picture of each, and tells
                                which buttons lie below something else there, and which words are cut

./play --show NAME              any scene, panel or template by its name, turning; a family comes as a sheet
       --angle 30 or 0,90,180   seen from there
./play --show                   all the names there are
./play --check                  what is wrong in the templates: classes, fields, operations and parts that do not exist

For all:
       --size 1280x720          the picture's size
       --language ko            as if the player had chosen that one; a scripted run speaks English, "ask" asks as at the first start
       --quality 0              from 0, the plainest, to 3, the best, as if the player had chosen that; a scripted run has the best
       --picture car.png        saves a picture after a second and ends
       --picture 2.5:jump.png   the picture after 2.5 seconds; as many as you like
       --tap 1.5:640,600        touches that pixel, counted from the top left, after 1.5 seconds
       --tap 1.5+2:640,600      holds it for two seconds
       --tap 1+0.5:640,600:640,200   drags from there to there in half a second
       --sound run.wav          keeps what one would hear of a scripted run
       --back 3                 presses the phone's back key after 3 seconds
       --end 10                 ends after 10 seconds
       --seed 7                 other chances
       --rate 20                as on a slow machine: 20 frames a second instead of 60
       --digest                 tells at the end, in one line, how the world stands: equal runs tell the same

A run with pictures, taps or an end opens no window and steps by its own clock: the same words give the same pictures, to the last bit.

PIMLO_SERVICE=maintenance ./play   the server is closed; or it asks for a newer game (outdated), or has newer texts (news)
PIMLO_LOG=all ./play               tells what the game notes for whoever works on it, too
)";
}

}  // namespace pimlo
