// Whatever happens to a car at the same time, some seconds later it must drive normally again.
#include <cmath>
#include "core/Game.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/scene/World.h"
#include "engine/text/Random.h"
#include "hazards/environment/EffectEnvironment.h"
#include "modes/car/CarActor.h"
#include "modes/car/TestCar.h"
#include "modes/car/looks/AnimationManager.h"
#include "modes/car/looks/CarBodyAnimation.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/JumpParam.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/moves/TeleportParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/motion/states/StatusParam.h"

using namespace pimlo;
using engine::Random;
using engine::Vec3;
using engine::world;

/// Things that happen to a car at random.
struct CarInChaos : TestCar {
    using Happening = void (*)(CarActor& car, ParamControl& param, float seconds);
    // The lambdas capture nothing, so they turn into plain function pointers and the table can be
    // constexpr. The test picks by index, so adding or moving an entry changes what each seed
    // does.
    static constexpr Happening happenings[]{
        [](CarActor& car, ParamControl& param, float) {
            // The first jump or the second, depending on whether one is already going on, and none
            // during a teleport.
            if (car.JumpAvailable() && !param.teleport->active) param.jump->Active() ? car.JumpMulti() : car.JumpSingle();
        },
        [](CarActor& car, ParamControl&, float) { car.JumpPress(); },
        [](CarActor& car, ParamControl&, float seconds) { car.JumpCustom(0.5f + seconds / 2, seconds); },
        [](CarActor& car, ParamControl&, float) { car.OnSign_Pause(!Game::carPaused); },
        [](CarActor& car, ParamControl&, float) { car.OnSign_Align(ToRound(car.Position()), Random::Between(-1, 1)); },
        [](CarActor& car, ParamControl& param, float) {
            param.ProcTeleport(car.Owner(), Vec3(0), {0, 90 * Random::Between(0, 3), 0});
        },
        [](CarActor& car, ParamControl&, float seconds) { car.UseItem(TYPE_ITEM(Random::Between(1, 5)), seconds, 3); },
        [](CarActor& car, ParamControl&, float) { car.OnEffect_Damage(1); },
        [](CarActor& car, ParamControl&, float seconds) { car.mgrAnimation->PlayAnimation(seconds, "Spin", engine::Wrap::once); },
        [](CarActor& car, ParamControl&, float seconds) { car.mgrAnimation->CreateTween_Reverse(seconds); },
        [](CarActor&, ParamControl& param, float seconds) { param.status->SetReverse(seconds); },
        [](CarActor&, ParamControl& param, float seconds) { param.status->SetStun(seconds); },
        [](CarActor& car, ParamControl&, float seconds) { car.ProcTimedDead(TYPE_GAMEOVER::instanceDeath, seconds); },
    };

    /// Drives, and revives the car at once if it has died.
    void DriveOn(float seconds) {
        // A paused game after driving means a death that can be undone. After a final death the
        // game is not paused, so nothing is revived, isDead stays set, and the caller ends its
        // loop.
        Drive(seconds);
        if (Game::isPaused) car->Revive(TYPE_REVIVE::none);
        Game::isPaused = false;
    }
    // Looks first for leftovers of the happenings, then drives a little to see that the car really
    // moves as its parameters say.
    void ExpectCalm() {
        EXPECT_FALSE(param->effect->hasTween || param->jump->Active() || param->teleport->active || param->fever->active);
        EXPECT_FALSE(param->status->IsAbnormal() || param->status->IsMomentaryShield());
        EXPECT_TRUE(car->bodyAnim->IsPlaying(TYPE_CAR_BODY_BASE_ANIM::Run));
        EXPECT_GT(car->modelTransform->LocalRotation().w, 0.999f);
        EXPECT_NEAR(car->Owner().LocalScale().x, 1, 1e-3f);
        // The difference of angles is needed because a tiny tilt may be reported as 359.9 degrees,
        // which is as good as 0.1.
        EXPECT_NEAR(engine::DeltaAngle(0, car->Owner().Euler().x), 0, 0.5f);
        EXPECT_EQ(ToDirIndex(car->Owner().Rotation()), param->move->dirIdx);
        // The coordinate across the heading. The roads lie on whole numbers, so 2.1 is within a
        // lane and 2.3 is not.
        const float lane = car->Position()[param->move->useX ? 0 : 2];
        EXPECT_NEAR(lane, std::round(lane), 0.151f);
        const Vec3 before = car->Position();
        Drive(0.2f);
        // The dot product counts only the way along the heading. At a speed of 2.3 that is 0.46 in
        // 0.2 seconds; sliding sideways adds nothing.
        EXPECT_NEAR(glm::dot(car->Position() - before, param->move->dir), param->move->speed * 0.2f, 0.05f);
    }
};

TEST_F(CarInChaos, ComesToRest) {
    // 61 roads side by side make a field from -30 to 30 both ways, so that a car may turn anywhere
    // and still have ground.
    for (int x = -30; x <= 30; ++x) Road({float(x), 0, 30}, 0, 61);
    // Stops at the first seed that fails, whose number is in the trace.
    for (int seed = 1; seed <= 60 && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        // Seeded before Start(), so a run can be repeated from its number alone.
        Random::Seed(std::uint64_t(seed));
        Start();
        for (int i = 0; i < 20 && !car->isDead; ++i) {
            // The index is drawn before the arguments, an order the language has guaranteed since
            // C++17. Otherwise a seed could mean different runs on different compilers.
            happenings[Random::Range(0, int(std::size(happenings)))](*car, *param, Random::Range(0.1f, 1.5f));
            DriveOn(Random::Range(0.f, 0.6f));
        }
        if (!car->isDead) {
            // Nothing else would lift the pause sign, and a car without energy would not drive
            // normally either.
            if (Game::carPaused) car->OnSign_Pause(false);
            param->energy->Incr(6);
            // Longer than the 1.5 seconds a happening is given at most.
            DriveOn(1.6f);
            // Back to the middle, since 3 seconds take the car about 7 blocks and it may have been
            // close to the edge.
            car->Owner().SetPosition(Vec3(0));
            DriveOn(3);
            ExpectCalm();
        }
        Game::isPaused = false;
        // The next seed gets a new car and start gate; the field of roads stays.
        world.DestroyNow(car->Owner());
        world.DestroyNow(*track->Child("start"));
    }
}
