// Measures the sound files that the game ships.
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <fstream>
#include "Places.h"
#include "sound/Catalogue.h"
#include "sound/Measures.h"
#include "sound/Review.h"
#include "sound/SoundFile.h"

using namespace band;

namespace {

// Reads from the build folder, so the sounds must have been rendered before these tests run.
Stereo Rendered(const std::string& file) { return LoadSound(BuildFolder() + "/content/Sound/Clip/" + file); }

// The recipes are read at the first call and then shared by the tests of this program. A mistake
// in them throws here, in whichever test asks first.
const Recipes& Ours() {
    static const Recipes recipes(SourceFolder() + "/content/sound/recipes");
    return recipes;
}

// Empties the folder first, so that files of an earlier run cannot pass for results of this one.
std::filesystem::path Folder(const char* name) {
    auto folder = std::filesystem::path(testing::TempDir()) / name;
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    return folder;
}

std::string Bytes(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

}  // namespace

TEST(Sounds, NothingClipsClicksOrHums) {
    // The catalogue has one job for each file, and the trace names the file when a limit is
    // broken. A loop is judged by the step from its end to its start, any other sound by how near
    // to silence its ends are.
    for (const Job& job : Catalogue(Ours())) {
        SCOPED_TRACE(job.file);
        Measures sound(Rendered(job.file));
        EXPECT_LT(sound.peak, -2.5) << "would clip together with others";
        EXPECT_LT(sound.offset, -50);
        EXPECT_GT(sound.phone, -7) << "too low for a phone";
        if (job.loop)
            EXPECT_LT(sound.seam, 4) << "clicks where it starts over";
        else
            EXPECT_LT(sound.edge, .001) << "clicks at an end";
    }
}

TEST(Sounds, LoudnessIsWhatTheRecipeAsksFor) {
    for (const Effect& effect : Ours().effects) {
        // Effects made of steps or with several takes are left out, as this check looks for one
        // file under the effect's plain name.
        if (!effect.steps.empty() || effect.takes > 1) continue;
        SCOPED_TRACE(effect.name);
        Measures sound(Rendered(effect.name + (effect.ambient ? ".ogg" : ".flac")));
        // An ambient sound goes on evenly and is measured as a whole. A short effect is measured
        // at its loudest part, since its fading tail would pull an average down.
        EXPECT_NEAR(effect.ambient ? sound.whole : sound.loudest, effect.loud, 1);
    }
    for (const Song& song : Ours().songs)
        for (const Play& play : song.plays) {
            SCOPED_TRACE(play.file);
            EXPECT_NEAR(Measures(Rendered(play.file + ".ogg")).whole, song.loud, .5);
        }
}

/// Coins play the notes G A B D E. A note a semitone off would clash with the music.
TEST(Sounds, CoinsAreInTuneWithTheRoad) {
    // These are MIDI note numbers, in which 1 is a semitone: 79, 81, 83, 86 and 88 are G5, A5, B5,
    // D6 and E6, and the row goes on with G6, A6 and B6. The tolerance of .05 is a twentieth of a
    // semitone.
    const std::vector<double> wanted = {79, 81, 83, 86, 88, 91, 93, 95};
    for (size_t i = 0; i < wanted.size(); ++i) {
        char name[20];
        std::snprintf(name, sizeof name, "coin_%02zu.flac", i + 1);
        EXPECT_NEAR(FindPitch(Rendered(name), .1, .3), wanted[i], .05) << name;
    }
}

TEST(Sounds, NoNotesOfASongRub) {
    for (const Song& song : Ours().songs)
        for (const Play& play : song.plays) EXPECT_THAT(FindClashes(song, play), testing::IsEmpty());
}

TEST(Sounds, OnlyWhatChangedIsRenderedAnewAndToTheSameBytes) {
    auto recipes = Folder("recipes"), out = Folder("sounds");
    auto write = [&](const char* loudness) {
        // The stream is a temporary, so the file is closed at the end of this statement and
        // complete before `render` reads it.
        std::ofstream(recipes / "some.txt") << "instrument bell\n  modes 1:1:.2\n"
                                            << "instrument hum room=0\n  tone sine attack=.3 release=.3\n"
                                            << "effect ding loud=" << loudness << "\n  0 bell c5 .1 .8\n"
                                            << "ambient bed loop=1\n  0 hum c4 1 .5\n";
    };
    // Reads the recipes anew each time, as a fresh run of the tool would, and returns how many
    // files were rendered.
    auto render = [&] {
        Recipes read(recipes);
        return RenderChanged(Catalogue(read), out);
    };
    write("-15");
    EXPECT_EQ(render(), 2);
    EXPECT_EQ(render(), 0);
    std::string ding = Bytes(out / "ding.flac"), bed = Bytes(out / "bed.ogg");
    // Changes the ding alone, so the bed must be left as it is.
    write("-18");
    EXPECT_EQ(render(), 1);
    EXPECT_NE(Bytes(out / "ding.flac"), ding);
    std::filesystem::remove(out / "bed.ogg");
    write("-15");
    // Two again, for different reasons: the ding because its recipe is no longer that of the last
    // run, the bed because its file is missing. Both must match the first run byte for byte, so
    // rendering may not depend on chance or time.
    EXPECT_EQ(render(), 2);
    EXPECT_EQ(Bytes(out / "ding.flac"), ding);
    EXPECT_EQ(Bytes(out / "bed.ogg"), bed);
}

TEST(Sounds, AllMistakesOfARecipeAreToldAtOnce) {
    auto recipes = Folder("mistakes");
    // The mistakes lie in different instruments, effects and a song, so the reader has to go on
    // after each one and throw at the end. Two sounds with the same name would write to the same
    // file.
    std::ofstream(recipes / "bad.txt")
        << "instrument bell\n  modes 1:1:.2 glow=3\n"
        << "effect ding loud=x\n  0 bell c5 .1 .8\n  0 gong h5 .1 .8\n"
        << "effect ding\n  0 bell c5 .1 .8\n"
        << "song tempo=100\nsection A\n  chords | C | Xm |\n  notes bell | c5 d5 | e5 q |\nplay tune loop A\n";
    try {
        Recipes read(recipes);
        // Reached when the constructor did not throw, which means that the mistakes went
        // unnoticed.
        FAIL();
    } catch (const std::exception& error) {
        std::string what = error.what();
        for (const char* mistake : {"bad.txt:2: unknown setting: glow", "bad.txt:3: not a number: x", "bad.txt:5: no instrument gong",
                                    "bad.txt:5: not a pitch: h5", "bad.txt:11: cannot read q", "two sounds are called ding"})
            EXPECT_THAT(what, testing::HasSubstr(mistake));
    }
}
