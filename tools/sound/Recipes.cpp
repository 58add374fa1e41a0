/*
 * Reads recipe files into instruments, effects and songs, then checks them as a whole. A Reader
 * handles one file, and the first word of a block decides which of its methods gets the lines that
 * follow. Each line is parsed into a RecipeLine, whose settings overwrite defaults that were set
 * just before. Mistakes are collected across all files and thrown together, and instruments are
 * calibrated only when there are none. References between blocks are checked after reading, so the
 * order of files doesn't matter for them.
 */
#include "sound/Recipes.h"
#include <fstream>
#include <set>
#include "sound/Arranger.h"
#include "sound/RecipeLine.h"

namespace band {
namespace {

/// Returns the levels of a wave's harmonics, by name ("saw") or as a list ("1/.3/.1").
std::vector<double> Harmonics(const std::string& wave) {
    std::vector<double> result;
    if (wave == "sine") return {1};
    if (wave != "saw" && wave != "square" && wave != "triangle") {
        for (const std::string& level : Split(wave, '/')) result.push_back(ToNumber(level));
        return result;
    }
    // The first entry is the fundamental. A square begins .9, 0, .3, 0, .18; a triangle begins .9,
    // 0, -.1, 0, .036, with the sign changing at every other odd harmonic.
    for (int h = 1; h <= 200; ++h) {
        if (wave == "saw")
            result.push_back(.6 / h);
        else if (h % 2 == 0)
            result.push_back(0);
        else
            result.push_back(wave == "square" ? .9 / h : (h % 4 == 1 ? .9 : -.9) / (h * h));
    }
    return result;
}

/// Reads the kind of a layer and its other plain words, and sets the defaults of this kind.
Layer BeginLayer(const RecipeLine& line) {
    // These defaults must be in place before ReadLayer applies the settings, so that the line can
    // override them.
    Layer layer;
    const std::string& kind = line.Word(0);
    if (kind == "tone") {
        layer.wave = std::make_shared<WaveTable>(Harmonics(line.Word(1)));
    } else if (kind == "noise") {
        layer.kind = Layer::Noise;
    } else if (kind == "string") {
        layer.kind = Layer::String;
        layer.fade = 1.5;
    } else if (kind == "modes") {
        layer.kind = Layer::Modes;
        layer.attack = .0012;
        layer.release = 0;
        for (size_t i = 1; i < line.words.size(); ++i) {
            Layer::Mode& mode = layer.modes.emplace_back();
            // Each further word is one mode: "2.7:.5:.3" sets ratio, level and fade. Numbers left
            // out at the end keep the defaults of Mode.
            ToEach({&mode.ratio, &mode.level, &mode.fade})(line.words[i]);
        }
    } else {
        throw std::runtime_error("unknown layer: " + kind);
    }
    return layer;
}

Layer ReadLayer(const RecipeLine& line) {
    Layer layer = BeginLayer(line);
    // The three filter keys share one type and one cutoff, so a layer has one filter. "low=800"
    // stores a fixed 800, while "low=4x" stores 4 and sets cutoffFollows. ToNumber drops the "x",
    // so it has to be looked for here.
    auto filter = [&](Filter::Type type) {
        return [&layer, type](const std::string& text) {
            layer.filter = type;
            layer.cutoff = ToNumber(text);
            layer.cutoffFollows = text.ends_with('x');
        };
    };
    auto vowels = [&](const std::string& text) {
        if (text.find_first_not_of("aeiou") != std::string::npos) throw std::runtime_error("not vowels: " + text);
        layer.vowels = text;
    };
    auto body = [&](const std::string& text) {
        // Each item between commas adds a resonance: "200:3:5,900:2" adds two, and the second
        // keeps its default q.
        for (const std::string& one : Split(text, ',')) {
            Layer::Resonance& resonance = layer.body.emplace_back();
            ToEach({&resonance.hertz, &resonance.gain, &resonance.q})(one);
        }
    };
    // The setters hold references to the local layer, so they are used up here, before it is
    // returned.
    line.Apply({
        {"gain", To(layer.gain)},
        {"attack", To(layer.attack)},
        {"fade", To(layer.fade)},
        {"sustain", To(layer.sustain)},
        {"release", To(layer.release)},
        {"delay", To(layer.delay)},
        {"repeat", ToEach({&layer.repeats, &layer.repeatGap})},
        {"track", To(layer.track)},
        {"soft", To(layer.soft)},
        {"bright", To(layer.bright)},
        {"pick", To(layer.pick)},
        {"body", body},
        {"vowels", vowels},
        {"vibrato", ToEach({&layer.vibratoRate, &layer.vibratoCents, &layer.vibratoDelay})},
        {"drop", ToEach({&layer.dropSemitones, &layer.dropTime})},
        {"fm", ToEach({&layer.fmRatio, &layer.fmIndex, &layer.fmFade})},
        {"detune", To(layer.detune)},
        {"low", filter(Filter::Low)},
        {"band", filter(Filter::Band)},
        {"high", filter(Filter::High)},
        {"q", To(layer.q)},
    });
    return layer;
}

Effect::Event ReadEvent(const RecipeLine& line) {
    Effect::Event event;
    // Number of extra words at the start. A plain event is time, instrument, pitch, length,
    // strength. "strew" puts its own name and a count in place of the time, which moves the rest
    // one word to the right.
    size_t at = 0;
    if (line.Word(0) == "strew") {
        event.count = int(ToNumber(line.Word(1)));
        at = 1;
    } else {
        event.time = ToNumber(line.Word(0));
    }
    event.instrument = line.Word(at + 1);
    // A comma makes the pitches a list to choose from; otherwise ">" separates them, as in
    // "c4>c5". A single pitch has neither and gives a list of one.
    event.oneOf = line.Word(at + 2).find(',') != std::string::npos;
    event.pitch = Split(line.Word(at + 2), event.oneOf ? ',' : '>');
    event.length = ToNumber(line.Word(at + 3));
    event.strength = ToNumber(line.Word(at + 4));
    line.Apply({{"pan", To(event.pan)}});
    return event;
}

/// Appends the bars in a text; "%" repeats the bar before.
void ReadBars(const std::string& text, std::vector<Bar>& bars) {
    // New bars go behind those already there. A "%" at the start of a continuation line therefore
    // repeats the last bar of the line above.
    for (const std::string& between : Split(text, '|')) {
        Bar bar = SplitAtBlanks(between);
        if (bar.empty()) continue;
        bars.push_back(bar[0] == "%" && !bars.empty() ? bars.back() : bar);
    }
    if (bars.empty()) throw std::runtime_error("no bars");
}

Part ReadPart(const RecipeLine& line) {
    static const std::map<std::string, Part::Kind> kinds = {
        {"notes", Part::Notes}, {"voices", Part::Voices}, {"strum", Part::Strum}, {"bass", Part::Bass}, {"beat", Part::Beat}};
    auto kind = kinds.find(line.Word(0));
    if (kind == kinds.end()) throw std::runtime_error("unknown line: " + line.Word(0));
    Part part;
    part.kind = kind->second;
    part.instrument = line.Word(1);
    // Set before the settings are applied, so that "in" can still change it.
    if (part.kind == Part::Bass) part.low = 38;
    auto range = [&](const std::string& text) {
        // "c3-c5" gives both ends. A single pitch is front and back at once, so it sets low and
        // high to the same value.
        auto ends = Split(text, '-');
        auto low = ParsePitch(ends.front()), high = ParsePitch(ends.back());
        if (!low || !high) throw std::runtime_error("not a range: " + text);
        part.low = int(*low);
        part.high = int(*high);
    };
    line.Apply(
        {{"v", To(part.strength)}, {"up", To(part.transpose)}, {"as", [&](const std::string& text) { part.alias = text; }}, {"in", range}});
    ReadBars(line.bars, part.bars);
    return part;
}

/// Reads one file. The meaning of a line depends on the block around it.
class Reader {
public:
    explicit Reader(Recipes& recipes) : recipes(recipes) {}

