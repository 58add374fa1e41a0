// How a car dies and comes back. Whatever happens to it, its run must end only once.
#include "core/G.h"
#include "core/Game.h"
#include "core/GameTypes.h"
#include "engine/scene/World.h"
#include "engine/ui/UiRoot.h"
#include "hazards/environment/EffectEnvironment.h"
#include "hazards/signs/gates/SignGates.h"
#include "modes/car/CarActor.h"
#include "modes/car/TestCar.h"
#include "modes/car/looks/AnimationManager.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/moves/TeleportParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/ReviveParam.h"
#include "modes/motion/states/StatusParam.h"
#include "net/records/goods/DPrice.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DGameResult.h"
#include "ui/PopupControl.h"

using namespace pimlo;
using engine::Vec3;
using engine::world;
using enum PimloEventType;

/// A car on a short road, whose player can buy revives.
struct CarDeath : TestCar {
    CarDeath() {
        G::ME = std::make_shared<DUserMe>();
        G::ME->car = std::make_shared<DCar>();
        G::ME->car->mid = 1;
        G::PRICE = std::make_shared<DPriceTable>();
        world.Create("UI Root").Add<engine::UiRoot>();
    }
    // Popups, player and prices are reached through statics and would otherwise last into the next
    // test.
    ~CarDeath() override {
        PopupControl::Clear();
        G::ME.reset();
        G::PRICE.reset();
    }

    // The energy is set last, after the second of driving, so that a case begins with exactly this
    // amount.
    void Begin(int energy) {
        Road({0, 0, 0}, 0, 20);
        Start();
        Drive(1);
        param->energy->Reset(energy);
    }
};

TEST_F(CarDeath, EveryWayEndsOnce) {
    enum End { byBattery, byItem, offered, over };
    // Coming back by battery takes 2 energy: 6 leave 4, and 3 leave 1, even if a free revive is at
    // hand. With exactly 2 nothing would be left to drive on, so a free revive is used, or else
    // the run is over with 0. A single 1 is kept while a revive is offered for sale. Leaving the
    // race skips all of this, whatever the car still has.
    struct {
        const char* name;
        TYPE_GAMEOVER cause;
        int energy, freeRevives, offers;
        bool canRevive;
        End end;
        int energyLeft;
    } const ways[]{
        {"a heart pays", TYPE_GAMEOVER::falling, 6, 0, 3, true, byBattery, 4},
        {"half a heart is left", TYPE_GAMEOVER::wrongRoad, 3, 1, 3, true, byBattery, 1},
        {"the last heart is not enough", TYPE_GAMEOVER::instanceDeath, 2, 0, 3, false, over, 0},
        {"but a free revive is", TYPE_GAMEOVER::instanceDeath, 2, 1, 3, true, byItem, 2},
        {"money may be", TYPE_GAMEOVER::falling, 1, 0, 3, true, offered, 1},
        {"nothing more to offer", TYPE_GAMEOVER::emptyEnergy, 0, 0, 0, true, over, 0},
        {"leaving costs nothing", TYPE_GAMEOVER::exit, 6, 1, 3, true, over, 6},
    };
    for (const auto& way : ways) {
        SCOPED_TRACE(way.name);
        Begin(way.energy);
        param->setting->reviveCountMax = way.freeRevives;
        param->revive->buyableCount = way.offers;
        rule.canRevive = way.canRevive;
        // The counts go on through the whole test, so each way compares with what was heard before
        // it.
        const int overs = Heard(GAME_OVER), batteries = Heard(BATTERY_REVIVE), revives = Heard(REVIVE);
        // If the second call were not ignored, a car with 6 energy would pay twice and have 2 left
        // instead of 4.
        for (int i = 0; i < 3; ++i) car->ProcDead(way.cause);  // several obstacles at once
        // After a free revive the car is alive again before the next call, so only the number of
        // revives is checked for this way.
        const bool comesBackAtOnce = way.end == byItem;
        if (!comesBackAtOnce) {
            EXPECT_EQ(Heard(GAME_OVER) - overs, way.end == over);
            EXPECT_EQ(Heard(BATTERY_REVIVE) - batteries, way.end == byBattery);
            // The three outcomes differ in two flags. By battery the game is paused and the car
            // not dead, with an offer it is paused and dead, and when the run is over it is dead
            // but not paused.
            EXPECT_EQ(Game::isPaused, way.end == byBattery || way.end == offered);
            EXPECT_EQ(car->isDead, way.end == over || way.end == offered);
            EXPECT_EQ(param->energy->remains, way.energyLeft);
        } else {
            EXPECT_EQ(Heard(REVIVE) - revives, 1);
        }
        // A car does not drive in a paused game, so the next Begin() needs this. Car and start
        // gate go because Start() makes new ones.
        Game::isPaused = false;
        world.DestroyNow(car->Owner());
        world.DestroyNow(*track->Child("start"));
    }
}

