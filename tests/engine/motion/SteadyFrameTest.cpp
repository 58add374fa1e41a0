/*
 * Runs six lanes of moving cars with animation, particles, sequences, value tweens and physics,
 * and demands that 600 frames ask for no memory. A first stretch of frames lets buffers grow to
 * the size they need; then the allocation count is compared before and after. The Shuttle on each
 * car keeps the physics busy and counts the triggers it enters, which proves that the scene was
 * really at work.
 */
#include <gtest/gtest.h>
#include "Allocations.h"
#include "engine/motion/Animation.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/ValueTween.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"

namespace engine {

namespace {

/// Drives back and forth, casts a ray to the ground and counts the triggers that it enters.
class Shuttle : public Component {
public:
    struct Description;
    void OnTriggerEnter(Collider&) override { ++signs; }
    void OnValue(float value) { height = value; }
    int signs = 0;
    float height = 0;

protected:
    void Update() override {
        // Turns just past 4, well within the block, which reaches to 4.8 on either side.
        if (std::abs(Owner().Position().z) > 4) speed = -speed;
        // The small downward part presses the car onto the block.
        Owner().Get<CharacterController>()->Move({0, -0.001f, speed});
        // Starts 1 above the car and reaches 1 below it, while the top of the block is at height
        // 0.
        if (!Physics::Ray(Owner().Position() + up3, -up3, 2)) ADD_FAILURE() << "no ground";
    }

private:
    float speed = 0.07f;
};
DESCRIBE(Shuttle) {}

}  // namespace

TEST(SteadyFrame, AsksForNoMemory) {
    Problems problems;
    Template::AddText(R"(
folder Test
Wave = AnimationClip wrap=loop
    parts
        - Flag turn.z="0 -20 .5 20 1 -20" active="0 1 .8 0"
    events
        - at=.5 call=Nobody
Car
    + CharacterController
    + Shuttle
    + Animation clips=Test/Wave
    Flag at=0,1,0
    Smoke at=0,0,.4
        + ParticleSystem loop=1 rate=40 life=.5
Block
    + BoxCollider size=1,1,9.6 centre=0,-.5,0
    Sign at=0,.5,1
        + BoxCollider trigger=1
    Sign at=0,.5,-2
        + SphereCollider trigger=1
)",
                      problems);
    ASSERT_TRUE(problems.lines.empty()) << problems.lines.front();
    for (int lane = 0; lane < 6; ++lane) {
        Resources::Load<Template>("Test/Block")->Instantiate(Vec3(lane, 0, 0));
        SceneObject& car = Resources::Load<Template>("Test/Car")->Instantiate(Vec3(lane, 0, 0));
        auto bounce = std::make_shared<Sequence>();
        bounce->Insert(0, Tween::Y(*car.Child("Flag"), 2, 0.3f));
        bounce->Insert(0.3f, Tween::Y(*car.Child("Flag"), 1, 0.3f));
        bounce->SetLoops(-1);
        bounce->Restart();
        // Lasts 100 seconds, far beyond the 15 that the 900 frames take, so it is still running
        // during the measurement.
        ValueTween::Start(car, "height", 0, 1, 100, Ease::quadIn, {car.Get<Shuttle>(), &Shuttle::OnValue});
    }
    // Five seconds are ten particle lives, so the number of particles has levelled off before
    // counting starts.
    for (int i = 0; i < 300; ++i) world.Frame(1 / 60.0f);
    const std::size_t before = Allocations();
    for (int i = 0; i < 600; ++i) world.Frame(1 / 60.0f);
    EXPECT_EQ(Allocations(), before);
    // Without this check a scene that stands still would pass as well.
    EXPECT_GT(world.FindComponent<Shuttle>()->signs, 5);
    world.Clear();
}

}  // namespace engine
