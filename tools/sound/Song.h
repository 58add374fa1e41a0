#pragma once
#include <map>
#include "sound/Harmony.h"

namespace band {

/// The tokens between two "|"; each takes the same share of the bar.
using Bar = std::vector<std::string>;

/// A line of a section: an instrument and its bars.
struct Part {
    enum Kind { Notes, Voices, Strum, Bass, Beat };
    Kind kind = Notes;
    std::string instrument, alias;
    double strength = .8;
    double transpose = 0;
    int low = 55, high = 72;  // range for the voices of chords
    std::vector<Bar> bars;
    std::string where;  // file and line, for error messages

    bool SameLine(const Part& other) const { return kind == other.kind && instrument == other.instrument && alias == other.alias; }
};

struct Section {
    std::vector<Bar> chords;
    std::vector<Part> parts;

    const Bar& BarOf(const Part& part, size_t bar) const { return part.bars[bar % part.bars.size()]; }
};

/// One sound file made from a song, and the order of its sections.
struct Play {
    std::string file;
    bool loop = false;
    std::vector<std::string> order;
};

struct Song {
    struct Track {
        double level = 0, pan = 0;
    };
    int key = 0;  // of the major scale that leading notes use; 0 = C, 11 = B
    double tempo = 120, swing = 50, loud = -20;
    double beats = 4;
    std::map<std::string, Track> mix;
    std::map<std::string, Section> sections;
    std::vector<Play> plays;
    std::string text;  // its recipe, to notice changes

    double BarSeconds() const { return 60 * beats / tempo; }
};

}  // namespace band
