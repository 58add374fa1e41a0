// Items that a car picks up.
#include "Allocations.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventDispatcher.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/motion/Animation.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "hazards/items/FieldItems.h"
#include "hazards/items/ItemActionManager.h"
#include "hazards/items/RandomBoxItemRepository.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/car/TestCar.h"
#include "modes/counting/ScoreManager.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "net/records/people/DCar.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DFieldItem.h"
#include "world/timing/CTSAnimation.h"
#include "world/track/TrackManager.h"

using namespace pimlo;
using engine::Vec3;
using engine::world;
using enum PimloEventType;

/// A car on a long road. `purse` records the items that it picks up.
struct ItemTest : TestCar {
    // The purse listens to six event types. An item that reports itself by another one, such as
    // PICKABLE, leaves no trace in it.
    ItemTest() {
        Road({0, 0, 0}, 0, 60);
        RandomBoxItemRepository::instance().Init();
        for (PimloEventType type : {SCORE, BIG_SCORE, COIN, BIG_COIN, BATTERY, FIELD_ITEM}) {
            G::ED->AddEventListener(type, &purse, &Purse::Hear);
        }
    }
    ItemBase& Put(const char* name, Vec3 at) {
        SceneObject* object = ResourceAssetService::CreateGameObject(track, std::string("GameKit/Items/") + name);
        object->SetPosition(at);
        return *object->Get<ItemBase>();
    }

    struct Purse : engine::Object {
        // Room is reserved beforehand because PickingUpAsksForNoMemory counts allocations while
        // the purse is being filled.
        Purse() { items.reserve(99), times.reserve(99); }
        void Hear(EHitItemEvent& e) {
            items.push_back(e.itemType);
            times.push_back(world.time);
        }
        std::vector<TYPE_ITEM> items;
        std::vector<double> times;
    } purse;
};

/// Coins lie one block apart, and a car passes one block per beat of the music (138 per minute).
TEST_F(ItemTest, ARowOfCoinsIsHeardInTime) {
    // Eight coins from -4 to -11. The drive below ends at -13, when the last has been passed.
    for (int i = 0; i < 8; ++i) Put("PI_Coin", {0, 0.4f, -4.f - float(i)});
    Start();
    ASSERT_TRUE(DriveUntil([&] { return car->Position().z < -13; }));
    ASSERT_EQ(purse.items.size(), 8u);
    // At 138 beats a minute the gap is 60 / 138, about 0.435 s. The tolerance of 0.02 s is little
    // more than one frame.
    for (std::size_t i = 1; i < 8; ++i) EXPECT_NEAR(purse.times[i] - purse.times[i - 1], 60 / 138., 0.02);
}

TEST_F(ItemTest, EachTellsWhatItIsAndIsGone) {
    using enum TYPE_ITEM;
    const struct {
        const char* name;
        TYPE_ITEM type;
    } cases[]{{"PI_Coin", coin},         {"PI_Coin_Big", coinBig},       {"PI_Score", score},        {"PI_Score_Big01", scoreBig},
              {"PI_Battery", battery},   {"PI_Battery_Big", batteryBig}, {"PI_ItemFever", fever},    {"PI_ItemShield", shield},
              {"PI_ItemMagnet", magnet}, {"PI_ItemGiant", giant},        {"PI_ItemScore2X", score2x}};
    Start();
    for (const auto& [name, type] : cases) {
        purse.items.clear();
        // Brings the car back to the origin, since each item lies at -3 and would otherwise be
        // behind it.
        param->Revive(car->Owner(), TYPE_REVIVE::none, Vec3(0), engine::noRotation, 0);
        ItemBase& item = Put(name, {0, 0.4f, -3});
        ASSERT_TRUE(DriveUntil([&] { return !item.Owner().IsActive(); })) << name;
        // Compares the whole list: the right type must be there, once and with nothing beside it.
        EXPECT_EQ(purse.items, std::vector{type}) << name;
    }
}

