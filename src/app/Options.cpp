/*
 * Turns the words of the command line into Options. Options::Read goes through them once and looks
 * each up in FLAGS, then in WORDS, where an entry's read function checks the word that follows and
 * stores it. Take and ReadPair cut up the values that have several parts. The first word that does
 * not fit ends the reading with an error text and no options. LastMoment afterwards tells how long
 * a script has to run to include all its pictures, touches and keys.
 */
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
    // Without the mark, find() returns npos and min() turns that into the whole text. "3,4" cut at
    // "," returns "3" and leaves "4"; "3" returns "3" and leaves nothing.
    const auto cut = std::min(text.find(mark), text.size());
    const auto part = text.substr(0, cut);
    // The 1 skips the mark itself. min() is needed when there was no mark, as cut + 1 would then
    // lie beyond the end.
    text.remove_prefix(std::min(cut + 1, text.size()));
    return part;
}

/// "1280x720" or "3,4": two numbers.
std::optional<std::pair<float, float>> ReadPair(std::string_view text, char separator) {
    // The order matters: Take shortens the text first, so the second number is read from what is
    // left. "1280x720" gives 1280, then 720.
    const auto first = ParseFloat(Take(text, separator)), second = ParseFloat(text);
    if (!first || !second) return std::nullopt;
    return std::pair(*first, *second);
}

bool ReadSize(std::string_view text, Options& to) {
    const auto size = ReadPair(text, 'x');
    // Both sides may be from 16 to 8192, limits included. The casts below cut off fractions.
    if (!size || size->first < 16 || size->second < 16 || size->first > 8192 || size->second > 8192) return false;
    to.width = int(size->first);
    to.height = int(size->second);
    return true;
}

bool ReadAngles(std::string_view text, Options& to) {
    // Appends one angle per turn, so "0,90,180" adds three, and a second --angle adds to those of
    // the first. A comma at the end is harmless, because Take then leaves an empty text and the
    // loop stops.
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
    // A colon counts as a separator only if a number stands before it. "2.5:jump.png" is jump.png
    // at 2.5 seconds; "a:b.png" is a file of that whole name, saved after the usual one second.
    const auto second = colon == std::string_view::npos ? std::nullopt : ParseDouble(text.substr(0, colon));
    to.pictures.push_back({second.value_or(1), std::string(second ? text.substr(colon + 1) : text)});
    return !to.pictures.back().file.empty();
}

/// "SECOND:X,Y"; "SECOND+LENGTH:X,Y" holds the touch, and a second ":X,Y" drags it there.
bool ReadTouch(std::string_view text, Options& to) {
    auto time = Take(text, ':');
    // Take leaves in time what follows the "+". "1+0.5" gives second 1 and length 0.5; "1.5"
    // leaves nothing, so the touch lasts 0.1 seconds.
    const auto second = ParseDouble(Take(time, '+')), length = ParseDouble(time.empty() ? "0.1" : time);
    const auto from = ReadPair(Take(text, ':'), ',');
    // With no second point the touch ends where it began. "640,600:640,200" starts at 640,600 and
    // ends at 640,200.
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
    // A number is decided here and never compared with the names, so "0" is refused.
    if (const auto stages = ParseInt(text)) return *stages > 0;
    constexpr std::string_view known[]{"new", "returning", "middle", "leaving", "sleeping", "banned", "suspended", "barred"};
    return std::ranges::find(known, text) != std::end(known);
}

template <class T>
bool Store(std::optional<T> value, auto& to) {
    // Leaves the target alone if nothing could be read. Otherwise it stores first, and the callers
    // test the range afterwards: "--stage 0" puts 0 into stage and then fails. That does no harm,
    // because Read returns no options after a failure.
    if (value) to = static_cast<std::remove_reference_t<decltype(to)>>(*value);
    return value.has_value();
}

/// An option without a value.
struct Flag {
    const char* name;
    // A pointer to a member, so that the table can name the field to set before any Options
    // exists. Two names may share a field, as --help and -h do.
    bool Options::*value;
};

constexpr Flag FLAGS[] = {{"--help", &Options::help},      {"-h", &Options::help},         {"--offscreen", &Options::offscreen},
                          {"--no-taps", &Options::noTaps}, {"--digest", &Options::digest}, {"--check", &Options::check},
                          {"--replay", &Options::replay}};

