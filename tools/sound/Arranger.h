#pragma once
#include <functional>
#include "sound/Layer.h"
#include "sound/Song.h"

namespace band {

struct SongNote {
    Note note;  // without a pitch: the instrument's reference pitch
    std::string instrument;
};

/// Turns a song's recipe into single notes: works out chords, voice leading, patterns and swing.
class Arranger {
public:
    Arranger(const Song& song, const Play& play);

    std::vector<SongNote> notes;
    double seconds = 0;  // length of the song

    /// Returns the chord at a time in the section, in bars from its start.
    const Chord& ChordAt(const Section& section, double bar) const;

private:
    /// One token of a part; each "-" behind it makes it longer.
    struct Step {
        std::string token;
        double bar, length;  // in bars, from the start of the section
    };
    std::vector<Step> Steps(const Part& part, const Section& section) const;
    void Arrange(const Part& part, const Section& section, int firstBar);
    double Strength(const Part& part, Step& step);
    void Add(const Part& part, std::vector<double> pitch, double later = 0, double weaker = 1, double shorter = .95);
    void AddNotes(const Part& part, const std::string& token);
    void AddVoices(const Part& part, const std::string& token, const Chord& chord);
    void AddStrum(const Part& part, const std::string& token, const Chord& chord);
    void AddBass(const Part& part, const Section& section, const Step& step);
    void AddBeat(const Part& part, const std::string& token);

    double Seconds(double bars) const;
    std::vector<int> Voicing(const Chord& chord, const Part& part);
    int BassNote(char token, const Chord& now, const Chord& next, const Part& part) const;
    int LeadingNote(int direction, const Chord& now, int goal) const;

    const Song& song;
    const Section* following = nullptr;          // section after the one being arranged
    double start = 0, length = 0, strength = 0;  // of the step being arranged
    std::map<std::string, std::vector<int>> lastVoicing;
    mutable std::map<std::string, Chord> chords;
    Random random{7};
};

}  // namespace band
