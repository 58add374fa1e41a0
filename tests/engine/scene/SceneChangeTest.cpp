/*
 * Checks when one scene gives way to the next. SetUp adds three small scenes as template text; the
 * tests ask for one of them, let frames pass and read from the story in what order the objects
 * woke, ran and ended. LoadScene only notes the wish, and the change comes at the end of a frame.
 */
#include <gmock/gmock.h>
#include "engine/scene/Actor.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"

using namespace engine;

namespace {

struct Carrier : Component {
    struct Description;
    // Scene Two names itself here, so loading must cope with a circle of references.
    std::vector<Ref<Template>> cargo;
};
DESCRIBE(Carrier) { FIELDS(cargo); }

/// Loads another scene while its own is being activated.
struct Hurry : Component {
    struct Description;
    void Awake() override { world.LoadScene("One"); }
};
DESCRIBE(Hurry) {}

}  // namespace

class SceneChangeTest : public SceneTest {
protected:
    void SetUp() override {
        Problems problems;
        Template::AddText(R"(folder Scenes
One
    A
        + Actor
    last
Hasty
    C
        + Hurry
        + Actor
Two
    B
        + Actor
        + Carrier cargo=Scenes/One,Scenes/Two
)",
                          problems);
        EXPECT_THAT(problems.lines, testing::IsEmpty());
    }
};

TEST_F(SceneChangeTest, TheOldSceneRunsToTheFramesEndAndEndsFirst) {
    Actor &old = Make("old"), &kept = Make("kept", &world.Create("root"));
    world.Keep(kept.Owner());
    Go();
    story.Take();
    old.onUpdate = [] {
        EXPECT_TRUE(world.LoadScene("One"));
        story.Tell("runs");
    };
    Go();
    EXPECT_EQ(story.Take(), "runs old.off old.end A.awake A.on");
    EXPECT_EQ(world.ActiveScene(), "One");
    EXPECT_TRUE(kept.IsActive());
    EXPECT_NE(world.Find("last"), nullptr);

    // An unknown scene is refused at once and the current one simply runs on.
    EXPECT_FALSE(world.LoadScene("Nowhere"));
    Go();
    EXPECT_EQ(world.ActiveScene(), "One");
    EXPECT_EQ(story.Take(), "A.start");
}

TEST_F(SceneChangeTest, InTheBackgroundTheOldSceneRunsOn) {
    Make("old").onUpdate = [] { story.Tell("runs"); };
    EXPECT_TRUE(world.LoadSceneInBackground("Two"));
    // Loading is still under way after two frames and done in the third, so runs is told three
    // times.
    Go(2);
    EXPECT_TRUE(world.IsLoading());
    Go();
    EXPECT_EQ(world.ActiveScene(), "Two");
    EXPECT_EQ(story.Take(), "old.awake old.on old.start runs runs runs old.off old.end B.awake B.on");
}

TEST_F(SceneChangeTest, ASceneMayAskForTheNextWhileItWakes) {
    world.LoadScene("Hasty");
    Go();
    EXPECT_EQ(world.ActiveScene(), "Hasty");
    EXPECT_EQ(story.Take(), "C.awake C.on");
    // Hasty still gets a frame of its own, in which C starts, before One replaces it.
    Go();
    EXPECT_EQ(world.ActiveScene(), "One");
    EXPECT_EQ(story.Take(), "C.start C.off C.end A.awake A.on");
}