/// An option with a value. If that makes no sense, the user is shown the example.
struct Word {
    const char *name, *example;
    // Returns false if the text makes no sense. As this is a plain function pointer, the lambdas
    // in the table cannot capture anything and have to work through the two parameters.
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

// The end that was asked for is only a lower limit. With --end 10 and a picture at 12 seconds the
// result is 12. A tap at 1.5 seconds lasts until 1.6 and gives 1.7, which is frame 34 at 20 frames
// a second.
double Options::LastMoment() const {
    double last = end;
    for (const PictureAt& picture : pictures) last = std::max(last, picture.second);
    for (const TouchAt& touch : touches) last = std::max(last, touch.second + touch.seconds + 0.1);  // time to handle its release
    for (const double second : backs) last = std::max(last, second + 0.1);
    return last;
}

// Sets the error only when it returns nothing. If an option is repeated, the later value replaces
// the earlier one, except for --picture, --tap, --back and --angle, which collect their values.
std::optional<Options> Options::Read(const std::vector<std::string>& words, std::string& error) {
    Options options;
    for (std::size_t i = 0; i < words.size(); i++) {
        // Compares whole words, so a shortened option is unknown. A flag takes no value, and the
        // next word is read as a new option.
        const auto flag = std::find_if(std::begin(FLAGS), std::end(FLAGS), [&](const Flag& one) { return words[i] == one.name; });
        if (flag != std::end(FLAGS)) {
            options.*flag->value = true;
            continue;
        }
        // Has to come before the search in WORDS, where --show would take the next word as its
        // name. "--show --offscreen" lists the templates, while "--show Car" goes on to the table.
        if (words[i] == "--show" && (i + 1 == words.size() || words[i + 1].starts_with("--"))) {
            options.list = true;
            continue;
        }
        const auto word = std::find_if(std::begin(WORDS), std::end(WORDS), [&](const Word& one) { return words[i] == one.name; });
        if (word == std::end(WORDS)) {
            error = engine::Format("Unknown option \"{0}\". ./play --help lists all options.", words[i]);
            return std::nullopt;
        }
        // Moves on to the value, so the loop's own step then lands on the next option. The test
        // for the end must stand first, because words[i] does not exist if the option was the last
        // word.
        if (++i == words.size() || !word->read(words[i], options)) {
            error = engine::Format("{0} needs a valid value, such as {1}.", word->name, word->example);
            return std::nullopt;
        }
    }
    // Done after the loop, so that the order of the options makes no difference: a --language
    // anywhere on the line is kept.
    if (options.IsScripted()) {
        options.offscreen = true;  // only frames that are saved are drawn: a window would stay black
        if (options.language.empty()) options.language = "en";
    }
    return options;
}

// The raw string is returned exactly as it stands, with its line breaks and spaces. Nothing
// connects it with FLAGS and WORDS, so a change to an option there needs a change to the text here
// as well.
const char* Options::HelpText() {
    return R"(./play starts the game in a window. Click or tap to play. Escape, the back key, closes a panel, pauses a run, or offers to quit.

Without a display it plays stage 1 by itself and saves pictures in the folder "pictures".

./play OPTIONS...

Play as somebody else. Your own progress stays untouched:
  --player middle           a player who has come far. Also: new, returning (three stages cleared), or a number of cleared stages.
                            Accounts that are stopped at the start: leaving, sleeping, banned, suspended, barred
  --save DIR                a second player on this machine, saved in DIR. The two are friends and race each other's recorded runs

Let the game play by itself, and print how it went:
  --stage 3                 a stage
  --crazy 1                 the next side of a crazy cube
  --race league             a race: league or duel
    --replay                then plays the replay of the race
    --pictures DIR          saves a picture of each second in DIR
    --no-taps               never touches the screen
    --habit reckless        how well it plays: careful (the default), middling or reckless

Visit screens:
  --visit "BtnStage BaseModel1 /Start drive skip end.png"
                            takes these steps, beginning in the lobby, and prints the screen after each of them. A step is one of
                              a button's name, or the end of it; a wrong name prints all names on the screen
                              a file that ends in .png: saves a picture
                              drive: plays the run to its end          fall: loses the run without a tap
                              skip: passes what the result shows       news: closes the lobby's messages
                              back: presses the back key               wait: waits for two seconds
                            With /Start as the first step, the visit begins at the title and includes the lessons
  --tour DIR                saves a picture of every screen that can be reached by touch, as --player middle, and reports buttons that
                            are covered and words that are cut off

Look at content:
  --show                    lists the names of all scenes, panels and other templates
  --show Car                shows one of them; if several names begin like this, all of them (Left and Right show each by itself)
    --angle 30              turned by 30 degrees; 0,90,180 gives three views in one picture
  --check                   lists mistakes in the templates: classes, fields, operations and parts that do not exist

For all runs:
  --size 1280x720           size of the window or the pictures
  --language ko             language: en or ko; "ask" asks for it, as at the first start
  --quality 0               picture quality, from 0 (lowest) to 3 (highest)
  --offscreen               opens no window

For scripted runs:
  --picture car.png         saves a picture after one second
  --picture 2.5:jump.png    saves a picture after 2.5 seconds; can be given several times
  --tap 1.5:640,600         taps after 1.5 seconds, at this pixel from the top left
  --tap 1.5+2:640,600       holds it for two seconds
  --tap 1+0.5:640,600:640,200
                            drags from the first pixel to the second in half a second
  --back 3                  presses the back key after 3 seconds
  --end 10                  ends after 10 seconds; without it, a run ends after its last picture, tap or key
  --sound run.wav           records the sound
  --seed 7                  changes all random events
  --rate 20                 runs like a slow machine, at 20 frames a second instead of 60
  --digest                  prints a checksum of the game's state at the end, to compare runs

A run is scripted if it has a picture, tap, key or end, or if the game plays or visits by itself. It opens no window, speaks English and has
the highest quality unless told otherwise, and the same options always give exactly the same pictures.

Environment variables:
  PIMLO_SERVICE=maintenance the server is closed. Also: outdated (it asks for a newer game), news (it has newer texts)
  PIMLO_LOG=all             also prints messages for developers
  JOBS=2                    builds with two cores
)";
}

}  // namespace pimlo
