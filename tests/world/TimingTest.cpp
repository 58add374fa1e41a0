/*
 * Checks what depends on game time, such as animations, particles, timers, turns and light fades,
 * along with easing curves, the sine table and effects of the graphics quality. The Timing fixture
 * sets up the global game state, and its tests drive the shared world with Go() while some switch
 * Game::isPaused on and off. Tests with a parameter run once for each CTSType. As time moves in
 * whole frames, several checks allow for a tolerance.
 */
#include <gtest/gtest.h>
#include <cmath>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/events/EventDispatcher.h"
#include "core/time/CTSDeltaTimer.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/Light.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/RenderSettings.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "world/easing/EasingUtil.h"
#include "world/easing/SinLookup.h"
#include "world/stage/DecoControl.h"
#include "world/stage/LightControl.h"
#include "world/stage/RotateUtil.h"
#include "world/stage/StageSetting.h"
#include "world/timing/CTSAnimation.h"
#include "world/timing/CTSParticleSystem.h"
#include "world/timing/ParticleTimer.h"
#include "world/timing/VisibleCheck.h"

using namespace pimlo;
using engine::SceneObject;
using engine::world;

namespace {

/// A running game, in frames of 1/20 s.
struct Timing : testing::TestWithParam<CTSType> {
    // TEST_P and TEST_F share this fixture, but only the former may call GetParam(). The others
    // take the CTS types as the destructor leaves them, Original.
    Timing() {
        G::ED = std::make_unique<EventDispatcher>();
        CTSDeltaTimer::Init();
        Game::timeScale = 1;
        Game::isPaused = false;
        Game::isReady = true;
    }
    ~Timing() {
        // Cleared first, while the dispatcher still exists for objects that use it as they go.
        world.Clear();
        G::ED = nullptr;
        Game::isReady = false;
        Game::timeScale = 1;
        Game::isPaused = false;
        G::ctsAnimType = G::ctsParticleType = CTSType::Original;
    }
    static void Go(float seconds) {
        // Rounds to whole frames: 0.55 s gives 11. Without the half, a product such as 7.9999
        // would be cut to 7.
        for (int frames = int(seconds * 20 + 0.5f); frames > 0; frames--) world.Frame(0.05f);
    }
    static SceneObject& Make(const char* name, const char* text) {
        engine::Problems problems;
        engine::Template::AddText(text, problems);
        EXPECT_TRUE(problems.lines.empty());
        // The name is the folder and the template, as in Test/Puff. Tests add the same doll again
        // and again, which must not count as a problem.
        return engine::Resources::Load<engine::Template>(name)->Instantiate();
    }
    // Both clips last 1 s and move Part by 2, Hop along y and Rest along x, so the position shows
    // which one plays and how far it is. Nothing plays by itself, and the custom action starts
    // Rest when Hop has ended.
    static SceneObject& MakeDoll() {
        static constexpr const char* text = R"(
folder Doll
Hop = AnimationClip
    parts
        - Part at.y="0 0  1 2"
Rest = AnimationClip wrap=loop
    parts
        - Part at.x="0 0  1 2"
Doll
    + Animation auto=0 clips=Doll/Hop,Doll/Rest
    + CTSAnimation endAction=custom customActions=Hop|0|Rest
    Part
)";
        return Make("Doll/Doll", text);
    }
};

}  // namespace

TEST_P(Timing, AnimationsFollowTheGameAndTellTheirEndOnce) {
    G::ctsAnimType = GetParam();
    SceneObject& doll = MakeDoll();
    auto& anim = *doll.Get<CTSAnimation>();
    int ends = 0;
    anim.SetEndCallback([&] { ends++; });
    anim.Play("Hop");
    Go(0.5f);
    const float half = doll.Child("Part")->LocalPosition().y;
    EXPECT_GT(half, 0.5f);
    Game::isPaused = true;
    Go(2);
    // The 2 s of pause would have finished the clip, so a height near the old one proves that it
    // stood. A frame is worth 0.1 here, which the tolerance covers.
    EXPECT_NEAR(doll.Child("Part")->LocalPosition().y, half, 0.15f);
    EXPECT_EQ(ends, 0);
    Game::isPaused = false;
    Go(1);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(anim.IsPlaying("Rest"));  // as its custom action says
    EXPECT_EQ(anim.Play("Unknown"), nullptr);
}
// Runs each TEST_P of Timing twice, also those further down, under names like
// Both/Timing.AFewAnimationsGoOnInAPause/Simulation.
INSTANTIATE_TEST_SUITE_P(Both, Timing, testing::Values(CTSType::Original, CTSType::Simulation),
                         [](const auto& info) { return info.param == CTSType::Original ? "Original" : "Simulation"; });

