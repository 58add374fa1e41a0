/*
 * Checks audio sources in two ways: by the state they report after simulated frames, and by
 * measuring the sound that reaches a file. State tests advance the world without waiting. Tests of
 * OpenAL's output have to wait in real time, whereas a recording follows the world's clock. Either
 * way the speakers must be closed before the file is read.
 */
#include <gtest/gtest.h>
#include <unistd.h>
#include <cstdlib>
#include <thread>
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/SoundStream.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "sound/Measures.h"
#include "sound/SoundFile.h"

using namespace engine;

namespace {

/// One audio source that plays the game's real sounds.
struct Audio : testing::Test {
    void SetUp() override { source = &world.Create("radio").Add<AudioSource>(); }
    void TearDown() override {
        world.Clear();
        Speakers::Close();
    }
    /// Makes OpenAL write its output to a file, and returns the file's path. OpenAL reads its settings only once per process, so all tests
    /// share the file; the process id keeps test programs apart that run at the same time.
    static std::string OpenSpeakersToFile() {
        static const std::string name = testing::TempDir() + "heard" + std::to_string(getpid()), file = name + ".wav";
        WriteFile(name + ".conf", "[general]\ndrivers=wave\nfrequency=48000\n[wave]\nfile=" + file + "\n");
        // Has to be set before the speakers open, because that is when OpenAL looks for its
        // settings.
        setenv("ALSOFT_CONF", (name + ".conf").c_str(), 1);
        EXPECT_TRUE(Speakers::Open());
        return file;
    }
    // Sleeps as long as each frame lasts, so that the game and OpenAL, which plays at its own
    // pace, advance together.
    static void RunInRealTime(double seconds) {
        for (; seconds > 0; seconds -= .02) {
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            world.Frame(.02f);
        }
    }
    void Give(const char* clip) { source->clip = Resources::Load<SoundClip>(clip); }
    // Steps of .25 are exact in binary, so Run(1) is exactly four frames.
    static void Run(double seconds) {
        for (; seconds > 0; seconds -= .25) world.Frame(.25f);
    }
    AudioSource* source;
};

}  // namespace

