/*
 * Starts the game's effects, through events or by direct calls to GameFX, and counts the copies
 * that the object pool has given out. Go moves time on, and Shown tells how many copies of one
 * effect stand at the moment. The fixture sets up the dispatcher, the quality and the timer before
 * it loads GameFX and calls its Init.
 */
#include <gtest/gtest.h>
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/time/CTSDeltaTimer.h"
#include "data/pools/ObjectPool.h"
#include "data/storage/UserStorage.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "engine/ui/Label.h"
#include "world/effects/AlertInGame.h"
#include "world/effects/GameFX.h"

using namespace pimlo;
using engine::SceneObject;
using engine::world;

namespace {

/// The game's real effects in an otherwise empty scene.
struct Effects : testing::Test {
    Effects() {
        G::ED = std::make_unique<EventDispatcher>();
        UserStorage::Setting::gameQuality = UserStorage::QUALITY_HIGH;
        G::gameQuality = UserStorage::QUALITY_HIGH;
        CTSDeltaTimer::Init();
        Game::isReady = true;
        fx = engine::Resources::Load<engine::Template>("Game/_GamePlayFX")->Instantiate().Get<GameFX>();
        fx->Init();
    }
    // The scene is cleared first, so that its objects can still reach the dispatcher while they
    // are destroyed.
    ~Effects() {
        world.Clear();
        G::ED = nullptr;
        Game::isReady = false;
    }
    static void Go(float seconds) {
        // Twenty frames make a second. Adding 0.5 rounds to the nearest frame, so 3.2 seconds give
        // 64 frames even if the product falls just below that.
        for (int frames = int(seconds * 20 + 0.5f); frames > 0; frames--) world.Frame(0.05f);
    }
    static int Shown(const char* name) {
        return ObjectPool::CountSpawned(*engine::Resources::Load<engine::Template>(std::string("Game/Effects/") + name));
    }

    GameFX* fx;
};

}  // namespace

TEST_F(Effects, EventsShowWhatTheQualityAllows) {
    auto raiseAll = [] {
        G::DispatchEvent(EventCreator::HitCoinEvent({1, 2, 3}, TYPE_ITEM::coin));
        G::DispatchEvent(EventCreator::IgnoreObstacleEvent({1, 2, 3}, 1, 1));
        G::DispatchEvent(EventCreator::ActionTurnEvent({1, 2, 3}, int(ACTION_RESULT::great), 10, false));
    };
    // Normal quality drops the coin effect and low quality the one for ignored obstacles too,
    // while the turn sign stays. The 1.5 seconds at the end of a round let the effects return to
    // the pool, so the next round counts from zero.
    struct {
        float quality;
        int coins, ignored, turns;
    } const cases[]{{UserStorage::QUALITY_HIGH, 1, 1, 1}, {UserStorage::QUALITY_NORMAL, 0, 1, 1}, {UserStorage::QUALITY_LOW, 0, 0, 1}};
    for (const auto& item : cases) {
        SCOPED_TRACE(item.quality);
        G::DispatchEvent(EventCreator::ChangeGameQuality(item.quality));
        raiseAll();
        EXPECT_EQ(Shown("GetCoin"), item.coins);
        EXPECT_EQ(Shown("ObstacleIgnore"), item.ignored);
        EXPECT_EQ(Shown("SignBest"), item.turns);
        Go(1.5f);
        EXPECT_EQ(Shown("GetCoin") + Shown("ObstacleIgnore") + Shown("SignBest"), 0);
    }
}

TEST_F(Effects, OnlySomeEndsOfARunAreADeathAndAPauseHoldsThem) {
    G::DispatchEvent(EventCreator::GameOverEvent({0, 0, 0}, TYPE_GAMEOVER::emptyEnergy));
    EXPECT_EQ(Shown("InstantDeath"), 0);
    G::DispatchEvent(EventCreator::GameOverEvent({0, 0, 0}, TYPE_GAMEOVER::falling));
    EXPECT_EQ(Shown("InstantDeath"), 1);
    // Five seconds are more than the 3.2 that end the effect below, so it is the pause that keeps
    // it.
    Game::isPaused = true;
    Go(5);
    EXPECT_EQ(Shown("InstantDeath"), 1);
    Game::isPaused = false;
    Go(3.2f);
    EXPECT_EQ(Shown("InstantDeath"), 0);
}

