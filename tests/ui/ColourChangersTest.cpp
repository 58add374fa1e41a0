/*
 * Runs the colour effects for a number of frames and looks at what is on show in between. The
 * first test covers the screen and counts how often the end callbacks are called; the second
 * compares the address of a model's material, since an effect works on another material and has to
 * put the model's own one back.
 */
#include "GameDesk.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/template/Template.h"
#include "engine/ui/Sprite.h"
#include "ui/colours/ModelColourChangers.h"
#include "ui/colours/ScreenColorChanger.h"

namespace pimlo {

using engine::Ease;
using engine::SceneObject;

struct ColourChangersTest : GameDesk {};

TEST_F(ColourChangersTest, TheScreenIsCoveredOnlyWhileThereIsSomethingToSee) {
    engine::Problems problems;
    engine::Template::AddText(R"(
folder Test
Cover
    + ScreenColorChanger screen=Screen tweenScale=Screen
    Screen
        + Sprite
        + TweenScale
)",
                              problems);
    auto& made = engine::UiRoot::AddChild(*panel, *engine::Resources::Load<engine::Template>("Test/Cover"));
    auto& changer = *made.Get<ScreenColorChanger>();
    auto& screen = *made.GetBelow<engine::Sprite>();
    // -1 tells a hidden screen from one that is active but fully clear, which gives 0.
    const auto seen = [&] { return screen.Owner().IsActive() ? screen.Alpha() : -1; };
    int ends = 0;
    const auto end = [&] { ++ends; };
    changer.Init();
    EXPECT_EQ(seen(), -1);
    // The cover is the opposite of the brightness, so 0.4 ends at an alpha of 1 - 0.4 = 0.6.
    changer.SetBrightness(1, 0.4f, 0.1f, Ease::linear, end);
    Frames(10);
    EXPECT_FLOAT_EQ(seen(), 0.6f) << "it stays dark";
    changer.SetWhite(0, 1, 0.1f, Ease::cubicOut, end);
    Frames(2);
    // Its end starts another fade while the alpha is 0. Were the screen hidden after that call,
    // the new fade would run unseen.
    changer.SetWhite(1, 0, 0.1f, Ease::linear, [&] { changer.SetWhite(0, 1, 0.1f, Ease::linear, end); });  // in place of the other
    Frames(8);
    EXPECT_GT(seen(), 0) << "what its end begins is seen";
    Frames(10);
    EXPECT_EQ(seen(), 1);
    // One end is that of the brightness and one that of the last fade. The fade that was replaced
    // half way must not call its own.
    EXPECT_EQ(ends, 2);
}

TEST_F(ColourChangersTest, AHitModelFlashesAndIsItselfAgain) {
    engine::Material own;
    SceneObject& boss = engine::world.Create("Boss");
    auto& body = boss.Add<engine::MeshRenderer>();
    body.SetSharedMaterial(own);
    auto& flash = boss.Add<WhiteColorChanger>();
    flash.Play(0.6f);
    // 6 frames of 0.05 s are 0.3 s, the middle of the flash.
    Frames(6, 0.05f);
    EXPECT_NEAR(body.SharedMaterial().colour.a, 0.9f, 0.01f);
    flash.Play(0.6f);  // hit again
    // 0.5 s into the second flash and 0.8 s after the first began, which would have ended at 0.6
    // s. Four more frames make 0.7 s and end the second.
    Frames(10, 0.05f);
    EXPECT_NE(&body.SharedMaterial(), &own) << "the first flash does not end the second";
    Frames(4, 0.05f);
    EXPECT_EQ(&body.SharedMaterial(), &own);

    auto& dark = boss.Add<BrightnessChanger>();
    dark.Init(boss);
    bool hasEnded = false;
    dark.Apply(1, 0.3f, 0.2f, Ease::linear, false, [&] { hasEnded = true; });
    Frames(6, 0.05f);
    EXPECT_TRUE(hasEnded);
    EXPECT_FLOAT_EQ(body.SharedMaterial().colour.r, 0.3f);
    // The fade is over but the model stays dark, so removing the changer has to bring its material
    // back.
    engine::world.DestroyNow(dark);
    EXPECT_EQ(&body.SharedMaterial(), &own);
}

}  // namespace pimlo