TEST_F(Audio, APlainClipPlaysOnceAndALoopForever) {
    Give("Sound/Clip/big_coin");
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    EXPECT_TRUE(source->IsPlaying());
    Run(1);
    EXPECT_TRUE(source->IsPlaying());
    // The clip lasts between one and two seconds. Without a restart it would be over after the
    // next second.
    source->Play();  // again from the beginning
    Run(1);
    EXPECT_TRUE(source->IsPlaying());
    Run(1);
    EXPECT_FALSE(source->IsPlaying());

    source->Play();
    source->SetLooping(true);
    Run(10);
    EXPECT_TRUE(source->IsPlaying());
    // The position wraps around at the end of each round and doesn't count on to 10.
    EXPECT_LT(source->Time(), source->clip->Length());
    source->SetLooping(false);  // the current round is still played to its end
    EXPECT_TRUE(source->IsPlaying());
    Run(1.5);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(Audio, TheBackgroundAndTheTimeScaleDoNotMoveIt) {
    Give("Sound/Clip/big_coin");
    source->Play();
    world.SetPaused(true);
    Run(10);
    world.SetPaused(false);
    EXPECT_TRUE(source->IsPlaying());
    world.timeScale = 0;
    Run(1);
    world.timeScale = 1;
    // Of eleven seconds only one counts: pausing the world stops the clip, but a time scale of 0
    // doesn't.
    EXPECT_NEAR(source->Time(), 1, .01);
}

TEST_F(Audio, HidingCutsTheSound) {
    Give("Sound/Clip/stage");
    source->Play();
    source->Owner().SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
    // Play() on a hidden object has no effect, and it isn't made up for when the object is shown
    // again.
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
    source->Owner().SetActive(true);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(Audio, VolumeStaysInRange) {
    source->SetVolume(1);
    // Four steps of .3 would lead to -.2, so the last one must stop at exactly 0.
    for (int i = 0; i < 4; ++i) source->SetVolume(source->Volume() - .3f);
    EXPECT_EQ(source->Volume(), 0);
    source->SetVolume(7);
    EXPECT_EQ(source->Volume(), 1);
}

TEST_F(Audio, ALoopedStreamHasNoGap) {
    std::string file = Resources::Load<SoundClip>("Sound/Clip/stage")->File();
    SoundStream whole(file), looped(file);
    // Two samples per frame, one for each channel. The extra 2000 samples are the first 1000
    // frames of the second round.
    std::vector<std::int16_t> once(whole.Frames() * 2), twice(once.size() + 2000);
    whole.Read(once, false);
    looped.Read(twice, true);
    ASSERT_EQ(twice.size(), once.size() + 2000);
    EXPECT_TRUE(std::equal(once.begin(), once.end(), twice.begin()));
    EXPECT_TRUE(std::equal(twice.begin() + once.size(), twice.end(), once.begin()));
}

TEST_F(Audio, WhatPlaysIsHeard) {
    std::string file = OpenSpeakersToFile();
    Give("Sound/Clip/coin_01");
    source->SetVolume(.5f);
    source->Play();
    RunInRealTime(.8);
    Speakers::Close();
    band::Stereo heard = band::LoadSound(file), coin = band::LoadSound(source->clip->File());
    // Half the amplitude is 20 * log10(.5), about -6 dB.
    EXPECT_NEAR(band::Measures(heard).loudest, band::Measures(coin).loudest - 6, 1);
    // The pitch would be off if the clip were played at a wrong sample rate.
    EXPECT_NEAR(band::FindPitch(heard, .2, .3), 79, .1);

    OpenSpeakersToFile();
    Give("Sound/Clip/stage");  // long enough to be streamed
    source->Play();
    RunInRealTime(.8);
    Speakers::Close();
    EXPECT_NEAR(band::Measures(band::LoadSound(file)).loudest, -27, 4);
}

/// A wave that is cut off in the middle clicks.
TEST_F(Audio, WhatStopsOrPausesFadesOut) {
    // Returns the largest jump between neighbouring samples, divided by the peak so that the
    // volume doesn't matter.
    const auto largestStep = [&](const std::string& file) {
        Give("Sound/Clip/giant");  // low notes, whose own waves have no steep places
        for (int i = 0; i < 3; ++i) {
            source->Play();
            // The lengths .1, .12 and .14 make pause and stop hit the wave at different places.
            RunInRealTime(.1 + .02 * i);
            world.SetPaused(true);
            // No frames run here, so the fade has to finish without the world's help.
            std::this_thread::sleep_for(std::chrono::milliseconds(200));
            world.SetPaused(false);
            RunInRealTime(.06);
            source->Stop();
            RunInRealTime(.04);
        }
        Speakers::Close();
        const band::Stereo heard = band::LoadSound(file);
        float largest = 0;
        for (std::size_t i = 1; i < heard.Size(); ++i) largest = std::max(largest, std::abs(heard.left[i] - heard.left[i - 1]));
        return largest / heard.Peak();
    };
    EXPECT_LT(largestStep(OpenSpeakersToFile()), .1) << "from the speakers";
    const std::string file = testing::TempDir() + "cut" + std::to_string(getpid()) + ".wav";
    Speakers::Record(file);
    EXPECT_LT(largestStep(file), .1) << "in a recording";
}

TEST_F(Audio, ARecordingFollowsTheGamesClock) {
    const std::string file = testing::TempDir() + "recorded" + std::to_string(getpid()) + ".wav";
    Speakers::Record(file);
    Give("Sound/Clip/coin_01");
    source->SetVolume(.5f);
    Run(.5);
    source->Play();
    Run(1.5);
    Speakers::Close();
    const band::Stereo heard = band::LoadSound(file), coin = band::LoadSound(source->clip->File());
    // Run(.5) and Run(1.5) give two seconds of sound, however quickly the test itself runs.
    EXPECT_NEAR(heard.Seconds(), 2, .01);
    EXPECT_NEAR(band::Measures(heard).loudest, band::Measures(coin).loudest - 6, .5);
    // The clip starts at .5, so .7 is the same place in it as .2 in the test with real speakers.
    EXPECT_NEAR(band::FindPitch(heard, .7, .3), 79, .1);
}

/// A row of traps that snap in the same frame, for example.
TEST_F(Audio, CopiesAreAsLoudAsDifferentSounds) {
    const auto peakOf = [](int copies) {
        const std::string file = testing::TempDir() + "copies" + std::to_string(getpid()) + ".wav";
        Speakers::Record(file);
        for (int i = 0; i < copies; ++i) {
            AudioSource& one = world.Create("trap").Add<AudioSource>();
            one.clip = Resources::Load<SoundClip>("Sound/Clip/spike_pole");
            one.Play();
        }
        Run(1);
        Speakers::Close();
        return band::LoadSound(file).Peak();
    };
    // Different sounds add up by power, so four of them are sqrt(4) = 2 times as loud. Equal waves
    // simply added would give 4.
    EXPECT_NEAR(peakOf(4) / peakOf(1), 2, .05);
}

TEST_F(Audio, SpeakersChangeNothing) {
    OpenSpeakersToFile();
    Give("Sound/Clip/stage");
    source->Play();
    std::vector<AudioSource*> coins;
    for (int i = 0; i < 60; ++i) {  // more than there are voices
        coins.push_back(&world.Create("coin").Add<AudioSource>());
        coins.back()->clip = Resources::Load<SoundClip>("Sound/Clip/coin_01");
        coins.back()->Play();
    }
    AudioListener::SetVolume(.5f);
    world.SetPaused(true);
    world.SetPaused(false);
    Run(.5);
    // A source counts as playing even if no voice was left for it.
    for (AudioSource* coin : coins) EXPECT_TRUE(coin->IsPlaying());
    Run(1);
    for (AudioSource* coin : coins) EXPECT_FALSE(coin->IsPlaying());
    EXPECT_TRUE(source->IsPlaying());
    // The listener's volume is static and would otherwise carry over into later tests.
    AudioListener::SetVolume(1);
}
