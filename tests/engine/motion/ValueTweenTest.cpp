/*
 * Runs tweens on objects of the shared world and checks which values and ends they report. A
 * Receiver collects what it is told, and Run moves the world on in frames of 0.03 s, without which
 * no value arrives. The cases cover running to the end, stopping by name, restarting from the end
 * callback and losing the owner.
 */
#include <gtest/gtest.h>
#include <functional>
#include "engine/motion/ValueTween.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

/// Records what a tween reports.
struct Receiver : Object {
    void OnValue(float value) { values.push_back(value); }
    void OnPoint(Vec3 point) { values.push_back(point.y); }
    void OnEnd() {
        ++ends;
        if (atEnd) atEnd();
    }
    void Start(SceneObject& owner, float seconds = 0.1f) {
        ValueTween::Start(owner, "rise", 1, 2, seconds, Ease::quadOut, {this, &Receiver::OnValue}, {this, &Receiver::OnEnd});
    }
    std::vector<float> values;
    int ends = 0;
    std::function<void()> atEnd;
};

class ValueTweenTest : public testing::Test {
protected:
    // This body runs before the members are destroyed, so the world is emptied while both
    // receivers still exist.
    ~ValueTweenTest() override { world.Clear(); }
    void Run(int frames) {
        for (int i = 0; i < frames; ++i) world.Frame(0.03f);
    }
    SceneObject& one = world.Create("one");
    SceneObject& other = world.Create("other");
    Receiver first, second;
};

}  // namespace

TEST_F(ValueTweenTest, TellsEveryValueAndEndsExactly) {
    one.SetActive(false);  // hidden things go on
    first.Start(one);
    EXPECT_TRUE(first.values.empty()) << "not inside the call";
    Run(6);
    // The frames reach 0.03, 0.06, 0.09 and 0.12 s, and the fourth passes the length of 0.1 s. At
    // 0.3 of the way quadOut gives 1 - 0.7 * 0.7 = 0.51, hence 1.51.
    ASSERT_EQ(first.values.size(), 4u);
    EXPECT_NEAR(first.values[0], 1.51f, 1e-4f);
    EXPECT_EQ(first.values.back(), 2);
    EXPECT_EQ(first.ends, 1);
    // Start and goal are equal, so the easing cannot change the value; 0.05 s takes two frames.
    ValueTween::Start(one, "drop", Vec3(3), Vec3(3), 0.05f, Ease::bounceOut, {&second, &Receiver::OnPoint});
    Run(3);
    EXPECT_EQ(second.values, (std::vector<float>{3, 3}));
}

TEST_F(ValueTweenTest, OneStopEndsAllOfTheName) {
    first.Start(one);
    second.Start(other);
    Run(1);
    EXPECT_EQ(second.values.size(), 1u) << "starting one does not stop the other";
    ValueTween::Stop("rise");
    Run(6);
    EXPECT_EQ(first.values.size() + second.values.size(), 2u);
    EXPECT_EQ(first.ends + second.ends, 0);
}

TEST_F(ValueTweenTest, EndsMayStartItAgainOrStopIt) {
    first.atEnd = [&] {
        if (first.ends == 1) first.Start(one);
    };
    first.Start(one);
    Run(20);
    EXPECT_EQ(first.ends, 2);
    // Two runs of four values each.
    EXPECT_EQ(first.values.size(), 8u);
    first.atEnd = [] { ValueTween::Stop("rise"); };
    first.Start(one);
    second.Start(one);
    Run(20);
    EXPECT_EQ(first.ends, 3);
    EXPECT_EQ(second.ends, 0) << "its last value comes later in the same frame";
}

TEST_F(ValueTweenTest, EndsWithItsOwner) {
    first.Start(one, 10);
    Run(1);
    world.Destroy(one);
    Run(3);
    EXPECT_EQ(first.values.size(), 1u);
    EXPECT_EQ(first.ends, 0);
}

}  // namespace engine