/// Some roads cannot be driven without the giant.
TEST_F(ItemTest, TheGiantIsThereAgainAfterARevive) {
    // Put down once, before the loop. In the second life the same object has to be active again,
    // or the drive finds it gone at once and the purse stays empty.
    ItemBase& giant = Put("PI_ItemGiant", {0, 0.4f, -3});
    Start();
    for (const char* life : {"first", "second"}) {
        purse.items.clear();
        ASSERT_TRUE(DriveUntil([&] { return !giant.Owner().IsActive(); })) << life;
        EXPECT_EQ(purse.items, std::vector{TYPE_ITEM::giant}) << life;
        car->ProcDead(TYPE_GAMEOVER::falling);
        car->Revive(TYPE_REVIVE::none);
        // The second life has to be driven in running game time, so the pause flag is cleared
        // here.
        Game::isPaused = false;
    }
}

TEST_F(ItemTest, WhatMissionsAskForIsNoItemOfTheCar) {
    ItemBase& key = Put("PI_ItemKeyA", {0, 0.4f, -3});
    Start();
    car->UseItem(TYPE_ITEM::magnet);
    // The magnet must not widen the reach of a key. A coin grows to 1.5 in the magnet test below.
    EXPECT_FLOAT_EQ(key.Owner().Get<engine::SphereCollider>()->Radius(), 0.32f);
    purse.items.clear();
    ASSERT_TRUE(DriveUntil([&] { return !key.Owner().IsActive(); }));
    // A key is announced as PICKABLE and must not reach the purse.
    EXPECT_EQ(Heard(PICKABLE), 1);
    EXPECT_TRUE(purse.items.empty());
}

TEST_F(ItemTest, FliesToTheCarInGameTime) {
    ItemBase& item = Put("PI_Coin", {3, 0, 0});
    Start();
    // The car is held at the origin so that the coin has a fixed target and its path can be worked
    // out.
    Game::carPaused = true;
    param->move->Pause();
    Frame();
    // Starts the flight directly, as the coin lies 3 to the side and the car would not touch it.
    item.DoGet(car->Owner());
    Drive(0.9f);
    const Vec3 halfway = item.Position();
    // The flight slows down like a sine. Halfway the angle is 45 degrees, so 3 * (1 - 0.707) =
    // 0.88 is left of the 3 blocks.
    EXPECT_NEAR(halfway.x, 3 * (1 - std::sin(engine::ToRadians(45))), 0.1f);
    Game::isPaused = true;
    Drive(3);
    EXPECT_EQ(item.Position(), halfway);
    Game::isPaused = Game::carPaused = false;
    ASSERT_TRUE(DriveUntil([&] { return item.Position().x < 0.21f; }));
    // Reaching the car does not end it: the coin must still be there three frames later and be
    // gone half a second after that.
    Frame(3);
    EXPECT_TRUE(item.Owner().IsActive()) << "it hops";
    Drive(0.5f);
    EXPECT_FALSE(item.Owner().IsActive());
}

/// A fast car moves so far in one frame that the item could overshoot it and swing back.
TEST_F(ItemTest, ReachesTheFastestCarOnce) {
    ItemBase& item = Put("PI_Coin", {0, 0.4f, -9});
    Start();
    param->move->lockSpeed = 20;
    // Beyond its own place at -9 the coin is already being carried along in front of the car.
    ASSERT_TRUE(DriveUntil([&] { return item.Position().z < -9; }));
    float last = item.Position().z;
    // Ends with either outcome, a coin that turns back towards positive z or one that is gone. The
    // check afterwards tells which it was.
    ASSERT_TRUE(DriveUntil([&] {
        const bool swingsBack = item.Position().z > last;
        last = item.Position().z;
        return swingsBack || !item.Owner().IsActive();
    }));
    EXPECT_FALSE(item.Owner().IsActive());
}

// ---- random boxes

