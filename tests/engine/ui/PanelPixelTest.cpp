/*
 * Draws widgets and models with the real renderer and compares single pixels. The fixture opens a
 * window, sets up a camera over a user interface, and takes everything down again in reverse. A
 * test adds widgets and calls Seen, which runs one frame, reads the screen and turns the wanted
 * places into short digit texts. Flat colours are compared exactly, while shaded models and
 * stickers are only held to limits. Requested photos of models outlast a test, so two tests run
 * extra frames until those are done.
 */
#include <gtest/gtest.h>
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/ModelPhoto.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/atlas/Atlas.h"

namespace engine {

/// Draws widgets on a screen of 640 × 360 pixels, where one pixel is two units, and reads the pixels back.
class PanelPixelTest : public testing::Test {
protected:
    PanelPixelTest() {
        // The renderer needs the window, so it is opened second and closed first.
        Window::Open("test", 640, 360, true);
        Renderer::Open();
        SceneObject& root = world.Create("UI Root");
        root.Add<UiRoot>();
        SceneObject& eye = world.Create("Eye", &root);
        eye.SetPosition({0, 0, -50});
        Camera& camera = eye.Add<Camera>();
        camera.orthographic = true;
        // The camera sees one world unit up and down, which is 180 pixels or 360 units of the
        // interface.
        camera.orthographicSize = 1;
        camera.clear = Camera::Clear::Plain;
        // Black, so that a place where nothing is drawn reads as 000.
        camera.background = {0, 0, 0};
        panel = &world.Create("Panel", &root);
        panel->Add<UiPanel>();
    }
    ~PanelPixelTest() override {
        // The objects go while the renderer that draws them is still open.
        world.Clear();
        Renderer::Close();
        Window::Close();
    }
    template <class W>
    W& Add(Vec2 at, Vec2 size) {
        W& widget = world.Create("widget", panel).template Add<W>();
        widget.SetSize(size);
        widget.Owner().SetLocalPosition({at, 0});
        return widget;
    }
    /// Colours at positions relative to the screen's centre, each as three digits from 0 to 9 for r, g and b.
    std::string Seen(std::initializer_list<Vec2> places) {
        world.Frame(0.016f);
        Picture picture = Renderer::ReadScreen();
        std::string all;
        for (Vec2 place : places) {
            // Two units make one pixel, counted from the centre at (320, 180): the place (400,
            // -60) is read at (520, 150).
            Colour c = picture.At(int(320 + place.x / 2), int(180 + place.y / 2));
            // Each part is rounded to the nearest ninth: 0.45 gives 4.05 and so the digit 4.
            for (float part : {c.r, c.g, c.b}) all += char('0' + int(part * 9 + 0.5f));
            all += ' ';
        }
        return all;
    }
    SceneObject* panel;
};

TEST_F(PanelPixelTest, EveryKindOfQuad) {
    SpriteLook look;
    look.face = {{1, 0, 0}, {1, 0, 0}};
    look.radius = 20;
    look.lip = {{0, 1, 0}, 20};
    Add<Sprite>({400, 0}, {200, 100}).SetLook(look);
    // The sprite spans 300 to 500 across and -50 to 50 upwards, with the lip 20 units below it.
    // The place (302, 48) lies within the rectangle but about 25 units from the centre of the
    // rounded corner, whose radius is 20.
    EXPECT_EQ(Seen({{400, 0}, {400, -60}, {302, 48}, {400, -100}}), "900 090 000 000 ") << "face, lip, round corner, nothing";

    Picture photo(2, 2);
    // Row 0 is blue and row 1 yellow.
    for (int x : {0, 1}) photo.Set(x, 0, {0, 0, 1}), photo.Set(x, 1, {1, 1, 0});
    Texture texture(photo);
    TextureWidget& portrait = Add<TextureWidget>({0, 100}, {200, 200});
    portrait.SetTexture(&texture);
    EXPECT_EQ(Seen({{0, 180}, {0, 20}}), "990 009 ") << "the first row is the lowest";
    // The widget's colour multiplies the picture's, so black leaves only the outline.
    portrait.SetColour({0, 0, 0});
    EXPECT_EQ(Seen({{0, 180}}), "000 ") << "a silhouette";

    Sprite& star = Add<Sprite>({-300, 0}, {300, 300});
    look = {};
    look.shape = "star";
    look.face = {{0, 1, 1}, {0, 1, 1}};
    star.SetLook(look);
    EXPECT_EQ(Seen({{-300, 0}, {-430, 120}}), "099 000 ");

    look.shape = "";
    look.ring = 40;
    star.SetLook(look);
    star.SetFill(0.5f);
    // The ring is the outer 40 of a radius of 150. The first place is 130 to the right of the
    // centre, in the filled half, the second is in the hole, and the third is in the half left
    // out.
    EXPECT_EQ(Seen({{-170, 0}, {-300, 0}, {-430, 0}}), "099 000 000 ") << "half of it, clockwise from the top";
}

TEST_F(PanelPixelTest, APictureOfAnotherShapeShowsItsMiddle) {
    Picture wide(4, 1);
    // The two outer columns are red and the two middle ones green.
    for (int x : {0, 1, 2, 3}) wide.Set(x, 0, x % 3 ? Colour{0, 1, 0} : Colour{1, 0, 0});
    Texture texture(wide);
    Add<TextureWidget>({0, 0}, {200, 100}).SetTexture(&texture);
    // The picture is 4:1 and the widget 2:1, so the middle half is shown unstretched. The two
    // places then fall on the centres of the green columns.
    EXPECT_EQ(Seen({{-50, 0}, {50, 0}}), "090 090 ");
}

TEST_F(PanelPixelTest, APhotographOfAModelHasAClearGround) {
    Problems problems;
    Template::AddText("folder Test\nBall\n    + Solid\n        shapes\n            - ball radius=0.5 colour=FF0000\n", problems);
    Add<ModelPhoto>({0, 0}, {200, 200}).SetModel("Test/Ball");
    // A photo is not there at once, so frames are run until it appears, at most 300.
    for (int i = 0; i < 300 && Seen({{0, 0}}) == "000 "; ++i) continue;  // other tests may have requested photos
    // The second place is near the widget's corner, which a ball does not reach.
    std::string seen = Seen({{0, 0}, {96, 96}});
    EXPECT_GT(seen[0], '5');
    EXPECT_LT(seen[1], '3');
    EXPECT_EQ(seen.substr(4), "000 ");
}

TEST_F(PanelPixelTest, APanelsWindowCutsAndItsAlphaFades) {
    SpriteLook look;
    look.face = {{1, 1, 1}, {1, 1, 1}};
    Add<Sprite>({0, 0}, {400, 400}).SetLook(look);
    UiPanel& window = *panel->Get<UiPanel>();
    window.SetClipping(true);
    window.SetClipSize({200, 400});
    EXPECT_EQ(Seen({{90, 0}, {110, 0}}), "999 000 ");
    panel->SetLocalPosition({100, 0, 0});
    // Moving the panel by 100 and the window's centre by -100 cancel out, so the same places are
    // cut as before.
    window.SetClipCentre({-100, 0});
    EXPECT_EQ(Seen({{90, 0}, {110, 0}}), "999 000 ") << "the content has moved under a window that stands still";
    window.SetAlpha(0.45f);
    EXPECT_EQ(Seen({{0, 0}}), "444 ");
}

TEST_F(PanelPixelTest, AModelFadesWithItsPanelAndWithTheWidgetThatHoldsIt) {
    Problems problems;
    Template::AddText("folder Test\nMarble\n    + Solid\n        shapes\n            - ball radius=0.5 colour=FF0000\n", problems);
    Widget& holder = Add<Widget>({0, 0}, {200, 200});
    // The scale of 200 turns the radius of 0.5 into 100 units, so the ball fills its holder.
    Resources::Load<Template>("Test/Marble")->Instantiate(&holder.Owner()).SetLocalScale(Vec3(200));
    const char whole = Seen({{0, 0}})[0];
    EXPECT_GT(whole, '4');
    // First only the panel is faded, then only the holder, so each alpha must reach the model by
    // itself.
    for (const Vec2 alphas : {Vec2(0.3f, 1), Vec2(1, 0.3f)}) {
        panel->Get<UiPanel>()->SetAlpha(alphas.x);
        holder.SetAlpha(alphas.y);
        const char faded = Seen({{0, 0}})[0];
        EXPECT_GT(faded, '0') << alphas.x;
        // The digit must fall by at least three.
        EXPECT_LT(faded, whole - 2) << alphas.x;
    }
}

static Routine ComeInTheMiddleOfAFrame(SceneObject& object) {
    // The routine goes on within the next frame, so the object appears while that frame is already
    // under way.
    co_await Frames{1};
    object.SetActive(true);
}

TEST_F(PanelPixelTest, TheWorldIsNotDrawnBehindAWallFromItsFirstPictureOn) {
    // Photographed models count as triangles too and would be mistaken for the world.
    do world.Frame(0.016f);  // takes the photos that other tests have requested
    while (Renderer::LastFrame().triangles > 0);
    Problems problems;
    Template::AddText("folder Test\nWorld\n    + Solid\n        shapes\n            - ball radius=0.5 colour=FF0000\n", problems);
    Resources::Load<Template>("Test/World")->Instantiate();
    SceneObject& eye = world.Create("Camera");
    eye.SetPosition({0, 0, -5});
    eye.Add<Camera>().depth = -1;
    const auto isWorldDrawn = [] {
        world.Frame(0.016f);
        // Only models add to this count. The wall's own quads do not.
        return Renderer::LastFrame().triangles > 0;
    };
    // 1280 × 720 units cover the screen exactly, with no margin.
    Sprite& wall = Add<Sprite>({0, 0}, {1280, 720});
    SpriteLook look;
    look.face = {{1, 1, 1}, {1, 1, 1}};
    wall.SetLook(look);
    wall.Owner().SetActive(false);
    EXPECT_TRUE(isWorldDrawn());
    panel->Get<UiPanel>()->StartFreeRoutine(ComeInTheMiddleOfAFrame(wall.Owner()));
    // The wall appears during this very frame, and the world must already be left out of it.
    EXPECT_FALSE(isWorldDrawn());
    wall.SetAlpha(0.9f);
    // A wall that lets anything through must not hide the world.
    EXPECT_TRUE(isWorldDrawn());
    wall.SetAlpha(1);
    // Two units are one pixel, enough to leave a strip at the edge where the world could be seen.
    wall.Owner().SetLocalPosition({2, 0, 0});
    EXPECT_TRUE(isWorldDrawn()) << "past its edge";
}

TEST_F(PanelPixelTest, LettersAndStickersCome) {
    Label& label = Add<Label>({0, 0}, {600, 200});
    label.SetFontSize(160);
    label.SetText("H");
    // White at the centre is the bar of the H, and 30 units higher is the gap between its stems.
    EXPECT_EQ(Seen({{0, 0}, {0, 30}}), "999 000 ") << "its bar, and what is above that";
    label.SetText("🔴");
    std::string red = Seen({{0, 0}});
    // The sticker brings its own colour, while a letter would be as white as the H.
    EXPECT_GT(red[0], '5');
    EXPECT_LT(red[2], '5');
}

}  // namespace engine