    // Handles one line; `where` is kept for the events and parts made from it. A line that begins
    // a block switches the state first, so its own text already goes to the new block.
    void Read(const std::string& text, const std::string& where) {
        RecipeLine line(text);
        if (line.IsEmpty()) return;
        this->where = where;
        std::string first = line.words.empty() ? "" : line.words[0];
        bool begins = first == "instrument" || first == "effect" || first == "ambient" || first == "song";
        if (first == "instrument")
            BeginInstrument(line);
        else if (first == "effect" || first == "ambient")
            BeginEffect(line);
        else if (first == "song")
            BeginSong(line);
        // Stays null until the first block begins, so lines before it are refused instead of being
        // written nowhere.
        if (!blockText) throw std::runtime_error("begin with instrument, effect, ambient or song");
        *blockText += text + "\n";
        // The first line of a block has been read above and must not be read again as its content.
        if (!begins) (this->*readLine)(line);
    }

private:
    // Effects and songs live in vectors, which may move their elements when they grow. The pointer
    // stays valid because each new element is followed at once by a call of Begin.
    void Begin(std::string& text, void (Reader::*reader)(const RecipeLine&)) {
        blockText = &text;
        readLine = reader;
    }

    void BeginInstrument(const RecipeLine& line) {
        // Assigning an empty instrument discards an earlier one of the same name, so the layers of
        // the two don't mix. Map elements stay in place, so the pointer survives later additions.
        instrument = &(recipes.instruments[line.Word(1)] = {});
        // Comes before the settings are applied. If one of them throws, the lines below still go
        // to this instrument and not to the block before.
        Begin(instrument->text, &Reader::ReadInstrument);
        auto reference = [&](const std::string& text) {
            auto pitch = ParsePitch(text);
            if (!pitch) throw std::runtime_error("not a pitch: " + text);
            instrument->reference = *pitch;
        };
        line.Apply({{"level", To(instrument->level)},
                    {"at", reference},
                    {"pan", To(instrument->pan)},
                    {"room", To(instrument->room)},
                    {"chorus", To(instrument->chorus)},
                    {"wander", To(instrument->wander)}});
    }
    void ReadInstrument(const RecipeLine& line) { instrument->layers.push_back(ReadLayer(line)); }