TEST_F(ItemTest, ARandomBoxHoldsWhatTheMapSaysOrChance) {
    using enum TYPE_ITEM;
    // In the first case the number in the map wins, even against a set result and a sure failure.
    // With 0 the set result counts, and without one the draw from the field items. The numbers 9
    // and -1 name no item and give nothing, although a giant is set.
    const struct {
        int holds;  // number in the map; 0 = random
        TYPE_ITEM result;
        float failure;
        std::vector<TYPE_ITEM> given;
    } cases[]{{4, giant, 1, {magnet}}, {0, none, 0, {battery}}, {0, giant, 0, {giant}},      {0, giant, 1, {}},
              {9, giant, 0, {}},       {-1, giant, 0, {}},      {0, scoreBig, 0, {scoreBig}}};  // scoreBig has no model
    // With a battery as the only entry, the random draw has a certain outcome.
    Game::fieldItems = {std::make_shared<DFieldItem>(DFieldItem{battery, 1, 0})};
    Start();
    param->energy->Reset(1);
    for (const auto& [holds, result, failure, given] : cases) {
        purse.items.clear();
        param->Revive(car->Owner(), TYPE_REVIVE::none, Vec3(0), engine::noRotation, 0);
        param->setting->randomItemResult = result;
        param->setting->randomItemFailProb = failure;
        ItemBase& box = Put("PI_ItemRandomBox", {0, 0.4f, -3});
        // Set before the car arrives, because the box gives out its item on contact.
        static_cast<FieldItemRandomBox&>(box).randomType = TYPE_RANDOM_ITEM(holds);
        ASSERT_TRUE(DriveUntil([&] { return !box.Owner().IsActive(); }));
        EXPECT_EQ(purse.items, given) << holds << " " << engine::EnumName(result);
    }
}

// ---- items with a duration

TEST_F(ItemTest, AMagnetReachesFartherAndThenAsFarAsTheCarDoes) {
    // At 1.2 to the side the coins are out of ordinary reach, which is 0.3 at the end of this
    // test, and within the magnet's 1.5.
    ItemBase& beside = Put("PI_Coin", {1.2f, 0.4f, -6});
    Put("PI_Coin", {1.2f, 0.4f, -12});
    Start();
    param->setting->colliderScaleIncr = 0.5f;
    car->UseItem(TYPE_ITEM::magnet, 3);
    EXPECT_FLOAT_EQ(beside.Owner().Get<engine::SphereCollider>()->Radius(), 1.5f);
    game->mgrTrack->CreateItem(TYPE_ITEM::coin, {1.2f, 0.4f, -7}, track);  // as when an obstacle turns into a coin
    // In 3 s the car gets to about -7. The magnet therefore fetches the coins at -6 and -7 and has
    // ended before the one at -12, which makes two of three. The coin at -7 was made after the
    // magnet began and must have its reach as well.
    ASSERT_TRUE(DriveUntil([&] { return car->Position().z < -15; }));
    EXPECT_EQ(Heard(COIN), 2);
    EXPECT_EQ(Heard(END_MAGNET), 1);
    // A coin made after the end must start with the small radius again.
    EXPECT_FLOAT_EQ(Put("PI_Coin", Vec3(9)).Owner().Get<engine::SphereCollider>()->Radius(), 0.3f);
}

TEST_F(ItemTest, ASecondOneOfAKindWorksForItsWholeTime) {
    Start();
    param->setting->itemTime[int(TYPE_ITEM::score2x)] = 2;
    param->setting->itemTimeScaleIncr = 0.5f;
    // The time grows by half: 2 * 1.5 = 3. A time given by the caller is scaled as well, so 1
    // becomes 1.5 below.
    EXPECT_EQ(car->UseItem(TYPE_ITEM::score2x), 3);
    Drive(2);
    EXPECT_EQ(car->UseItem(TYPE_ITEM::score2x, 1), 1.5f);
    EXPECT_EQ(car->UseItem(TYPE_ITEM::score2x), 3);
    // The second and the third use each end the one before them; the third is still running.
    EXPECT_EQ(Heard(END_SCORE2x), 2) << "each begins anew";
    Game::isPaused = true;
    Drive(9);
    Game::isPaused = false;
    // Together with the next 0.2 s this makes 3.1 s, just over the full 3. The 9 s of pause do not
    // count.
    Drive(2.9f);
    EXPECT_TRUE(game->mgrScore->doubleScore);
    Drive(0.2f);
    EXPECT_FALSE(game->mgrScore->doubleScore);
    // -1 tells the caller that nothing was started.
    EXPECT_EQ(car->mgrAction->Create(TYPE_ITEM::fever, 2), -1) << "others see to that one";
}

