/*
 * Drives a car by hand along a path of 20 units and reads the progress bar of the HUD. The bar's
 * shape stays hidden until the car has a path.
 */
#include "../modes/car/TestCar.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/UiRoot.h"
#include "ingame_ui/hud/WidMoveDistance.h"
#include "modes/car/CarActor.h"
#include "world/track/RoadPathChecker.h"

namespace pimlo {

using engine::world;

/// The bar stays within its ends, a point listed twice counts as passed, and a revive returns to the start of the current leg.
TEST_F(TestCar, TheWayToTheGoalFills) {
    Road({0, 0, 0}, 0, 24);
    Start();
    auto& root = world.Create("UI Root").Add<engine::UiRoot>().Owner();
    const auto* hud = engine::Resources::Load<engine::Template>("Scene/Panels/Game/PanelGameUiStage");
    engine::SceneObject& way = engine::UiRoot::AddChild(root, *hud).GetBelow<WidMoveDistance>()->Owner();
    EXPECT_FALSE(way.Child("Shape")->IsActive());
    car->CreateRoadPathManager("0,0,-5|0@0,0,-5|0@0,0,-20|0");
    EXPECT_TRUE(way.Child("Shape")->IsActive());
    auto value = [&] { return way.Child("Shape/PbarDistance")->Get<engine::ProgressBar>()->Value(); };

    // The value is the way covered divided by 20: z = -2.5 gives 0.125. Before the start and at
    // the goal it is held at 0.02 and 0.98.
    struct {
        int next;  // point
        float z, value;
    } const places[]{{0, 0.5f, 0.02f}, {0, -2.5f, 0.125f}, {1, -5, 0.25f}, {2, -5, 0.25f}, {2, -12.5f, 0.625f}, {2, -20, 0.98f}};
    for (const auto& place : places) {
        car->roadPathChecker->SetPathIndex(place.next);
        car->Owner().SetPosition({0, 0, place.z});
        // A frame of no length updates the bar without moving the car.
        world.Frame(0);
        EXPECT_NEAR(value(), place.value, 0.01f) << place.next << " " << place.z;
    }
    // No frame follows, so the event itself must set the bar, to 5 / 20.
    G::DispatchEvent(EventCreator::BatteryReviveShowEvent({0, 0, -5}));
    EXPECT_FLOAT_EQ(value(), 0.25f);
}

}  // namespace pimlo
