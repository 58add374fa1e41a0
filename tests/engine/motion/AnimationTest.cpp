/*
 * Plays clips on a doll built from template text and checks the poses they give and the events
 * they call. The fixture parses the text, creates the doll and keeps pointers to its Animation and
 * Body; Run then moves the world in steps of 0.01 seconds. Curves add to the place a part has of
 * its own, so expected heights are the Body's 5 plus the curve's value. Events reach the Hearer on
 * the same object, whose text shows which were called, in which order and how often.
 */
#include <gtest/gtest.h>
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/motion/Animation.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Problems.h"
#include "engine/template/Template.h"

namespace engine {

namespace {

/// Logs the operations that animation events call.
class Hearer : public Component {
public:
    struct Description;
    void Steps(int foot) { heard += std::to_string(foot); }
    void Says(const std::string& text) { heard += text; }
    // Starts another state while the events of the present one are still being called.
    void Jumps() { Owner().Get<Animation>()->Play("Hop"); }
    std::string heard;
};
// Lets the clips call these by name, as in call=Steps.
DESCRIBE(Hearer) { OPERATIONS(Steps, Says, Jumps); }

/// A doll with several animation clips.
class AnimationTest : public testing::Test {
protected:
    AnimationTest() {
        Problems problems;
        // A curve lists times and values, with an optional shape after a value: Walk lifts the
        // Body from 0 to 1 at half a second and back to 0 at one second. A lone dot as the part
        // means the doll itself.
        Template::AddText(R"(
folder Test
Walk = AnimationClip wrap=loop
    parts
        - Body at="0 0,0,0 .5 0,1,0 linear 1 0,0,0 linear"
        - Body/Head turn.y="0 0 1 360 linear"
    events
        - at=.25 call=Steps value=1
        - at=.75 call=Steps value=2
Hop = AnimationClip
    parts
        - Body at.y="0 0 .5 3 1 2"
        - Hat active="0 1 .5 0"
    events
        - at=1 call=Says value=end
Rest = AnimationClip length=.1 settles=1
Glow = AnimationClip
    parts
        - . colour="0 FFFFFF 1 000000 linear"
Bob = AnimationClip
    parts
        - . at.y="0 0 .25 .5 linear .5 0 linear"
Doll
    + Animation clips=Test/Walk,Test/Hop,Test/Rest,Test/Glow,Test/Bob play=Hop auto=0
    + Hearer
    Body at=0,5,0
        Head turn=0,90,0
    Hat
)",
                          problems);
        // The message is only built on failure, so front is not asked of an empty list.
        EXPECT_TRUE(problems.lines.empty()) << problems.lines.front();
        doll = &Resources::Load<Template>("Test/Doll")->Instantiate();
        animation = doll->Get<Animation>();
        body = doll->Child("Body");
    }
    // The world is shared by all tests, so the dolls must go before the next one begins.
    ~AnimationTest() override { world.Clear(); }
    void Run(int hundredths) {
        for (int i = 0; i < hundredths; ++i) world.Frame(0.01f);
    }
    float Height() const { return body->LocalPosition().y; }
    const std::string& Heard() const { return doll->Get<Hearer>()->heard; }

    SceneObject* doll;
    Animation* animation;
    SceneObject* body;
};

}  // namespace

TEST_F(AnimationTest, MovesPartsFromTheirOwnPlaces) {
    ASSERT_TRUE(animation->Play("Walk"));
    Run(1);
    EXPECT_EQ(Height(), 5) << "the first frame shows where the clip begins";
    // At 0.25 seconds Walk has climbed halfway to 1, and the Head has added 90 degrees to its own
    // 90.
    Run(25);
    EXPECT_NEAR(Height(), 5.5f, 1e-4f);
    EXPECT_NEAR(body->Child("Head")->LocalEuler().y, 180, 0.1f);
    // The time is now 1.30, which is 0.30 into the second round, so the height is 5 + 0.6. The
    // events at 0.25, 0.75 and 1.25 give 1, 2 and 1.
    Run(105);
    EXPECT_NEAR(Height(), 5.6f, 1e-4f);
    EXPECT_EQ(Heard(), "121");
}

TEST_F(AnimationTest, AOneShotPlaysAtSpeedZeroAndEndsOnce) {
    // Without a name, Play takes the clip given as play=Hop.
    AnimationState& hop = *animation->Play();
    hop.speed = 0;
    Run(10);
    EXPECT_TRUE(animation->IsPlaying("Hop"));
    hop.speed = 1;
    // A hundred steps cover Hop's one second, and the one beyond must not call the end event
    // again.
    Run(101);
    EXPECT_FALSE(animation->IsPlaying());
    EXPECT_EQ(Heard(), "end");
    EXPECT_NEAR(Height(), 7, 1e-4f) << "the pose stays";
    EXPECT_EQ(hop.time, 0) << "a plain replay begins at the beginning";
    // At 0.5 Hop is at its top, 5 + 3, and its curve for the Hat has just switched to 0.
    hop.time = 0.5f;
    animation->Play("Hop");
    Run(1);
    EXPECT_NEAR(Height(), 8, 1e-4f) << "code sets the time, then plays";
    EXPECT_FALSE(doll->Child("Hat")->IsSelfActive());
}