TEST_F(Effects, ACarShowsOneTrailAndNobodyTakesAnothersAway) {
    SceneObject &car = world.Create("Car"), &ghost = world.Create("Ghost");
    fx->AddTrail(TYPE_ITEM::magnet, car, 0);
    fx->AddTrail(TYPE_ITEM::magnet, car, 0);
    EXPECT_EQ(Shown("TrailMagnet"), 1);
    fx->RemoveTrail(TYPE_ITEM::shield, car);
    EXPECT_EQ(Shown("TrailMagnet"), 1);
    // Here none stands for whatever trail the car has, while a type that it does not have changes
    // nothing.
    fx->RemoveTrail(TYPE_ITEM::none, car);
    EXPECT_EQ(Shown("TrailMagnet"), 0);

    fx->AddTrail_Fever(car, 9);
    fx->AddTrail_Fever(car, 9);
    // The fever trail stays when a giant one is asked for on the same car. After the car's trails
    // are removed, the one giant trail left is the ghost's.
    fx->AddTrail_Giant(car, 9);
    fx->AddTrail_Giant(ghost, 9);
    EXPECT_EQ(Shown("TrailFever"), 1);
    fx->RemoveTrail(TYPE_ITEM::none, car);
    EXPECT_EQ(Shown("TrailFever"), 0);
    EXPECT_EQ(Shown("TrailGiant"), 1);

    fx->AddTrail_FeverGhost(car, 0.2f);
    Go(0.5f);                           // gone by itself
    fx->AddTrail_FeverGhost(ghost, 0);  // may get the same pooled copy
    // The car's trail has already run out, so this call must not touch the copy that now belongs
    // to the ghost.
    fx->RemoveTrail_FeverGhost(car);
    EXPECT_EQ(Shown("TrailFeverGhost"), 1);
}

TEST_F(Effects, ThreeAlertsStandAtOnceTheNewestLowest) {
    SceneObject& anchor = world.Create("Anchor");
    for (TYPE_ITEM type : {TYPE_ITEM::fever, TYPE_ITEM::shield, TYPE_ITEM::magnet, TYPE_ITEM::giant}) {
        // An alert is given 10 seconds and just 1.6 pass in the whole loop, so it is the fourth
        // alert, not time, that drives one out.
        fx->ShowItemAlert(type, anchor, 10);
        Go(0.4f);
    }
    std::vector<float> heights;
    for (AlertInGame* alert : anchor.GetAllBelow<AlertInGame>()) heights.push_back(alert->Owner().LocalPosition().y);
    // Sorting makes the check independent of the order in which the alerts are found.
    std::ranges::sort(heights);
    ASSERT_EQ(heights.size(), 3u);
    EXPECT_NEAR(heights[0], 210, 1);
    EXPECT_NEAR(heights[1], 420, 1);
    EXPECT_NEAR(heights[2], 605, 1);
    fx->HideItemAlert();
    EXPECT_EQ(Shown("ItemAlert"), 0);
}

TEST_F(Effects, NumbersAreWrittenWithTheirSign) {
    SceneObject& anchor = world.Create("Anchor");
    fx->PlayNormalScores(100, anchor, {0, 0, 0});
    fx->PlayNormalScores(150, anchor, {0, 0, 0});
    fx->PlayBatteryLoss(-2, anchor);
    std::vector<std::string> texts;
    for (engine::Label* label : anchor.GetAllBelow<engine::Label>()) texts.push_back(label->Text());
    // The second score does not replace the first. A battery loss of -2 is written as -1 with a
    // heart, so the text is not the raw number.
    EXPECT_EQ(texts, (std::vector<std::string>{"+100", "+150", "-1 ❤️"}));
}
