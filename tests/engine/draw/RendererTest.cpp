/*
 * Draws small scenes into a window of 64 × 64 pixels and judges them by pixels read back or by the
 * counts of the last frame. The window, the renderer and the templates are made once for a suite;
 * each test then fills the global world with cameras and models, runs frames and reads the result.
 * TearDown empties the world between tests, but RenderSettings and the painter of the UI outlive
 * it, so a test that lowers the quality or swaps the painter sets it again at its end.
 */
#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <gmock/gmock.h>
#include "engine/draw/Camera.h"
#include "engine/draw/Light.h"
#include "engine/draw/Material.h"
#include "engine/draw/RenderSettings.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/frame/UiPass.h"
#include "engine/draw/pictures/ModelPicture.h"
#include "engine/draw/pictures/Photo.h"
#include "engine/draw/pictures/RenderTarget.h"
#include "engine/draw/solids/Solid.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"

using namespace engine;
using namespace testing;

namespace {

/// The renderer on a screen of 64 × 64 pixels, with templates for a red and a green ball.
class RendererTest : public Test {
protected:
    static void SetUpTestSuite() {
        Window::Open("test", 64, 64, true);
        Renderer::Open();
        Problems problems;
        Template::AddText(
            "folder Test\nBall colour=FF0000\n    + Solid ground=0\n        shapes\n            - ball radius=0.5 colour={colour}\n"
            "Green : Ball colour=00FF00\n",
            problems);
    }
    static void TearDownTestSuite() {
        // The reverse of the opening order, so that the renderer still has its window while it
        // closes.
        Renderer::Close();
        Window::Close();
    }
    void TearDown() override { world.Clear(); }

    // Puts the camera 5 units before the origin, looking along +z. With 20 degrees it sees 2 · 5 ·
    // tan(10°) ≈ 1.76 units there, so a ball of radius 0.5 at the origin is about 36 of the 64
    // pixels wide and covers the middle.
    Camera& AddCamera(SceneObject* parent = nullptr) {
        SceneObject& object = world.Create("camera", parent);
        object.SetPosition({0, 0, -5});
        Camera& camera = object.Add<Camera>();
        camera.fieldOfView = 20;
        return camera;
    }
    SceneObject& AddBall(const char* name, Vec3 at, SceneObject* parent = nullptr) {
        return Resources::Load<Template>(std::string("Test/") + name)->Instantiate(at, noRotation, parent);
    }
    // Each call plays one more frame, so a change to a material made just before it already shows
    // in the colour returned.
    Colour Middle() {
        world.Frame(0.016f);
        return Renderer::ReadScreen().At(Screen::width / 2, Screen::height / 2);
    }
};

/// On a graphics card without multisampling, as virtual machines often have.
class OneSampleTest : public RendererTest {
protected:
    // This hides the function of the base class, and GoogleTest calls only this one, so it must
    // call the other itself. The variable has to be set before that, because Mesa picks its driver
    // when the window gets its context.
    static void SetUpTestSuite() {
        setenv("GALLIUM_DRIVER", "softpipe", 1);
        RendererTest::SetUpTestSuite();
    }
    static void TearDownTestSuite() {
        RendererTest::TearDownTestSuite();
        unsetenv("GALLIUM_DRIVER");
    }
};

/// In a window with several samples for each pixel. Some drivers make all windows like this.
class SmoothWindowTest : public RendererTest {
protected:
    static void SetUpTestSuite() {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_InitSubSystem(SDL_INIT_VIDEO);  // if Window were the first to do this, it would reset what follows
        // SDL reads these attributes when it creates a window, so they must be set before
        // Window::Open.
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, 1);
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, 4);
        RendererTest::SetUpTestSuite();
    }
    static void TearDownTestSuite() {
        RendererTest::TearDownTestSuite();
        // Matches the SDL_InitSubSystem in SetUpTestSuite. SDL counts these calls, and video stays
        // up until each has its counterpart.
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
};

// The bounds leave room for light and shade, yet exclude the sky, whose blue is above 0.6.
bool IsRed(Colour c) { return c.r > 0.5f && c.g < 0.3f && c.b < 0.3f; }
bool IsGreen(Colour c) { return c.g > 0.5f && c.r < 0.3f && c.b < 0.3f; }

}  // namespace

