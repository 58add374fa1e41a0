// Renders the recipes in content/sound/recipes, and measures sounds and songs.
#include <fmt/format.h>
#include <cstdio>
#include <string_view>
#include "sound/Catalogue.h"
#include "sound/Loudness.h"
#include "sound/Measures.h"
#include "sound/Review.h"
#include "sound/SoundFile.h"

namespace band {
namespace {

constexpr const char* usage = R"(build-sounds RECIPES render FOLDER        renders the sounds that have changed
build-sounds RECIPES measure [PART]       measures every sound whose name contains PART
build-sounds RECIPES tunes                reviews the melodies and lists notes that clash
build-sounds RECIPES balance              measures each instrument of every song against the whole
build-sounds RECIPES heard FILE           measures the sound of a whole run, recorded with ./play --stage 3 --sound FILE
)";

// Renders the matching sounds afresh and saves nothing. An empty part is found in every name, so
// it selects all sounds.
void Measure(const Recipes& recipes, const std::string& part) {
    for (const Job& job : Catalogue(recipes)) {
        if (job.file.find(part) == std::string::npos) continue;
        Rendering rendering = job.render();
        fmt::print("{:28} {}  clipped {:.1f}\n", job.file, Measures(rendering.sound).Line(job.loop), rendering.clipped);
        // Rendering takes time, so each line is shown at once, even when the output goes to a
        // pipe.
        std::fflush(stdout);
    }
}

void PrintTunes(const Song& song, const Play& play) {
    for (const std::string& line : ReviewTunes(song, play)) fmt::print("{}\n", line);
    for (const std::string& line : FindClashes(song, play)) fmt::print("{}\n", line);
}

// Prints how far each instrument lies from the whole mix: with the whole at -16 and an instrument
// at -22 it shows -6. The song is mixed once in full and once more for each instrument name.
void PrintBalance(const Recipes& recipes, const Song& song, const Play& play) {
    double whole = Loudness(MixSong(recipes, song, play)).Whole();
    fmt::print("{:12}", play.file);
    std::map<std::string, int> names;
    // The map yields each instrument once, sorted by name, however many notes it plays.
    for (const SongNote& note : Arranger(song, play).notes) ++names[note.instrument];
    for (const auto& [name, count] : names) fmt::print("  {} {:.0f}", name, Loudness(MixSong(recipes, song, play, name)).Whole() - whole);
    fmt::print("\n");
}

/// Prints the loudness of a whole run. Its loudest moments are the taps; the peak has to stay below 0 dB.
void MeasureRun(const std::string& file) {
    const Stereo run = LoadSound(file);
    const Loudness loudness(run);
    // A silent run shows a peak of -180 dB, because GainToDecibels raises the gain to at least
    // 1e-9.
    fmt::print("whole {:.1f} LUFS  loudest {:.1f} at {:.1f} s  peak {:.1f} dB\n", loudness.Whole(), loudness.Loudest(),
               loudness.LoudestAt(), GainToDecibels(run.Peak()));
}

// Picks the task from the third word, since the program's name and the recipes come first. An
// unknown task, or one that lacks a word it needs, falls through to the usage text and returns 2.
int Run(int count, char** words) {
    std::string_view task = count > 2 ? words[2] : "";
    if (task == "render" && count > 3) {
        Recipes recipes(words[1]);
        fmt::print("{} sounds rendered\n", RenderChanged(Catalogue(recipes), words[3]));
        return 0;
    }
    if (task == "heard" && count > 3) {
        // The recipes are not loaded here, but their place on the command line still has to be
        // filled.
        MeasureRun(words[3]);
        return 0;
    }
    if (task == "measure") {
        // The temporary recipes live until Measure returns.
        Measure(Recipes(words[1]), count > 3 ? words[3] : "");
        return 0;
    }
    if (task == "tunes" || task == "balance") {
        Recipes recipes(words[1]);
        for (const Song& song : recipes.songs)
            for (const Play& play : song.plays) task == "tunes" ? PrintTunes(song, play) : PrintBalance(recipes, song, play);
        return 0;
    }
    fmt::print("{}", usage);
    return 2;
}

}  // namespace
}  // namespace band

// Turns an exception, such as a sound file that cannot be opened, into a message and exit code 1,
// apart from the 2 for a wrong command line.
int main(int count, char** words) {
    try {
        return band::Run(count, words);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