TEST_F(Timing, AnAnimationThatWasTurnedOffGoesOnInPhase) {
    SceneObject& doll = MakeDoll();
    auto& anim = *doll.Get<CTSAnimation>();
    anim.Play("Rest");
    Go(0.4f);
    anim.TurnOff();
    Go(0.6f);
    Game::isPaused = true;
    Go(0.55f);
    Game::isPaused = false;
    Go(0.7f);
    anim.TurnOn();
    Go(0.05f);
    // Game time counts while the animation is off, but the pause doesn't: 0.4 + 0.6 + 0.7 + 0.05 =
    // 1.75 s, which is 0.75 in the second round of the loop. With the pause it would be 2.3 s, and
    // so 0.3.
    EXPECT_NEAR(doll.Get<engine::Animation>()->Find("Rest")->time, 0.75f, 0.11f);
}

TEST_F(Timing, AnAnimationStoppedWhileItWasTurnedOffPlaysAgain) {
    SceneObject& doll = MakeDoll();
    auto& anim = *doll.Get<CTSAnimation>();
    anim.Play("Rest");
    anim.TurnOff();
    anim.Stop(false);
    anim.TurnOn();
    anim.Play("Rest");
    // Half of the clip brings x to about 1, unless the stop in between keeps Play() from working.
    Go(0.5f);
    EXPECT_GT(doll.Child("Part")->LocalPosition().x, 0.5f);
}

TEST_P(Timing, AFewAnimationsGoOnInAPause) {
    G::ctsAnimType = GetParam();
    SceneObject& doll = MakeDoll();
    auto& anim = *doll.Get<CTSAnimation>();
    anim.Play("Rest");
    Game::isPaused = true;
    Go(0.3f);
    // The pause came before the first frame, so Part must not have moved at all.
    EXPECT_EQ(doll.Child("Part")->LocalPosition().x, 0);
    anim.SetPauseFree(true);
    Go(0.5f);
    EXPECT_GT(doll.Child("Part")->LocalPosition().x, 0.5f);
}

TEST_F(Timing, ParticlesStandInAPauseAndHideTheirObjectAtTheEnd) {
    SceneObject& puff = Make("Test/Puff", R"(
folder Test
Puff
    + ParticleSystem duration=0.2 rate=20 life=0.2 loop=0
    + CTSParticleSystem
)");
    Go(0.1f);
    Game::isPaused = true;
    // Emitting for 0.2 s and living for 0.2 s would be over long before these 3 s, so only the
    // pause can keep the puff active.
    Go(3);
    EXPECT_TRUE(puff.IsActive());
    Game::isPaused = false;
    Go(1);
    EXPECT_FALSE(puff.IsSelfActive());
}

/// Particles like confetti come out at once, fly on for a while, and must vanish each time they are played.
TEST_P(Timing, WhatFliesComesToItsEndEachTime) {
    G::ctsParticleType = GetParam();
    SceneObject& burst = Make("Test/Burst", R"(
folder Test
Burst
    + ParticleSystem auto=0 burst=5 rate=0 duration=0.05 life=0.5
    + CTSParticleSystem endAction=none
)");
    auto& particles = *burst.Get<CTSParticleSystem>();
    // A reference, so it shows the renderer's current copies after each Go().
    const auto& flying = burst.Get<engine::ParticleSystem>()->Renderer().copies;
    for (int take = 0; take < 2; take++) {
        particles.Play();
        // Each take lasts 0.8 s against a life of 0.5 s: five pieces at 0.3 s, still moving at 0.4
        // s, none at the end.
        Go(0.3f);
        EXPECT_EQ(flying.size(), 5);
        const float height = flying[0].at.y;
        Go(0.1f);
        EXPECT_NE(flying[0].at.y, height);
        Go(0.4f);
        EXPECT_TRUE(flying.empty());
    }
}

