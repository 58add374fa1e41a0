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
        std::vector<std::string> pitch;  // "$+7" = 7 semitones above the current step
        double length = .1, strength = 1, pan = 0;
        int count = 1;       // more than one: at random times in the loop, between the two pitches
        bool oneOf = false;  // with count: each note takes one of the pitches
        std::string where;   // file and line, for error messages
    };
    std::string name;
    bool ambient = false;
    double loud = -14;               // LUFS of the loudest 0.4 s; for ambient beds, of the whole
    double loop = 0;                 // length in seconds; 0 = plays once
    double takes = 1;                // number of variants, of which the game picks one at random
    double loose = 0;                // difference in pitch between the takes, in cents
    std::vector<std::string> steps;  // pitches to render, with a file for each (coin_01 ...)
    std::vector<Event> events;
    std::string text;  // its recipe, to notice changes
};

struct Recipes {
    std::map<std::string, Instrument> instruments;
    std::vector<Effect> effects;
    std::vector<Song> songs;

    /// Reads every .txt in the folder and below. Throws one error that lists all mistakes with file and line.
    explicit Recipes(const std::filesystem::path& folder);
};

}  // namespace band