TEST_F(CarDeath, ComesBackWhereItPassedLast) {
    Begin(6);
    engine::SceneObject& place = world.Create("check", track);
    // At this time the car has come only about 2.3 blocks, and about 3.4 when it dies, so the
    // check at -5 cannot be mistaken for the place of death.
    place.Place({0, 0, -5}, engine::noRotation);
    SignCheck& check = place.Add<SignCheck>();
    car->OnEnterSignCheck(check);
    Drive(0.5f);
    car->ProcDead(TYPE_GAMEOVER::falling);
    EXPECT_FALSE(car->modelTransform->IsActive());
    car->Revive(TYPE_REVIVE::none);
    EXPECT_TRUE(car->modelTransform->IsActive());
    EXPECT_EQ(car->Position(), Vec3(0, 0, -5));
    // It comes back with 0.8 of its top speed, which is 1.84.
    EXPECT_FLOAT_EQ(param->move->speed, 0.8f * 2.3f);
    EXPECT_TRUE(param->status->IsMomentaryShield());
    Game::isPaused = false;
    Drive(1);
    // From -5 even a constant 1.84 would bring it to -6.84 in a second, so -6.5 only fails if it
    // hesitates.
    EXPECT_LT(car->Position().z, -6.5f);
}

TEST_F(CarDeath, OffersCanBeTakenOrRefused) {
    for (bool isTaken : {true, false}) {
        Begin(0);
        rule.canRevive = true;
        const int overs = Heard(GAME_OVER), revives = Heard(REVIVE);
        car->ProcDead(TYPE_GAMEOVER::falling);
        ASSERT_TRUE(PopupControl::GetTopPopup() || param->revive->CanBuy());
        if (isTaken) {
            // Watching pays at once: the car has 2 energy, is no longer dead, and the game goes
            // on.
            car->ProcRollback(TYPE_REVIVE::watch);
            EXPECT_EQ(Game::result->reviveWatch, "Y");
            EXPECT_EQ(param->energy->remains, 2);
            EXPECT_FALSE(car->isDead || Game::isPaused);
        }
        // Only the first answer may count. If the revive was taken, the refusals and the purchase
        // after it change nothing. If not, the first refusal ends the run, and neither the second
        // nor the late money may end it again or undo it.
        car->OnCancelRollbackBuy();  // too late in the first case
        car->OnCancelRollbackBuy();
        car->ProcRollback(TYPE_REVIVE::money);
        EXPECT_EQ(Heard(GAME_OVER) - overs, !isTaken);
        EXPECT_EQ(Heard(REVIVE) - revives, isTaken);
        EXPECT_EQ(car->isDead, !isTaken);
        Game::isPaused = false;
        world.DestroyNow(car->Owner());
        world.DestroyNow(*track->Child("start"));
    }
}