    void BeginEffect(const RecipeLine& line) {
        Effect& effect = recipes.effects.emplace_back();
        Begin(effect.text, &Reader::ReadEffect);
        effect.name = line.Word(1);
        effect.ambient = line.Word(0) == "ambient";
        // An ambient bed has a quieter default, set before Apply so that "loud" on the line wins.
        if (effect.ambient) effect.loud = -32;
        line.Apply({{"loud", To(effect.loud)},
                    {"loop", To(effect.loop)},
                    {"takes", To(effect.takes)},
                    {"loose", To(effect.loose)},
                    {"steps", [&](const std::string& text) { effect.steps = Split(text, ','); }}});
    }
    void ReadEffect(const RecipeLine& line) {
        Effect::Event event = ReadEvent(line);
        // Checker runs when the line is long gone and needs this for its messages.
        event.where = where;
        recipes.effects.back().events.push_back(event);
    }

    void BeginSong(const RecipeLine& line) {
        Song& song = recipes.songs.emplace_back();
        Begin(song.text, &Reader::ReadSong);
        // Without this, a part written before the first section of a new song would land in the
        // last section of the song before.
        section = nullptr;
        auto key = [&](const std::string& text) {
            auto chord = ParseChord(text);
            if (!chord) throw std::runtime_error("not a key: " + text);
            // Just the root of the chord is kept, so "c" and a minor chord on c give the same key.
            song.key = chord->root;
        };
        line.Apply(
            {{"tempo", To(song.tempo)}, {"swing", To(song.swing)}, {"loud", To(song.loud)}, {"beats", To(song.beats)}, {"key", key}});
    }
    void ReadSong(const RecipeLine& line) {
        Song& song = recipes.songs.back();
        std::string first = line.words.empty() ? "" : line.words[0];
        if (first == "mix") {
            Song::Track& track = song.mix[line.Word(1)];
            line.Apply({{"level", To(track.level)}, {"pan", To(track.pan)}});
        } else if (first == "section") {
            BeginSection(song, line);
        } else if (first == "play") {
            // "play theme loop a b a" makes a looping file "theme" from sections a, b and a.
            // Another third word means that it plays once. Word(2) is evaluated first and throws
            // on a shorter line, which guarantees that begin() + 3 is within the words.
            song.plays.push_back({line.Word(1), line.Word(2) == "loop", {line.words.begin() + 3, line.words.end()}});
        } else {
            if (!section) throw std::runtime_error("begin a section first");
            ReadSection(line, first);
        }
    }

    void BeginSection(Song& song, const RecipeLine& line) {
        // "section b like a" begins as a full copy of a. Later changes to either leave the other
        // alone. Without "like" the section begins empty, even if its name was used before.
        Section model;
        if (line.words.size() == 4 && line.words[2] == "like") {
            auto found = song.sections.find(line.words[3]);
            if (found == song.sections.end()) throw std::runtime_error("no section " + line.words[3]);
            model = found->second;
        }
        section = &(song.sections[line.Word(1)] = model);
        // Bars without a name must not continue a line of the section before.
        bars = nullptr;
    }