TEST_F(Timing, AThingThatBlowsAtIntervalsCountsGameTime) {
    SceneObject& vent = world.Create("Vent");
    auto& wind = world.Create("Wind", &vent);
    auto& area = vent.Add<engine::BoxCollider>();
    vent.SetActive(false);
    auto& timer = vent.Add<ParticleTimer>();
    timer.startDelay = 1, timer.duration = 2, timer.endDelay = 0.5f;
    timer.effect = &wind;
    // Turned on only now, when the timer has its delays and its effect.
    vent.SetActive(true);
    timer.LazyStart();
    std::string story;
    for (int i = 0; i < 16; i++) {
        if (i == 4) {
            Game::isPaused = true;
            // These 5 s write nothing into the story, but would shift it if the timer counted
            // them.
            Go(5);
            Game::isPaused = false;
        }
        Go(0.5f);
        story += wind.IsActive() && area.IsEnabled() ? 'x' : '.';
    }
    // One letter for each 0.5 s: still for 1 s, then blowing for 2 s. A letter at the edge may
    // fall on either side, hence the two spellings. Afterwards 0.5 s of end delay and 1 s of start
    // delay make three dots before the next x.
    EXPECT_TRUE(story.starts_with("..xxxx") || story.starts_with(".xxxx")) << story;
    EXPECT_NE(story.find("...x", 5), std::string::npos) << story;
}

TEST_F(Timing, AModelIsSeenFromItsFirstPartToItsLast) {
    SceneObject& model = world.Create("Model");
    for (const char* part : {"A", "B"}) world.Create(part, &model).Add<engine::MeshRenderer>();
    VisibleCheckControl control(model);
    std::string story;
    control.AddListener([&] { story += "in "; }, [&] { story += "out "; });
    control.OnVisible(0);
    control.OnVisible(1);
    control.OnInvisible(0);
    control.OnInvisible(1);
    // The second part to appear and the first to vanish tell nothing.
    EXPECT_EQ(story, "in out ");
    EXPECT_TRUE(control.IsAllInvisible());
}

TEST_F(Timing, WeatherSetsTheLightsAndAFadeBringsThemBack) {
    SceneObject& core = world.Create("_GamePlayCore");
    auto& sun = world.Create("Sun", &core).Add<engine::Light>();
    auto& setting = world.Create("_Track").Add<StageSetting>();
    setting.weather = TYPE_WEATHER::sunset;
    setting.UpdateWeather();
    EXPECT_FLOAT_EQ(sun.colour.g, 150 / 255.f);
    EXPECT_FLOAT_EQ(engine::RenderSettings::ambient.b, 87 / 255.f);
    LightControl::instance().SetDefaultLightByTween();
    Go(1);
    EXPECT_FLOAT_EQ(sun.colour.g, 1);
    EXPECT_FLOAT_EQ(engine::RenderSettings::ambient.b, 128 / 255.f);
    setting.bgmName.clear();
    EXPECT_EQ(setting.ConvertToString("Farm"), "0|Farm|2|1|BGM_GameStage||-1");
}

TEST_F(Timing, DetailsShowAboveTheQualityTheyAreNamedAfter) {
    SceneObject& thing = Make("Test/Thing", R"(
folder Test
Thing
    + ObjectLevelControl objectsHigh=High objectsNormal=Normal objectsLow=Low objectsVeryLow=VeryLow
    High
    Normal
    Low
    VeryLow
)");
    auto& control = *thing.Get<ObjectLevelControl>();
    // One letter each for High, Normal, Low and VeryLow. A part shows if the quality is above its
    // own level, so High stays hidden even at 1. A value off the scale, such as 7, hides them all.
    struct {
        float quality;
        const char* shown;
    } const cases[]{{1, ".xxx"}, {0.66f, "..xx"}, {UserStorage::QUALITY_LOW, "...x"}, {0, "...."}, {7, "...."}};
    for (const auto& item : cases) {
        control.SetLevel(item.quality);
        std::string shown;
        for (const char* part : {"High", "Normal", "Low", "VeryLow"}) shown += thing.Child(part)->IsSelfActive() ? 'x' : '.';
        EXPECT_EQ(shown, item.shown) << item.quality;
    }
}

