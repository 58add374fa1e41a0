#include <gtest/gtest.h>
#include "core/Game.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "modes/car/looks/CarSprings.h"

using namespace pimlo;
using engine::world;

/// A landing squeezes the model and lets it go again, on the slowest machine too.
TEST(CarSprings, SwingOutAtAnyFrameRate) {
    for (const float frame : {1 / 120.f, 1 / 60.f, 0.05f, 0.1f}) {
        engine::SceneObject& car = world.Create("car");
        engine::SceneObject& model = world.Create("model", &car);
        model.Add<CarSprings>();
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
        EXPECT_EQ(model.LocalScale().y, 1) << frame;
        world.Clear();
    }
}
