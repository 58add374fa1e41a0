/*
 * Sends the events of one run to the picture camera, with a small window and the renderer open,
 * and checks that three pictures come of five events. The camera is set up last because it is
 * given the car, and the destructor closes the renderer before the window it was opened in.
 */
#include "GameDesk.h"
#include "core/events/EventCreator.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/Renderer.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Window.h"
#include "engine/template/Template.h"
#include "ui/share/SnapShotCamera.h"

namespace pimlo {

/// A car that is photographed during a run.
struct SnapShotTest : GameDesk {
    SnapShotTest() {
        engine::Window::Open("test", 640, 360, true);
        engine::Renderer::Open();
        UserStorage::Setting::photo = true;
        engine::Preferences::SetInt("Game Num", 4);
        car = &engine::world.Create("Car");
        engine::Resources::Load<engine::Template>("carkit/car1/PU_GA_Car001")->Instantiate(car.Get());
        SnapShotCamera::Init(car.Get());
    }
    ~SnapShotTest() override {
        UserStorage::Setting::photo = false;
        engine::world.Clear();
        engine::Renderer::Close();
        engine::Window::Close();
    }
    engine::Ref<engine::SceneObject> car;
};

TEST_F(SnapShotTest, GreatMomentsGiveAPictureEachFromAnotherSide) {
    EXPECT_TRUE(SnapShotCamera::Get()->GetPictureList().empty());
    const auto told = [](auto& e) { G::DispatchEvent(e); };
    told(EventCreator::GameStartEvent());
    told(EventCreator::ActionComboEvent({}, 5));
    told(EventCreator::ActionComboEvent({}, 3));  // smaller than the combo before, so there is no picture
    told(EventCreator::ActionCheckPointEvent({}));
    told(EventCreator::InGameClear());
    // The car goes first, so the pictures must outlast what they show.
    engine::world.DestroyNow(*car);
    const auto pictures = SnapShotCamera::Get()->GetPictureList();
    ASSERT_EQ(pictures.size(), 3u);
    for (const engine::Picture* picture : pictures) {
        EXPECT_EQ(picture->height, 180);
        // Pointers and PNG bytes are compared together: a picture equals itself, and two different
        // ones must differ in their data.
        for (const engine::Picture* other : pictures) EXPECT_EQ(picture == other, picture->ToPng() == other->ToPng());
    }
    // The constructor set the number to 4; once the camera's object is gone it must read 5.
    engine::world.DestroyNow(SnapShotCamera::Get()->Owner());
    EXPECT_EQ(engine::Preferences::GetInt("Game Num"), 5);
}

}  // namespace pimlo
