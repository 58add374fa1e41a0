/*
 * Examines a song from its recipe and arrangement, without rendering sound. ReviewTunes goes
 * through the sections of a play and feeds each melody to a Tune, which keeps running counts.
 * FindClashes compares the arranged notes in pairs. Both return lines of text and leave the song
 * unchanged.
 */
#include "sound/Review.h"
#include <fmt/format.h>
#include <set>

namespace band {
namespace {

struct Tune {
    // The extremes start at the wrong ends, so that the first note replaces both.
    int notes = 0, lowest = 127, highest = 0, leaps = 0, widest = 0, strong = 0, fitting = 0;
    std::optional<int> last;

    void Hear(int pitch) {
        ++notes;
        lowest = std::min(lowest, pitch);
        highest = std::max(highest, pitch);
        int leap = last ? std::abs(pitch - *last) : 0;
        widest = std::max(widest, leap);
        // Counts steps of 5 semitones or more: c to f is a leap, c to e is not.
        leaps += leap > 4;
        last = pitch;
    }
};

std::string Review(const Part& part, const Section& section, const Arranger& arranged) {
    Tune tune;
    for (size_t bar = 0; bar < section.chords.size(); ++bar) {
        const Bar& tokens = section.BarOf(part, bar);
        for (size_t i = 0; i < tokens.size(); ++i) {
            auto pitch = ParsePitch(tokens[i].substr(0, tokens[i].find_first_of("+>!?")));
            // Rests and other tokens are skipped without resetting `last`, so a leap across a rest
            // still counts.
            if (!pitch) continue;
            tune.Hear(int(*pitch));
            // Of 8 tokens, 0 and 4 pass. With an odd number there is no middle, so just the first
            // does.
            if (2 * i % tokens.size() != 0) continue;  // only strong beats: the first and the middle one
            ++tune.strong;
            tune.fitting += arranged.ChordAt(section, bar + double(i) / tokens.size()).Has(int(*pitch));
        }
    }
    return fmt::format("{:10} notes {:3}  range {:2}  leaps {:2} (widest {:2})  on strong beats {:2} of {:2} in the chord", part.instrument,
                       tune.notes, tune.highest - tune.lowest, tune.leaps, tune.widest, tune.fitting, tune.strong);
}

}  // namespace

std::vector<std::string> ReviewTunes(const Song& song, const Play& play) {
    Arranger arranged(song, play);
    std::vector<std::string> lines;
    // The set takes each section once, however often it is played, in alphabetical order.
    for (const std::string& name : std::set(play.order.begin(), play.order.end())) {
        const Section& section = song.sections.at(name);
        for (const Part& part : section.parts)
            if (part.kind == Part::Notes) lines.push_back(fmt::format("{:16} {}", play.file + " " + name, Review(part, section, arranged)));
    }
    return lines;
}

std::vector<std::string> FindClashes(const Song& song, const Play& play) {
    std::set<std::string> found;
    Arranger arranged(song, play);
    for (const auto& [low, lowName] : arranged.notes)
        for (const auto& [high, highName] : arranged.notes) {
            if (low.pitch.empty() || high.pitch.empty()) continue;
            int apart = int(std::lround(high.pitch.front() - low.pitch.front()));
            double from = std::max(low.start, high.start);
            double together = std::min(low.start + low.length, high.start + high.length) - from;
            // Rejecting 0 and below drops a note paired with itself and leaves one order of each
            // pair. 1, 13 and 25 semitones pass; 11 does not.
            if (apart <= 0 || apart % 12 != 1 || together < .25) continue;
            // The small addition keeps a note just before a bar line in the bar it belongs to:
            // 1.99 becomes 2.01, reported as bar 3, beat 1.
            double bars = from / song.BarSeconds() + .02;
            found.insert(fmt::format("{} bar {} beat {}: {} {} under {} {}", play.file, int(bars) + 1,
                                     int((bars - int(bars)) * song.beats) + 1, lowName, low.pitch.front(), highName, high.pitch.front()));
        }
    return {found.begin(), found.end()};
}

}  // namespace band