TEST_F(Timing, DecorationsCastShadowsOnlyAtTheBestQuality) {
    auto& tree = world.Create("Tree").Add<engine::MeshRenderer>();
    DecoControl::instance().Init();
    DecoControl::instance().Add(tree.Owner());
    // The best quality comes second, so the shadow must go on and then off again.
    for (float quality : {UserStorage::QUALITY_NORMAL, UserStorage::QUALITY_HIGH, UserStorage::QUALITY_VERY_LOW}) {
        G::DispatchEvent(EventCreator::ChangeGameQuality(quality));
        EXPECT_EQ(tree.castsShadow, quality == UserStorage::QUALITY_HIGH) << quality;
    }
}

TEST_F(Timing, OnlyOneThingTurnsAtATime) {
    struct Ear : engine::Object {
        void Hear() { heard++; }
        int heard = 0;
    } first, second;
    SceneObject &a = world.Create("A"), &b = world.Create("B");
    RotateUtil::Rotate(a, 90, 15, {&first, &Ear::Hear}, false);
    Go(0.2f);
    const float angle = a.Euler().y;
    // This ends the turn of the other object midway: it keeps its angle, and its listener is never
    // told.
    RotateUtil::Rotate(b, 90, 15, {&second, &Ear::Hear}, false);
    Go(3);
    EXPECT_EQ(first.heard, 0);
    EXPECT_EQ(second.heard, 1);
    EXPECT_FLOAT_EQ(a.Euler().y, angle);
    EXPECT_NEAR(b.Euler().y, 90, 0.001f);
    RotateUtil::Rotate(b, 0, 15, {&second, &Ear::Hear}, false);
    EXPECT_EQ(second.heard, 2);  // there already
}

TEST(Easing, CurvesBeginAndEndWhereTheyShould) {
    using E = EasingUtil;
    // The arguments are time, start, change and duration, so time 0 gives 3 and time 2 gives 3 + 5
    // = 8.
    for (E::Curve* curve :
         {E::Linear,  E::SineIn,   E::SineOut,    E::SineInOut,  E::QuadIn,     E::QuadOut,     E::QuadInOut,  E::QuadOutIn,
          E::CubicIn, E::CubicOut, E::CubicInOut, E::QuartInOut, E::QuintInOut, E::CircIn,      E::CircOut,    E::CircInOut,
          E::BackIn,  E::BackOut,  E::BackInOut,  E::BounceIn,   E::BounceOut,  E::BounceInOut, E::BounceOutIn}) {
        EXPECT_NEAR(curve(0, 3, 5, 2), 3, 0.0001f);
        EXPECT_NEAR(curve(2, 3, 5, 2), 8, 0.0001f);
    }
    // Not in the list above, because it begins at 2 to the power of -10 rather than at 0.
    EXPECT_FLOAT_EQ(E::ExpoIn(0, 0, 1, 1), 1 / 1024.f);
    EXPECT_FLOAT_EQ(E::ElasticOut(1, 0, 1, 1), 1);
    EXPECT_FLOAT_EQ(E::QuadOutIn(1, 0, 1, 2), 0.5f);
    EXPECT_FLOAT_EQ(E::Punch(0, 9, 1, 1), 1);
    EXPECT_FLOAT_EQ(E::SpringLerp(8, 0.0004f), 0);
    EXPECT_FLOAT_EQ(E::SpringLerp(1000, 0.016f), 1);
    // Time 3 of 2 runs past the end: 10 * 3 / 2 = 15, with no limit at 10.
    EXPECT_FLOAT_EQ((TweenVar{0, 10, 2}.Update(3)), 15);
    EXPECT_EQ(TweenUtil::ConvertEaseType(31), engine::Ease::linear);
}

TEST(Easing, TheTableOfSinesIsCutToSixPlaces) {
    // Angles go to the nearest hundredth of a degree: 0.004 becomes 0, while 0.005 becomes 0.01,
    // whose sine of 0.0001745 is cut to 0.000174. Whole turns drop out: -1530 is four turns back
    // and 90 more. An infinite angle gives 0.
    struct {
        float degrees, sine;
    } const cases[]{{90, 1},  {30, 0.499999f}, {-90, -1},   {0.004f, 0},   {0.005f, 0.000174f},
                    {180, 0}, {270, -1},       {-1530, -1}, {-INFINITY, 0}};
    for (const auto& item : cases) EXPECT_FLOAT_EQ(SinLookup::Sin(item.degrees), item.sine) << item.degrees;
    EXPECT_FLOAT_EQ(SinLookup::Cos(0), 1);
    EXPECT_FLOAT_EQ(SinLookup::Cos(180), -1);
}
