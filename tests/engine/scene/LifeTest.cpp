#include <gtest/gtest.h>
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

using namespace engine;

namespace {

struct Step {
    struct Description;
    Vec3 position{0};
};
DESCRIBE_RECORD(Step) { Field("position", &Step::position); }

struct Counter : Component {
    struct Description;
    void Update() override { ++steps; }
    int steps = 0;
    std::vector<Step> route;
    Event<int> heard;
    Callback<> next;
    Ref<Counter> other;
    void Reset() { steps = 0; }
    Routine Count() {
        for (;;) {
            co_await Frames{};
            ++steps;
        }
    }
};
DESCRIBE(Counter) {
    Field("steps", &Counter::steps);
    Field("route", &Counter::route);
    Field("heard", &Counter::heard);
    Field("next", &Counter::next);
    Field("other", &Counter::other);
    Operation("Reset", &Counter::Reset);
    Operation("Count", &Counter::Count);
}

}  // namespace

TEST(Life, AComponentGetsItsSteps) {
    Counter& counter = world.Create("counter").Add<Counter>();
    world.Frame(0.1f);
    EXPECT_EQ(counter.steps, 1);
    world.Clear();
}
