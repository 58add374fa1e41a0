#pragma once
#include <filesystem>
#include "sound/Instrument.h"
#include "sound/Song.h"

namespace band {

/// One effect or ambient bed: notes placed by hand, in seconds.
struct Effect {
    struct Event {
        double time = 0;
        std::string instrument;
        std::vector<std::string> pitch;  // "$+7" is 7 semitones above the step
        double length = .1, strength = 1, pan = 0;
        int count = 1;       // more than one: strewn over the loop, between the two pitches
        bool oneOf = false;  // or each on one of the pitches
        std::string where;   // file and line, for complaints
    };
    std::string name;
    bool ambient = false;
    double loud = -14;               // LUFS of the loudest 0.4 s; ambient beds: of the whole
    double loop = 0;                 // seconds; 0 plays once
    double takes = 1;                // variants to pick from at random
    double loose = 0;                // cents between the takes
    std::vector<std::string> steps;  // one file a step, for pitches that climb
    std::vector<Event> events;
    std::string text;  // the recipe itself: a change asks for a new rendering
};

struct Recipes {
    std::map<std::string, Instrument> instruments;
    std::vector<Effect> effects;
    std::vector<Song> songs;

    /// Every .txt below the folder. Throws one error that lists every mistake by file and line.
    explicit Recipes(const std::filesystem::path& folder);
};

}  // namespace band