TEST_F(CarDeath, NoticesByItselfThatItCannotGoOn) {
    struct {
        const char* name;
        // The lambdas capture nothing, so each gets the fixture handed in and reaches the car of
        // its own round through it.
        void (*prepare)(CarDeath&);
        float seconds;
    } const ways[]{
        {"off the end of the road",
         [](CarDeath& t) {
             t.car->Owner().SetPosition({0, 0, -18.9f});
         },
         2},
        {"on the grass",
         [](CarDeath& t) {
             t.car->Owner().SetPosition({3, 0, 0.4f});
         },
         2},
        {"nothing left to drive on", [](CarDeath& t) { t.param->energy->Reset(0); }, 4},
    };
    // Ground the car can stand on but that is no road for it: the tag makes the difference. It
    // lies 3 beside the track, where the second case puts the car.
    Road({3, 0, 0}, 0, 20).tag = "map";
    for (const auto& way : ways) {
        SCOPED_TRACE(way.name);
        Begin(6);
        way.prepare(*this);
        // Either event is a death that was noticed, and which one comes depends on the energy
        // left. Their sum must grow by exactly one, although the car stays where it cannot go on.
        const int deaths = Heard(GAME_OVER) + Heard(BATTERY_REVIVE);
        Drive(way.seconds);
        EXPECT_EQ(Heard(GAME_OVER) + Heard(BATTERY_REVIVE) - deaths, 1);
        Game::isPaused = false;
        world.DestroyNow(car->Owner());
        world.DestroyNow(*track->Child("start"));
    }
}

TEST_F(CarDeath, TakesNothingAlongIntoItsNextLife) {
    Begin(6);
    // From here on everything is left unfinished on purpose: a death due in half a second, a
    // slide, a teleport, the end of a lap and a pause. The other death then comes before a single
    // frame has passed.
    car->ProcTimedDead(TYPE_GAMEOVER::instanceDeath, 0.5f);
    car->mgrAnimation->CreateTween_Outside(1, {5, 3, 0});
    param->ProcTeleport(car->Owner(), {0, 0, -15}, Vec3(0));
    engine::SceneObject& gate = world.Create("gate", track);
    gate.SetPosition(car->Position());
    car->OnEnterSignEnd(gate.Add<SignEnd>());
    car->OnSign_Pause(true);
    EXPECT_FALSE(car->JumpAvailable());
    car->ProcDead(TYPE_GAMEOVER::falling);
    car->Revive(TYPE_REVIVE::none);
    Game::isPaused = false;
    EXPECT_FALSE(param->effect->hasTween || param->teleport->active);
    // One frame is needed until the car may jump again after its revive.
    Frame();
    EXPECT_TRUE(car->JumpAvailable());
    Drive(1);
    // An x of 0 shows that the slide is forgotten, a z far from -15 that the teleport is. The
    // second of driving is also longer than the half second after which the first death was due.
    EXPECT_NEAR(car->Position().x, 0, 0.01f);
    EXPECT_NEAR(car->Position().z, -3.2f, 0.1f);
    EXPECT_EQ(Heard(BATTERY_REVIVE), 1) << "the death that was to come is forgotten";
    EXPECT_EQ(Heard(LAP_END), 0);
    EXPECT_EQ(Heard(PAUSE_END), 1) << "the sound of waiting ends";
}

TEST_F(CarDeath, ThePauseHoldsADeathThatIsToCome) {
    Begin(6);
    car->ProcTimedDead(TYPE_GAMEOVER::instanceDeath, 0.5f);
    Drive(0.3f);
    // 0.2 of the 0.5 seconds are left here. The paused second must not use them up, and the 0.3
    // after it are enough.
    Game::isPaused = true;
    Drive(1);
    EXPECT_EQ(Heard(BATTERY_REVIVE), 0);
    Game::isPaused = false;
    Drive(0.3f);
    EXPECT_EQ(Heard(BATTERY_REVIVE), 1);
}

TEST_F(CarDeath, NobodyDiesBehindTheGoal) {
    Begin(6);
    // One death is due before the goal and one is caused after it. The car must escape both, and
    // the second of driving outlasts the first.
    car->ProcTimedDead(TYPE_GAMEOVER::instanceDeath, 0.5f);
    car->OnGameOver(true);
    car->ProcDead(TYPE_GAMEOVER::falling);
    Drive(1);
    EXPECT_FALSE(car->isDead);
    EXPECT_EQ(Heard(GAME_OVER) + Heard(BATTERY_REVIVE), 0);
}
