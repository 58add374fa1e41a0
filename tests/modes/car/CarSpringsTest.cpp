/*
 * Lets cars fall by hand and checks what the springs make of the landing, first by the scale of a
 * bare model, then by the sounds of a loaded car. The springs see a fall only through positions
 * that change between frames, so each height is set before world.Frame(). Both tests empty the
 * shared world at the end.
 */
#include <gtest/gtest.h>
#include "Places.h"
#include "core/Game.h"
#include "data/GameFiles.h"
#include "engine/audio/AudioSource.h"
#include "engine/files/Files.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "modes/car/looks/CarSprings.h"

using namespace pimlo;
using engine::world;

/// A landing squeezes the model, which must swing back at any frame rate.
TEST(CarSprings, SwingOutAtAnyFrameRate) {
    for (const float frame : {1 / 120.f, 1 / 60.f, 0.05f, 0.1f}) {
        engine::SceneObject& car = world.Create("car");
        engine::SceneObject& model = world.Create("model", &car);
        model.Add<CarSprings>();
        // Falls at 5 units per second whatever the frame length, so each case lands equally hard.
        for (float height = 5; height > 0; height -= 5 * frame) {
            car.SetPosition({0, height, 0});
            world.Frame(frame);
        }
        float lowest = 1, highest = 1;
        for (float time = 0; time < 2; time += frame) {
            world.Frame(frame);
            lowest = std::min(lowest, model.LocalScale().y);
            highest = std::max(highest, model.LocalScale().y);
        }
        EXPECT_LT(lowest, 0.98f) << frame;
        EXPECT_GT(lowest, 0.7f) << frame;
        EXPECT_LT(highest, 1.2f) << frame;
        // Exactly 1, not nearly: within 2 seconds the spring must come to a full stop.
        EXPECT_EQ(model.LocalScale().y, 1) << frame;
        world.Clear();
    }
}

/// A car usually reaches the ground in the middle of a frame.
TEST(CarSprings, ALandingSoundsOnce) {
    const GameFiles files;
    engine::Files::Open(files.written, BuildFolder() + "/content");
    engine::SceneObject& car = engine::Resources::Load<engine::Template>("carkit/car1/PU_GA_Car001")->Instantiate();
    const auto thuds = [&] {
        int count = 0;
        for (const auto* source : car.GetAllBelow<engine::AudioSource>()) count += source->IsPlaying();
        return count;
    };
    // Steps of 0.5 in 0.1 seconds, but the last is only 0.25, as the ground is in the way. Neither
    // this slower step nor the standing after it may count as another landing.
    for (const float height : {1.75f, 1.25f, 0.75f, 0.25f, 0.f, 0.f, 0.f}) {
        car.SetPosition({0, height, 0});
        world.Frame(0.1f);
    }
    EXPECT_EQ(thuds(), 1);
    world.Clear();
}
