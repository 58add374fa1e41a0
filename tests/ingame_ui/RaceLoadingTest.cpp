/*
 * Opens the loading panel of a race with sample data and asks the touch router what lies under
 * each face and under the hint. Faces must win over the screen-wide button around them, and
 * pressing one must open a profile on top.
 */
#include "../ui/GameDesk.h"
#include "engine/ui/Button.h"
#include "engine/ui/touch/TouchRouter.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DRaceLobby.h"

namespace pimlo {

/// A tap anywhere starts the race, except on a face, which opens that driver's profile.
TEST_F(GameDesk, BeforeARaceEveryFaceCanBeTouched) {
    const engine::Ref panel = PopupControl::OpenPopup(TYPE_POPUP::gameLoadingRace5);
    ASSERT_TRUE(panel);
    panel->ShowSample();
    Frames(120);
    const auto touched = [](engine::SceneObject& part) {
        // UI positions are in units of 360 pixels from the centre: (0.5, -0.5) becomes pixel (820,
        // 180).
        return engine::TouchRouter::ObjectAt(engine::Vec2(part.Position()) * 360.f + engine::Vec2(640, 360));
    };
    for (const char* name : {"Face0", "Face1", "Face2", "Face3", "Face4"}) {
        engine::SceneObject* face = Part(panel->Owner(), name);
        EXPECT_EQ(touched(*face), face) << name;
    }
    Part(panel->Owner(), "Face2")->Get<engine::Button>()->onClick();
    Frames(10);
    ASSERT_TRUE(PopupControl::GetTopPopup());
    EXPECT_EQ(PopupControl::GetTopPopup()->popupType, TYPE_POPUP::friendInfo);
    // The profile has to go first, or it would lie over the hint that is touched next.
    engine::world.Destroy(PopupControl::GetTopPopup()->Owner());
    Frames(1);
    EXPECT_EQ(touched(*Part(panel->Owner(), "Hint"))->name, "Screen");
    engine::world.Destroy(panel->Owner());
    Frames(1);
    G::ME.reset();
    G::LOBBY_RAC.reset();
}

}  // namespace pimlo