/// Coins that replace obstacles come from a pool and must be reset.
TEST_F(ItemTest, LooksNewWhenItIsUsedAgain) {
    Start();
    // The second round asks for a coin after the first has been picked up, so the pool can hand
    // out the used one.
    for (int i = 0; i < 2; ++i) {
        param->Revive(car->Owner(), TYPE_REVIVE::none, Vec3(0), engine::noRotation, 0);
        game->mgrTrack->CreateItem(TYPE_ITEM::coin, {0, 0.4f, -3}, track);
        SceneObject& coin = *track->ChildWithTag("coin");
        // Stops before the car reaches the coin. A scale or height left over from the last pick-up
        // would show here.
        Drive(0.5f);
        const SceneObject& look = *coin.Child("Model/Look");
        EXPECT_NEAR(look.WorldScale().x, 1, 0.01f);
        EXPECT_NEAR(look.Position().y, 0.4f, 0.01f);
        ASSERT_TRUE(DriveUntil([&] { return !coin.IsActive(); }));
    }
    EXPECT_EQ(Heard(COIN), 2);
}

TEST_F(ItemTest, ThoseFromRandomBoxesLookNewToo) {
    using enum TYPE_ITEM;
    Start();
    Drive(0.5f);
    for (TYPE_ITEM type : {battery, fever, giant, score2x, magnet, shield}) {
        // The second round asks for the same type once the first item is done, which is when a
        // used one can come back.
        for (int i = 0; i < 2; ++i) {
            ItemBase& item = *RandomBoxItemRepository::instance().GetItem(type, car->Position() + Vec3(0, 0.4f, -1));
            item.DoGet(car->Owner());
            Frame(2);
            // Two frames into the flight the model must have nearly its full size. One that was
            // left shrunken would fly unseen.
            EXPECT_GT(item.Owner().Child("Model/Look")->WorldScale().x, 0.8f) << engine::EnumName(type) << i;
            ASSERT_TRUE(DriveUntil([&] { return !item.Owner().IsActive(); }));
        }
    }
}

TEST_F(ItemTest, FruitIsAsTheCharacterLikesItAndMovesAsAllDo) {
    // G::ME is shared by all tests, so the user from before is kept and put back at the end.
    const auto before = G::ME;
    G::ME = std::make_shared<DUserMe>();
    G::ME->car = std::make_shared<DCar>();
    // Chosen before the fruit is put down, so that its model can go by it.
    G::ME->car->scoreItemId = 2;
    SceneObject& fruit = Put("PI_Score", {0, 0.4f, -3}).Owner();
    fruit.GetBelow<engine::Animation>()->SetCulling(engine::Animation::Culling::alwaysAnimate);
    Start();
    Frame(3);
    fruit.GetBelow<CTSAnimation>()->TurnOn();  // otherwise it is only animated while visible
    SceneObject& look = *fruit.Child("Model/Look");
    EXPECT_TRUE(look.Child("Look")) << "the other model";
    const float turned = look.LocalEuler().y;
    Drive(0.3f);
    EXPECT_NE(look.LocalEuler().y, turned);
    // The checks above use EXPECT, which lets the test go on after a failure and still get here.
    G::ME = before;
}

TEST_F(ItemTest, PickingUpAsksForNoMemory) {
    for (int i = 0; i < 20; ++i) Put("PI_Coin", {0, 0.4f, -4.f - float(i)});
    Start();
    // The first six coins are a warm-up in which lists and pools may still grow. The twelve after
    // them must manage without a single allocation.
    ASSERT_TRUE(DriveUntil([&] { return Heard(COIN) == 6; }));
    const std::size_t before = Allocations();
    ASSERT_TRUE(DriveUntil([&] { return Heard(COIN) == 18; }));
    EXPECT_EQ(Allocations(), before);
}
