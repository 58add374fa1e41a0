/*
 * Turns callbacks, routines and operations of a test component into words in the shared `story`.
 */
#include "engine/scene/Actor.h"
#include "engine/template/Describe.h"

using namespace engine;

Story story;

DESCRIBE(Actor) {
    FIELDS(stored);
    OPERATIONS(Set, Ping, Count);
}

void Actor::Say(const char* what, const std::function<void()>& then) {
    // Logged before the planted function runs, so its words come after.
    story.Tell(Owner().name + "." + what);
    Do(then);
}

Routine Actor::Count() {
    for (int i = 0;; ++i) {
        story.Tell(Owner().name + std::to_string(i));
        co_await Frames{};
    }
}
Routine Actor::TellAfter(int frames, std::string word) {
    co_await Frames{frames};
    story.Tell(word);
}
Routine Actor::TellLater(float seconds, std::string word) {
    co_await Seconds{seconds};
    story.Tell(word);
}

void SceneTest::TearDown() {
    // Clearing ends the remaining actors, which log again, so the story is emptied last.
    world.Clear();
    EXPECT_EQ(world.RoutineCount(), 0u);
    world.timeScale = 1;
    story.Take();
}

void SceneTest::Go(int frames) {
    while (frames--) world.Frame(1 / 60.f);
}