TEST_F(RendererTest, LooksOfAModel) {
    AddCamera();
    auto* ball = AddBall("Ball", {0, 0, 0}).Get<MeshRenderer>();
    Colour red = Middle();
    EXPECT_TRUE(IsRed(red));
    // The changes below reach the ball only as long as copy is held; after copy.reset() it has its
    // shared red material again.
    auto copy = ball->OwnMaterial();
    copy->shader = Shader::Find("KIVA7/MobileGrayscaleVert");
    Colour grey = Middle();
    EXPECT_NEAR(grey.r, grey.g, 0.06f);
    copy->shader = Shader::Find("KIVA7/MobileWhite");
    EXPECT_GT(Middle().g, 0.95f);
    // With this shader alpha does not make the ball transparent but sets how white it is: 0 leaves
    // the plain red.
    copy->colour.a = 0;
    EXPECT_TRUE(IsRed(Middle())) << "not white yet, and not see-through";
    copy->shader = Shader::Find("KIVA7/MobileGrayAlpha");
    copy->colour.a = 0.5f;
    Colour faded = Middle();
    EXPECT_GT(faded.g, red.g + 0.1f);  // the sky shines through
    EXPECT_GT(faded.r, faded.g - 0.3f);
    // Without a shader the ball is not drawn, and the sky behind it shows.
    copy->shader = nullptr;
    Colour sky = Middle();
    EXPECT_GT(sky.b, 0.6f);
    copy.reset();
    EXPECT_TRUE(IsRed(Middle()));
}

/// A fading model is drawn twice: first its depth, then its colours.
TEST_F(RendererTest, WhatStaysFineDoesSoWhileItFades) {
    AddCamera();
    SceneObject& ball = AddBall("Ball", {0, 0, 0});
    auto faded = ball.Get<MeshRenderer>()->OwnMaterial();
    faded->shader = Shader::Find("KIVA7/MobileGrayAlpha");
    faded->colour.a = 0.5f;
    RenderSettings::quality = 0;
    for (int i = 0; i < 2; ++i) Middle();
    const int coarse = Renderer::LastFrame().triangles;
    // The quality is still 0, so only this component can bring the finer mesh back.
    ball.Add<StaysFine>();
    for (int i = 0; i < 2; ++i) Middle();
    const int fine = Renderer::LastFrame().triangles;
    EXPECT_GT(fine, coarse);
    faded->colour.a = 1;
    Middle();
    // If the fine mesh has N triangles, the fading ball counted 2N. With alpha 1 the same shader
    // needs one pass, which leaves N.
    EXPECT_EQ(Renderer::LastFrame().triangles, fine / 2) << "it does not fade now";
    RenderSettings::quality = 1;
}

TEST_F(RendererTest, ATargetKeepsItsOnePicture) {
    Camera& camera = AddCamera();
    // A disabled camera is left out of world.Frame, so only the call of Render below fills the
    // target.
    camera.SetEnabled(false);
    // Fractions are cut off, not rounded: 40.9 gives 40 pixels and 30.2 gives 30.
    RenderTarget target{40.9f, 30.2f};
    camera.target = &target;
    SceneObject& ball = AddBall("Ball", {0, 0, 0});
    camera.Render();
    // The ball goes and a frame passes before the target is read, so red in its middle can only
    // come from the earlier Render.
    world.DestroyNow(ball);
    world.Frame(0.016f);
    Picture picture = target.Read();
    EXPECT_EQ(picture.width, 40);
    EXPECT_EQ(picture.height, 30);
    EXPECT_TRUE(IsRed(picture.At(20, 15)));
    auto again = Picture::Read(picture.ToPng());
    ASSERT_TRUE(again);
    EXPECT_EQ(again->pixels, picture.pixels);
}

/// Portraits are kept for the whole session, so they must not depend on the scene in which they are first needed.
TEST_F(RendererTest, PortraitsAreTakenInDaylight) {
    const auto take = [](float yaw) {
        const ModelPicture& portrait = ModelPicture::Of("Test/Ball", "", yaw, 0, 1, 16);
        // The width stays below 16 until the portrait is taken. The limit of 1000 frames lets the
        // test fail instead of hanging.
        for (int frame = 0; portrait.Width() < 16 && frame < 1000; ++frame) world.Frame(0.016f);  // other pictures may be waiting
        return portrait.Width() == 16 ? portrait.Pixels().At(8, 8) : Colour();
    };
    const Colour day = take(0);
    EXPECT_TRUE(IsRed(day));
    SceneObject& sun = world.Create("sun");
    sun.Add<Light>().intensity = 0.2f;
    sun.SetRotation(FromEuler({40, 0, 0}));
    RenderSettings::ambient = {0.1f, 0.1f, 0.1f};
    // A turn of 360 degrees looks the same as 0 but asks for another portrait. With 0 again the
    // kept one would come back, and the comparison would prove nothing.
    const Colour night = take(360);
    RenderSettings::ambient = {0.5f, 0.5f, 0.5f};
    EXPECT_NEAR(day.r, night.r, 0.01f);
}

