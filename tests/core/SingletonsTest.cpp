/*
 * Checks singleton components, which are created on first use or taken from the scene if one
 * stands there, and a cache that drops its least recently read entry when full. The singletons
 * live in the global world, so their tests clear it before and after.
 */
#include <gtest/gtest.h>
#include <string>
#include "core/singletons/LRUCache.h"
#include "core/singletons/SingletonMB.h"
#include "engine/template/Describe.h"

using namespace pimlo;
using engine::world;

namespace pimlo::test {

struct Keeper : SingletonMB<Keeper> {
    struct Description;
};
struct Guest : SingletonMB2<Guest> {
    struct Description;
};
DESCRIBE(Keeper) {}
DESCRIBE(Guest) {}

TEST(Singletons, AreMadeOnceAndLastAsLongAsTheyShould) {
    world.Clear();
    EXPECT_FALSE(Keeper::IsExistInstance());
    Keeper& keeper = Keeper::instance();
    EXPECT_EQ(keeper.Owner().name, "_Keeper");
    // Keeps the id rather than a reference, because this component is destroyed below and a new
    // one takes its place.
    engine::Id guest = Guest::instance().id;
    EXPECT_EQ(&Keeper::instance(), &keeper);
    EXPECT_EQ(Guest::instance().id, guest);

    world.DestroyNow(Guest::instance().Owner());
    EXPECT_FALSE(Guest::IsExistInstance());
    EXPECT_NE(Guest::instance().id, guest);
    world.Clear();
}

TEST(Singletons, OneThatStandsInTheSceneIsTaken) {
    world.Clear();
    Guest& placed = world.Create("Placed").Add<Guest>();
    EXPECT_EQ(&Guest::instance(), &placed);
    world.Clear();
}

TEST(LRUCache, ForgetsWhatWasNotReadForTheLongestTime) {
    LRUCache<std::string, std::string> cache(2);
    cache.Add("a", "1");
    cache.Add("b", "2");
    // This read makes "b" the oldest entry, so adding "c" to a cache of two drops "b".
    EXPECT_EQ(*cache.Get("a"), "1");
    cache.Add("c", "3");
    EXPECT_FALSE(cache.Has("b"));
    // Has() doesn't count as use either: "a" is still the next to go.
    EXPECT_TRUE(cache.Has("a"));

    cache.Add("a", "4");  // writing doesn't count as use, so "a" is still older than "c"
    cache.Add("d", "5");
    EXPECT_EQ(cache.Get("a"), nullptr);
    EXPECT_EQ(*cache.Get("c"), "3");

    cache.Add("d", "");
    // An empty value counts as absent for Has(), yet Get() still returns a pointer to it rather
    // than null.
    EXPECT_FALSE(cache.Has("d"));
    EXPECT_EQ(*cache.Get("d"), "");
}

}  // namespace pimlo::test