TEST_F(AnimationTest, WhoMovesAStateByHandTellsItsEventsToo) {
    AnimationState& walk = *animation->Play("Walk");
    walk.speed = 0;
    for (float fraction : {0.1f, 0.5f, 1.0f, 1.3f}) {
        // Fraction 1.3 wraps to 0.3 and gives 0.6. The jumps pass both event times without calling
        // them, so whoever sets the fraction has to do that too.
        walk.SetFraction(fraction);
        Run(1);
        EXPECT_NEAR(Height(), 5 + (fraction == 0.5f ? 1 : fraction == 0.1f ? 0.2f : fraction == 1 ? 0 : 0.6f), 1e-3f) << fraction;
    }
    EXPECT_TRUE(Heard().empty());
}

TEST_F(AnimationTest, HidingStopsAndOnlyAutomaticStartsAgain) {
    // An unknown name gives null and starts nothing.
    EXPECT_EQ(animation->Play("Fly"), nullptr);
    EXPECT_FALSE(animation->IsPlaying());
    animation->Play("Walk");
    doll->SetActive(false);
    EXPECT_EQ(animation->Play("Hop"), nullptr) << "lost on a hidden object";
    doll->SetActive(true);
    EXPECT_FALSE(animation->IsPlaying());
    animation->playsAutomatically = true;
    doll->SetActive(false);
    doll->SetActive(true);
    // Showing it starts the default clip Hop, not Walk, which was played last.
    EXPECT_TRUE(animation->IsPlaying("Hop"));
    animation->SetEnabled(false);
    EXPECT_FALSE(animation->IsPlaying());
}

TEST_F(AnimationTest, FadesFromThePresentPoseAndSettlesTheRest) {
    animation->Play("Hop")->speed = 0;
    animation->Find("Hop")->time = 0.5f;
    // Applies the pose at once, without waiting for a frame.
    animation->Sample();
    EXPECT_NEAR(Height(), 8, 1e-4f) << "a set time and speed 0 show that pose";
    // Rest moves nothing but has settles=1, so parts it does not name return to their own places.
    // Halfway through the fade the Body is between 8 and 5, at 6.5.
    animation->CrossFade("Rest", 0.2f);
    // Rest lasts 0.1 seconds, half as long as the fade. Holding its end keeps it playing until the
    // last check.
    animation->Find("Rest")->wrap = Wrap::hold;
    Run(1);
    EXPECT_NEAR(Height(), 8, 1e-4f);
    Run(10);
    EXPECT_NEAR(Height(), 6.5f, 0.01f);
    Run(20);
    EXPECT_NEAR(Height(), 5, 1e-4f);
    EXPECT_TRUE(doll->Child("Hat")->IsSelfActive());
    EXPECT_TRUE(animation->IsPlaying("Rest"));
}

TEST_F(AnimationTest, WhatDrivesOnIsNotCalledBack) {
    animation->Play("Bob");
    Run(60);
    doll->SetPosition({0, 0, -7});
    // Bob ended after half a second, and code has moved the doll since. Settling must not pull it
    // back to where Bob began.
    animation->Play("Rest");
    Run(20);
    EXPECT_EQ(doll->Position(), Vec3(0, 0, -7));
}

TEST_F(AnimationTest, WhatGoesRoundRestsOutOfSightAndComesBackInStep) {
    world.Create("Camera").Add<Camera>();
    MeshData dot;
    dot.corners = {{Vec3(-1, 0, 0)}, {Vec3(0, 1, 0)}, {Vec3(1, 0, 0)}};
    dot.triangles = {0, 1, 2};
    SceneObject& other = Resources::Load<Template>("Test/Doll")->Instantiate();
    for (SceneObject* each : {doll, &other}) {
        // The height of -5 cancels the Body's own 5, which puts its triangle straight in front of
        // the camera.
        each->SetPosition({0, -5, 9});
        each->Child("Body")->Add<MeshRenderer>().SetMesh(std::make_shared<const Mesh>(dot));
        each->Get<Animation>()->SetCulling(Animation::Culling::whenSeen);
        each->Get<Animation>()->Play("Walk");
    }
    const auto heights = [&] { return std::pair(Height(), other.Child("Body")->LocalPosition().y); };
    Run(30);
    EXPECT_EQ(heights().first, heights().second);
    EXPECT_GT(Height(), 5.4f);
    other.SetPosition({0, -5, -9});
    Run(2);
    // Taken two frames after the move, once being out of sight has had its effect.
    const float left = heights().second;
    const std::string heard = other.Get<Hearer>()->heard;
    // Two and a half rounds pass unseen. The pose and the events stand still while the state
    // counts as playing and its time goes on, which is why both dolls agree again below.
    Run(250);
    EXPECT_EQ(heights().second, left);
    EXPECT_EQ(other.Get<Hearer>()->heard, heard);
    EXPECT_TRUE(other.Get<Animation>()->IsPlaying("Walk"));
    other.SetPosition({0, -5, 9});
    Run(2);
    EXPECT_NEAR(heights().first, heights().second, 1e-4f);
    EXPECT_NE(heights().second, left);
    EXPECT_EQ(other.Get<Hearer>()->heard, heard) << "what it missed stays untold";
    Run(100);
    EXPECT_NEAR(heights().first, heights().second, 1e-4f);
    // One whole round passes 0.25 and 0.75 once each, adding two digits.
    EXPECT_EQ(other.Get<Hearer>()->heard.size(), heard.size() + 2);
}