TEST_F(RendererTest, ModelsStandBetweenWidgets) {
    struct Kit : UiPainter {
        void Paint(UiPass& pass) override {  // the far model, a white widget on the left half, the near model cut at the right
            std::sort(pass.models.begin(), pass.models.end(), [](auto& a, auto& b) { return a.distance > b.distance; });
            pass.Draw(pass.models.first(1));
            glEnable(GL_SCISSOR_TEST);
            glScissor(0, 0, 32, 64);
            // glClear obeys the scissor box, so this paints a white rectangle over the left 32
            // columns. Depth is not cleared with it.
            glClearColor(1, 1, 1, 1);
            glClear(GL_COLOR_BUFFER_BIT);
            glDisable(GL_SCISSOR_TEST);
            // Covers the lower half of the screen, as rows count from the bottom: row 24 is
            // inside, row 40 is not.
            ScreenBox clip{0, 0, 64, 32};
            pass.Draw(pass.models.subspan(1, 1), &clip);
        }
    } kit;
    UiPainter::Use(&kit);
    AddCamera();
    SceneObject& root = world.Create("UI Root");
    UiRoots::Add(root);
    Camera& ui = AddCamera(&root);
    ui.depth = 1;
    ui.clear = Camera::Clear::Depth;
    AddBall("Ball", {0, 0, 1}, &root);
    AddBall("Green", {0, 0, 0}, &root);
    world.Frame(0.016f);
    Picture picture = Renderer::ReadScreen();
    // The four points lie 8 pixels beside and 8 above or below the centre, about 11 away from it.
    // The far ball has a radius of about 15 pixels and the near one 18, so both reach every point,
    // and only order and clipping decide the colour.
    EXPECT_TRUE(IsRed(picture.At(40, 40)));             // outside the near model's clip
    EXPECT_TRUE(IsGreen(picture.At(40, 24)));           // the near model
    EXPECT_TRUE(IsGreen(picture.At(24, 24)));           // the near model covers the widget
    EXPECT_EQ(picture.At(24, 40), Colour(1, 1, 1, 1));  // the widget covers the far model
    UiRoots::Remove(root);
    // The kit is a local object, so the painter must be taken back before the test returns. Failed
    // EXPECTs do not leave the function early, so this line is reached after them too.
    UiPainter::Use(nullptr);
}

TEST_F(RendererTest, FourHundredBlocksTakeFewDraws) {
    for (int i = 0; i < 400; ++i) {
        // 7 and 16 have no common factor, so the numbers run through all 16 variants of both kinds
        // of block.
        std::string path = (i % 3 ? "models/Land_" : "models/Road_") + std::to_string(i * 7 % 16);
        Resources::Load<Template>(path)->Instantiate({i % 20 - 10, 0, i / 20});
    }
    const char* things[] = {"TreeRound", "TreeTall",   "Barn",     "Cottage", "Sheep",   "Cow",
                            "Coin",      "SpikeBlock", "SignLeft", "Racer",   "Flowers", "Grass"};
    for (int i = 0; i < 144; ++i) Resources::Load<Template>(std::string("models/") + things[i % 12])->Instantiate({i % 12 - 6, 0, i / 12});
    Camera& camera = AddCamera();
    camera.fieldOfView = 60;
    camera.Owner().Place({0, 20, -10}, FromEuler({45, 0, 0}));
    RenderSettings::quality = 1;
    for (int i = 0; i < 3; ++i) world.Frame(0.016f);
    // 400 blocks and 144 things make 544 models. 500 of them in 150 draws means more than three
    // models for each draw, which needs equal ones to be drawn together.
    EXPECT_GE(Renderer::LastFrame().models, 500);
    EXPECT_LE(Renderer::LastFrame().draws, 150);
}

TEST_F(OneSampleTest, TheBestQualityDrawsToo) {
    AddCamera();
    AddBall("Ball", {0, 0, 0});
    EXPECT_TRUE(IsRed(Middle()));
}

TEST_F(SmoothWindowTest, ShowsThePicture) {
    AddCamera();
    // Off the centre on purpose: the ball covers only the point 46, 46 of the four compared, so a
    // picture shown mirrored or upside down would not match.
    AddBall("Ball", {0.4f, 0.4f, 0});
    world.Frame(0.016f);
    Renderer::Show();
    Picture window(64, 64);
    // Framebuffer 0 is the window itself, so the pixels read next are those that Show put there.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glReadPixels(0, 0, 64, 64, GL_RGBA, GL_UNSIGNED_BYTE, window.pixels.data());
    const Picture picture = Renderer::ReadScreen();
    for (int x : {18, 46})
        for (int y : {18, 46}) EXPECT_EQ(window.At(x, y).r, picture.At(x, y).r) << x << ", " << y;
    EXPECT_TRUE(IsRed(window.At(46, 46)));
}
