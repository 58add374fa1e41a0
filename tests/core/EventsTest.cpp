/*
 * Checks how game events travel: EventCreator fills a payload, G::DispatchEvent hands it to the
 * dispatcher in G::ED, the listeners hear it in the order they were added, and the payload is
 * reset afterwards. The fixture's listeners write their letters to one shared string, from which
 * the tests read who was called and when. Payloads are reused objects, so a reference to one stays
 * readable after the dispatch but no longer holds its data.
 */
#include <gtest/gtest.h>
#include "core/G.h"
#include "core/events/EventCreator.h"

using namespace pimlo;
using enum PimloEventType;

namespace {

/// Appends its name to `heard` for each event, then calls `then`.
struct Ear : engine::Object {
    Ear(std::string& heard, char name) : heard(heard), name(name) {}
    void Hear(EGameEvent& e) {
        heard += name;
        if (then) then(e);
    }
    std::string& heard;
    char name;
    // Empty unless a test sets it, and calling an empty std::function throws, hence the check in
    // Hear.
    std::function<void(EGameEvent&)> then;
};

/// Three listeners for the end of a game, and a fourth that tests can add.
struct Events : testing::Test {
    Events() {
        G::ED = std::make_unique<EventDispatcher>();
        for (Ear* ear : {&a, &b, &c}) G::ED->AddEventListener(GAME_OVER, ear, &Ear::Hear);
    }
    // Runs before the members are destroyed, so the dispatcher goes while its listeners still
    // exist.
    ~Events() { G::ED = nullptr; }
    void Raise() { G::DispatchEvent(EventCreator::GameOverEvent({1, 2, 3}, TYPE_GAMEOVER::falling)); }

    std::string heard;
    Ear a{heard, 'a'}, b{heard, 'b'}, c{heard, 'c'}, d{heard, 'd'};
};

}  // namespace

TEST_F(Events, ReachEveryListenerOnceInOrder) {
    // Adding the same listener again must not make it heard twice: "abc", not "abca".
    G::ED->AddEventListener(GAME_OVER, &a, &Ear::Hear);
    Raise();
    EXPECT_EQ(heard, "abc");
}

TEST_F(Events, ListenersMayComeAndGoDuringTheDispatch) {
    // The first round gives "abd": c is removed before its turn and stays silent, while d is added
    // and still heard in the same round. The second round adds "bd".
    a.then = [&](EGameEvent&) {
        G::ED->RemoveEventListener(GAME_OVER, &a, &Ear::Hear);
        G::ED->RemoveEventListener(GAME_OVER, &c, &Ear::Hear);
        G::ED->AddEventListener(GAME_OVER, &d, &Ear::Hear);
    };
    Raise();
    EXPECT_EQ(heard, "abd");
    Raise();
    EXPECT_EQ(heard, "abdbd");
    for (Ear* ear : {&b, &d}) G::ED->RemoveEventListener(GAME_OVER, ear, &Ear::Hear);
    EXPECT_FALSE(G::ED->HasEventListener(GAME_OVER));
}

TEST_F(Events, AListenerThatDiedIsNotCalled) {
    {
        // Dies at the end of the block without being removed, so the dispatcher has to notice that
        // by itself.
        Ear dead{heard, 'x'};
        G::ED->AddEventListener(GAME_OVER, &dead, &Ear::Hear);
    }
    Raise();
    EXPECT_EQ(heard, "abc");
}

TEST_F(Events, NestedOnesHaveTheirOwnPayloadAndSceneChangesSparePayloadsUnderWay) {
    EGameEvent* outer = nullptr;
    a.then = [&](EGameEvent& e) {
        outer = &e;
        // The outer payload is still in use, so the creator must hand out another one. Clear()
        // then resets this idle payload but leaves the outer one intact, which b confirms later in
        // the same dispatch.
        EGameEvent& inner = EventCreator::GameOverFxEvent({}, TYPE_GAMEOVER::exit);
        EXPECT_NE(&inner, outer);
        EventCreator::Clear();  // as a scene change does, here from within a listener
        EXPECT_EQ(inner.type, None);
    };
    b.then = [&](EGameEvent& e) {
        EXPECT_EQ(e.type, GAME_OVER);
        EXPECT_EQ(e.gameoverType, TYPE_GAMEOVER::falling);
    };
    Raise();
    EXPECT_EQ(heard, "abc");
    EXPECT_EQ(outer->type, None);
    EXPECT_FALSE(outer->isUsing);
    EXPECT_EQ(outer->pos, engine::Vec3(0));
}

TEST_F(Events, APayloadIsFreeUntilItsDispatch) {
    // Nothing is dispatched between the two calls, so the second reuses the object and overwrites
    // its total of 10 with 3. Dispatch a payload before making another one.
    EScoreEvent& first = EventCreator::ScoreEvent({}, 10, 5);
    EScoreEvent& second = EventCreator::CoinEvent({}, 3, 1);
    EXPECT_EQ(&first, &second);
    EXPECT_EQ(first.total, 3);
    G::DispatchEvent(second);  // reset even without a listener
    EXPECT_EQ(second.type, None);
    EXPECT_EQ(second.total, -1);
}

TEST_F(Events, BigPickupsHaveTheirOwnIds) {
    using enum TYPE_ITEM;
    struct Case {
        EHitItemEvent& (*make)(engine::Vec3, TYPE_ITEM);
        TYPE_ITEM item;
        PimloEventType id;
        bool isBig;
    };
    // Big coins and big scores have event ids of their own, but a big battery keeps BATTERY and
    // differs only in isBig.
    for (const Case& pick :
         {Case{EventCreator::HitCoinEvent, coin, COIN, false}, Case{EventCreator::HitCoinEvent, coinBig, BIG_COIN, true},
          Case{EventCreator::HitScoreEvent, scoreBig, BIG_SCORE, true}, Case{EventCreator::HitScoreEvent, score, SCORE, false},
          Case{EventCreator::HitBatteryEvent, batteryBig, BATTERY, true}}) {
        EHitItemEvent& e = pick.make({}, pick.item);
        EXPECT_EQ(e.type, pick.id);
        EXPECT_EQ(e.isBig, pick.isBig);
        EXPECT_EQ(e.itemType, pick.item);
    }
}

TEST_F(Events, BetweenScenesNobodyHearsThem) {
    G::ED = nullptr;
    Raise();
    EXPECT_EQ(heard, "");
}