TEST_F(AnimationTest, EachCopyGetsItsOwnCallOfASharedEvent) {
    SceneObject& other = Resources::Load<Template>("Test/Doll")->Instantiate();
    // Both dolls play the same clip object, so changing its events here changes them for the other
    // doll too.
    AnimationClip& clip = animation->Find("Walk")->Clip();
    clip.ClearEvents();
    clip.AddEvent({0, "Says", Value("hi")});
    animation->Play("Walk");
    other.Get<Animation>()->Play("Walk");
    Run(3);
    EXPECT_EQ(Heard(), "hi");
    EXPECT_EQ(other.Get<Hearer>()->heard, "hi");
    clip.ClearEvents();
    clip.AddEvent({0.5f, "Jumps", {}});
    // Walk passes 0.5 within these steps and its event starts Hop, so the player must bear a
    // change of state while it calls events.
    Run(60);
    EXPECT_TRUE(animation->IsPlaying("Hop")) << "an event may start another state";
}

TEST_F(AnimationTest, AThingThatBobsMayBePutElsewhereBetweenItsLives) {
    animation->Play("Bob");
    Run(26);
    EXPECT_NEAR(doll->Position().y, 0.5f, 1e-4f);
    doll->SetActive(false);
    doll->SetActive(true);
    animation->Play("Bob");
    Run(1);
    // Hiding gives up the shift of 0.5 that Bob had added.
    EXPECT_EQ(doll->Position().y, 0) << "its own place, not where it stood when it was hidden";
    doll->SetActive(false);
    // A place set while hidden becomes the doll's own, so the same clip now peaks at 3 + 0.5.
    doll->SetPosition({0, 3, 0});
    doll->SetActive(true);
    animation->Play("Bob");
    Run(26);
    EXPECT_NEAR(doll->Position().y, 3.5f, 1e-4f);
}

TEST_F(AnimationTest, ColoursAModelAlone) {
    doll->Add<MeshRenderer>();
    animation->Play("Glow");
    // Halfway from white to black. The colour must go to a material of the doll's own, since the
    // standard one is shared.
    Run(51);
    EXPECT_NEAR(doll->Get<MeshRenderer>()->SharedMaterial().colour.g, 0.5f, 1e-3f);
    EXPECT_EQ(Material::Standard().colour.g, 1);
}

TEST_F(AnimationTest, PlaysWithoutAClipThatCannotBeLoaded) {
    Problems problems;
    Template::AddText("folder Test\nPuppet\n    + Animation clips=Test/Missing,Test/Hop auto=0\n    Body\n", problems);
    SceneObject& puppet = Resources::Load<Template>("Test/Puppet")->Instantiate();
    // No default clip is named and the first in the list is missing, so Play has to find Hop.
    ASSERT_TRUE(puppet.Get<Animation>()->Play());
    Run(100);
    EXPECT_NEAR(puppet.Child("Body")->LocalPosition().y, 2, 0.1f);
}

TEST(AnimationClip, MistakesAreToldWithTheirLines) {
    Problems problems;
    Template::AddText(R"(folder Test
Bad = AnimationClip
    parts
        - Body up="0 1"
        - Body at="0 1,2 1 3,4"
        - Body at="1 0 .5 1"
        - Body turn="0 0 1 5 quickly"
)",
                      problems);
    Template::CheckAll(problems);
    // Keeps the problems found in this text alone, as CheckAll may report others.
    std::erase_if(problems.lines, [](const std::string& line) { return line.rfind("text:", 0) != 0; });
    ASSERT_EQ(problems.lines.size(), 4u);
    for (int i = 0; i < 4; ++i) EXPECT_EQ(problems.lines[i].substr(0, 7), "text:" + std::to_string(i + 4) + ":");
}

}  // namespace engine