    void ReadSection(const RecipeLine& line, const std::string& first) {
        if (first.empty()) {  // only bars: continues the line above
            if (!bars) throw std::runtime_error("bars without an instrument above them");
            ReadBars(line.bars, *bars);
        } else if (first == "chords") {
            // Replaces the chords that may have been copied by "like". More chords can follow on
            // continuation lines.
            section->chords.clear();
            ReadBars(line.bars, *(bars = &section->chords));
        } else if (first == "rest") {
            Rest(line);
        } else {
            Part part = ReadPart(line);
            part.where = where;
            // A new part replaces those it matches, so a section made "like" another can change
            // one line and keep the rest.
            std::erase_if(section->parts, [&](const Part& old) { return old.SameLine(part); });
            section->parts.push_back(part);
            // Taken after push_back, which may move the parts and leave an older pointer dangling.
            bars = &section->parts.back().bars;
        }
    }

    /// Removes instruments from a section that was made "like" another.
    void Rest(const RecipeLine& line) {
        // Erasing shifts the parts behind, so the old pointer could end up at another part's bars.
        bars = nullptr;
        // Every name must remove at least one part. A misspelt name, or one given twice, is
        // reported.
        for (size_t i = 1; i < line.words.size(); ++i)
            if (!std::erase_if(section->parts, [&](const Part& old) { return old.instrument == line.words[i]; }))
                throw std::runtime_error("nothing to rest: " + line.words[i]);
    }

    Recipes& recipes;
    std::string where;
    std::string* blockText = nullptr;
    void (Reader::*readLine)(const RecipeLine&) = nullptr;
    Instrument* instrument = nullptr;
    Section* section = nullptr;
    // Where a line with only bars is appended: the chords or the newest part of the current
    // section. Null when there is nothing to continue.
    std::vector<Bar>* bars = nullptr;
};

/// Finds mistakes that only show once everything has been read: unknown instruments, pitches and chords.
class Checker {
public:
    Checker(const Recipes& recipes, std::vector<std::string>& mistakes) : recipes(recipes), mistakes(mistakes) {}

    void Check(const Effect& effect) {
        CheckName(effect.name);
        for (const std::string& step : effect.steps)
            if (!ParsePitch(step)) mistakes.push_back(effect.name + ": not a pitch: " + step);
        for (const Effect::Event& event : effect.events) {
            CheckInstrument(event.instrument, event.where);
            // "-" and pitches relative to the step are let through here; EventPitch resolves them
            // when rendering.
            for (const std::string& pitch : event.pitch)
                if (pitch != "-" && pitch[0] != '$' && !ParsePitch(pitch)) mistakes.push_back(event.where + ": not a pitch: " + pitch);
        }
    }

    void Check(const Song& song) {
        for (const auto& [name, section] : song.sections)
            for (const Part& part : section.parts) CheckInstrument(part.instrument, part.where);
        for (const Play& play : song.plays) {
            CheckName(play.file);
            try {
                // The arrangement itself is discarded. It is built for the exceptions it throws,
                // of which one per play can be reported.
                Arranger arranged(song, play);
            } catch (const std::exception& error) { mistakes.push_back(error.what()); }
        }
    }

private:
    void CheckName(const std::string& name) {
        // Effects and plays share this set, so an effect and a song file can't have the same name
        // either.
        if (!names.insert(name).second) mistakes.push_back("two sounds are called " + name);
    }
    void CheckInstrument(const std::string& name, const std::string& where) {
        if (!recipes.instruments.count(name)) mistakes.push_back(where + ": no instrument " + name);
    }
    const Recipes& recipes;
    std::vector<std::string>& mistakes;
    std::set<std::string> names;
};

void ReadFile(const std::filesystem::path& file, Recipes& recipes, std::vector<std::string>& mistakes) {
    // A new Reader for each file, so a block never runs on into the next file.
    Reader reader(recipes);
    std::ifstream stream(file);
    int number = 0;
    for (std::string text; std::getline(stream, text);) {
        std::string where = file.filename().string() + ":" + std::to_string(++number);
        // Caught for each line, so that reading goes on and later mistakes are found too.
        try {
            reader.Read(text, where);
        } catch (const std::exception& error) { mistakes.push_back(where + ": " + error.what()); }
    }
}

}  // namespace

Recipes::Recipes(const std::filesystem::path& folder) {
    // A directory is listed in no particular order. The set sorts the paths, so effects and songs
    // are always stored in the same order.
    std::set<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".txt") files.insert(entry.path());
    std::vector<std::string> mistakes;
    for (const auto& file : files) ReadFile(file, *this, mistakes);

    Checker checker(*this, mistakes);
    for (const Effect& effect : effects) checker.Check(effect);
    for (const Song& song : songs) checker.Check(song);
    std::string all;
    for (const std::string& mistake : mistakes) all += (all.empty() ? "" : "\n") + mistake;
    if (!all.empty()) throw std::runtime_error(all);
    for (auto& [name, instrument] : instruments) instrument.Calibrate();
}

}  // namespace band
