/*
 * Steps particle systems through world frames or Advance and counts the particles they draw. The
 * burst lets out all its particles at the start and ends by itself, while the trail runs on until
 * stopped and has a second system below it. Expected counts follow from rate, life and elapsed
 * time, so a change to the template text changes the numbers in the tests.
 */
#include <gtest/gtest.h>
#include "engine/motion/ParticleSystem.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"

namespace engine {

/// Templates for a single burst, and for an endless trail with smoke below it.
class ParticleSystemTest : public testing::Test {
protected:
    ParticleSystemTest() {
        Problems problems;
        Template::AddText(R"(
folder Test
Burst
    + ParticleSystem burst=8 rate=0 duration=.1 life=.5 speed=1,2 spread=90 gravity=3 drag=1
Trail
    + ParticleSystem loop=1 rate=20 life=1 speed=0 auto=0
    Smoke
        + ParticleSystem loop=1 rate=10 life=1 auto=0
)",
                          problems);
        EXPECT_TRUE(problems.lines.empty());
    }
    ~ParticleSystemTest() override { world.Clear(); }
    static ParticleSystem& Make(const char* name) { return *Resources::Load<Template>(name)->Instantiate().Get<ParticleSystem>(); }
    static void Run(int hundredths) {
        for (int i = 0; i < hundredths; ++i) world.Frame(0.01f);
    }
    // Each live particle is drawn as one copy, so the number of copies is the number of particles.
    static std::size_t Count(ParticleSystem& system) { return system.Renderer().copies.size(); }
};

TEST_F(ParticleSystemTest, PlaysUntilTheLastParticleHasGone) {
    ParticleSystem& burst = Make("Test/Burst");
    EXPECT_FLOAT_EQ(burst.Duration(), 0.1f);
    Run(5);
    EXPECT_EQ(Count(burst), 8u);
    // At 0.45 seconds the duration of 0.1 is long over, but the particles live for 0.5. At 0.55
    // all have gone.
    Run(40);
    EXPECT_TRUE(burst.IsPlaying()) << "nothing comes out any more, but much still flies";
    Run(10);
    EXPECT_FALSE(burst.IsPlaying());
    EXPECT_EQ(Count(burst), 0u);
}

TEST_F(ParticleSystemTest, HidingEndsItAndShowingStartsItAnew) {
    ParticleSystem& burst = Make("Test/Burst");
    Run(30);
    burst.Owner().SetActive(false);
    EXPECT_FALSE(burst.IsPlaying());
    EXPECT_EQ(Count(burst), 0u);
    burst.Owner().SetActive(true);
    Run(1);
    EXPECT_NEAR(burst.Time(), 0.01f, 1e-5f);
    EXPECT_EQ(Count(burst), 8u);
}

TEST_F(ParticleSystemTest, SmallStepsAndLargeOnesShowTheSame) {
    ParticleSystem& burst = Make("Test/Burst");
    // Moves straight to 0.4 seconds and leaves the system standing there, so the frames that
    // follow do not change it.
    burst.Advance(0.4f);
    const std::vector<SwarmRenderer::Copy> atOnce = burst.Renderer().copies;
    Run(10);
    EXPECT_EQ(burst.Time(), 0.4f) << "it stands still there";
    // By default Advance begins anew, which discards the 0.4 from before. With false as the third
    // argument it goes on, so 0.1 and three times 0.1 make 0.4 again.
    burst.Advance(0.1f);
    for (int i = 0; i < 3; ++i) burst.Advance(0.1f, true, false);
    ASSERT_EQ(Count(burst), atOnce.size());
    EXPECT_NEAR(burst.Time(), 0.4f, 1e-6f);
    burst.Play();
    Run(1);
    EXPECT_NEAR(burst.Time(), 0.41f, 1e-6f) << "goes on from there";
}

TEST_F(ParticleSystemTest, OperationsTakeThoseBelowWithThemIfWanted) {
    ParticleSystem& trail = Make("Test/Trail");
    ParticleSystem& smoke = *trail.Owner().Child("Smoke")->Get<ParticleSystem>();
    trail.Play(false);
    Run(10);
    EXPECT_FALSE(smoke.IsPlaying());
    // Without an argument the call reaches the Smoke as well, and so do Pause and Stop below.
    trail.Play();
    trail.Pause();
    const float time = trail.Time();
    Run(10);
    EXPECT_EQ(trail.Time(), time);
    EXPECT_TRUE(smoke.IsPaused());
    trail.Play();
    trail.Stop();
    // Longer than the life of one second, so particles let out before the stop have time to
    // vanish.
    Run(120);
    EXPECT_FALSE(trail.IsPlaying() || smoke.IsPlaying());
}

TEST_F(ParticleSystemTest, EmissionCountsAtOnceAndTrailsAreEven) {
    ParticleSystem& trail = Make("Test/Trail");
    trail.Play(false);
    // At 20 a second each frame lets out two particles while the trail moves by 1. Placing them
    // along the way, not both at its end, gives the gaps of 0.5.
    for (int i = 0; i < 5; ++i) trail.Owner().Move({1, 0, 0}), world.Frame(0.1f);
    const auto& copies = trail.Renderer().copies;
    // Copied as a number because the list behind the reference goes on changing.
    const std::size_t count = copies.size();
    EXPECT_NEAR(float(count), 11, 1);
    for (std::size_t i = 4; i < copies.size(); ++i) EXPECT_NEAR(copies[i].at.x - copies[i - 1].at.x, 0.5f, 1e-3f);
    trail.SetEmission(0);
    // Only 0.9 seconds have passed, so the oldest particle is still within its life of 1.
    Run(40);
    EXPECT_EQ(Count(trail), count);
    // Half of 20 a second lets out 3 in the next 0.3 seconds. By 1.2 seconds the 4 from the first
    // 0.2 have gone, hence 11 - 4 + 3.
    trail.SetEmission(0.5f);
    Run(30);
    EXPECT_NEAR(float(Count(trail)), 11 - 4 + 3, 2);
    EXPECT_TRUE(trail.IsPlaying());
}

}  // namespace engine
