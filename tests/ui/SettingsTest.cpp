/*
 * Builds small objects from template text and checks the parts of the settings and a few views:
 * bars with their bubble, picture size, camera angle, price colours and the models shown. Make
 * puts such an object on the panel, and BarOf supplies the text for a bar. Init gives a component
 * its first state from the saved settings or from G; the tests then move sliders, windows or the
 * records in G and look at the result. Screen, RenderSettings and G outlive a test, which is why
 * they are put back at its end.
 */
#include <gmock/gmock.h>
#include "../data/GameFiles.h"
#include "GameDesk.h"
#include "core/events/EventCreator.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderSettings.h"
#include "engine/motion/Animation.h"
#include "engine/template/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "net/records/goods/DMoney.h"
#include "net/records/people/DCar.h"
#include "net/records/people/DPet.h"
#include "net/records/people/DUserMe.h"
#include "ui/money/LabelStyleBuyable.h"
#include "ui/settings/ResolutionControl.h"
#include "ui/settings/SettingBar.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

using engine::Label;
using engine::world;
using Setting = UserStorage::Setting;

struct SettingsTest : GameDesk {
    /// Creates the object `Thing` from the text of a template.
    engine::SceneObject& Make(const std::string& text) {
        // The number gives the text of each call a folder of its own. Load looks for folder/Thing,
        // so the text has to begin with Thing.
        static int count = 0;
        const std::string folder = "Test/Settings" + std::to_string(++count);
        engine::Problems problems;
        engine::Template::AddText("folder " + folder + "\n" + text, problems);
        return engine::UiRoot::AddChild(*panel, *engine::Resources::Load<engine::Template>(folder + "/Thing"));
    }
};

/// Template of a setting bar without its look. KIND stands for the component.
static constexpr const char* BAR = R"(
Thing
    + KIND slider=Bar balloon=Balloon
    Bar
        + Slider
    Balloon
        + SliderBalloon tweenAlpha=. balloon=. lblValue=.
        + Sprite
        + TweenAlpha from=1 to=0 duration=0.1 enabled=0
        + Label
)";
// For BgmBar, the line "+ KIND slider=Bar" becomes "+ BgmBar slider=Bar"; 4 is the length of KIND.
static std::string BarOf(const std::string& kind) { return std::string(BAR).replace(std::string(BAR).find("KIND"), 4, kind); }

TEST_F(SettingsTest, VolumeIsSavedAsTheFingerMovesAndTheBubbleTellsIt) {
    Setting::bgmVolume = 0.5f;
    engine::SceneObject& bar = Make(BarOf("BgmBar"));
    auto& slider = *bar.Child("Bar")->Get<engine::Slider>();
    auto& bubble = *bar.Child("Balloon");
    Frames(1);
    bar.Get<SettingBar>()->Init();
    EXPECT_EQ(slider.Value(), 0.5f);
    EXPECT_EQ(bubble.Get<engine::Widget>()->Alpha(), 0);
    slider.SetValue(0.754f);
    EXPECT_FLOAT_EQ(Setting::bgmVolume, 0.754f);
    EXPECT_EQ(bubble.Get<Label>()->Text(), "75%");
    // The bubble still shows fully after 10 frames. Its tween lasts 0.1 seconds, about 6 frames,
    // and is over 12 frames later, so it starts some time after the last change.
    Frames(10);
    EXPECT_EQ(bubble.Get<engine::Widget>()->Alpha(), 1);
    Frames(12);
    EXPECT_EQ(bubble.Get<engine::Widget>()->Alpha(), 0);
    slider.SetValue(0.2f);
    for (bool on : {false, true}) bar.SetActive(on);
    EXPECT_EQ(bubble.Get<engine::Widget>()->Alpha(), 0) << "it waits on a page that was left";
}

TEST_F(SettingsTest, QualityIsToldInWordsAndNotSaved) {
    GameFiles files;
    files.ShipContent();
    Setting::gameQuality = UserStorage::QUALITY_HIGH;
    engine::SceneObject& bar = Make(BarOf("QualityBar"));
    Frames(1);
    bar.Get<SettingBar>()->Init();
    auto& slider = *bar.Child("Bar")->Get<engine::Slider>();
    for (auto [value, word] : {std::pair(0.f, "Very low"), {1 / 3.f, "Low"}, {2 / 3.f, "Normal"}, {1.f, "High"}}) {
        slider.SetValue(value);
        EXPECT_EQ(bar.Child("Balloon")->Get<Label>()->Text(), word);
    }
    // The bar leaves the saved value alone even at the other end of its range; storing it is left
    // to the panel.
    slider.SetValue(0);
    EXPECT_EQ(Setting::gameQuality, UserStorage::QUALITY_HIGH);
}

TEST_F(SettingsTest, TheBubbleIgnoresTheFirstChange) {
    // Init does not change a slider that is already at 0, so the step to 0.5 is the first change,
    // and the bubble stays hidden. With a saved 0.5, Init itself makes the first change, and the
    // bubble answers the player at once.
    Setting::bgmVolume = 0;  // the slider's initial value
    engine::SceneObject& bar = Make(BarOf("BgmBar"));
    Frames(1);
    bar.Get<SettingBar>()->Init();
    for (const auto& [value, alpha] : {std::pair{0.5f, 0.f}, {0.6f, 1.f}}) {
        bar.Child("Bar")->Get<engine::Slider>()->SetValue(value);
        EXPECT_EQ(bar.Child("Balloon")->Get<engine::Widget>()->Alpha(), alpha) << value;
    }
}

TEST_F(SettingsTest, LargeScreensDrawFewerPixels) {
    struct Case {
        int window[2];
        float quality;
        int picture[2];
    };
    const int own[2] = {engine::Screen::windowWidth, engine::Screen::windowHeight};
    // The width decides: 2960 becomes 1920, or 1280 at a low quality, and the height follows, 1440
    // times 1920 / 2960 = 934. The step lies between 0.65 and 0.665, just under the 2/3 of Normal.
    // A window 1080 wide keeps its 2340 lines.
    for (const auto& [window, quality, picture] : {
             Case{{2960, 1440}, 1, {1920, 934}},
             Case{{2960, 1440}, 0, {1280, 622}},
             Case{{1920, 1080}, 0.665f, {1920, 1080}},
             Case{{1920, 1080}, 0.65f, {1280, 720}},
             Case{{1280, 720}, 0, {1280, 720}},
             Case{{1080, 2340}, 1, {1080, 2340}},
         }) {
        engine::Screen::SetWindow(window[0], window[1]);
        // Sets the picture back to the size of the window, so that nothing is left of the case
        // before.
        engine::Screen::SetResolution(window[0], window[1]);
        Setting::gameQuality = quality;
        bool hasEnded = false;
        ResolutionControl::instance().SetResolutionByQuality([&] { hasEnded = true; });
        EXPECT_THAT((std::vector{engine::Screen::width, engine::Screen::height}), testing::ElementsAreArray(picture));
        EXPECT_EQ(engine::RenderSettings::quality, quality);
        // The picture has its new size at once, but touches stay blocked until the callback has
        // run, within 14 frames.
        EXPECT_TRUE(PopupControl::IsBlockOpened()) << "what is on the screen must not jump";
        Frames(14);
        EXPECT_TRUE(hasEnded && !PopupControl::IsBlockOpened());
    }
    engine::Screen::SetWindow(own[0], own[1]);
    engine::RenderSettings::quality = 1;
}

TEST_F(SettingsTest, AResizedWindowIsDrawnLikeOneOpenedAtThatSize) {
    const int own[2] = {engine::Screen::windowWidth, engine::Screen::windowHeight};
    engine::Screen::SetWindow(1280, 720);
    Setting::gameQuality = UserStorage::QUALITY_VERY_LOW;
    ResolutionControl::instance().SetResolutionByQuality({});
    // A width of 1600 stays although 1920 goes down to 1280, so the reduction sets in somewhere
    // between the two. SetResolutionByQuality is not called again: the new window has to be
    // noticed within a frame.
    for (const auto& [window, picture] : {std::pair{1920, 1280}, {2560, 1280}, {1600, 1600}, {1280, 1280}}) {
        engine::Screen::SetWindow(window, window * 9 / 16);
        Frames(1);
        EXPECT_EQ(engine::Screen::width, picture) << window;
    }
    engine::Screen::SetWindow(own[0], own[1]);
    engine::RenderSettings::quality = 1;
}

TEST_F(SettingsTest, ANarrowerWindowSeesAsMuchFromLeftToRight) {
    const engine::Camera& camera = *Make("Thing\n    + Camera\n    + ZoomCameraToScreenRatio\n").Get<engine::Camera>();
    const int own[2] = {engine::Screen::width, engine::Screen::height};
    // The wider window keeps 26 degrees. Narrower ones get a larger vertical angle: 960x720 has
    // 34, and 720x960 sees the same width with tan 17 times (4/3) / (3/4) = 0.5435, the tangent of
    // 28.53, which is half of 57.05.
    for (const auto& [width, height, angle] : {std::tuple{1280, 720, 26.f}, {960, 720, 34.f}, {1600, 720, 26.f}, {720, 960, 57.05f}}) {
        engine::Screen::width = width, engine::Screen::height = height;
        Frames(1);
        EXPECT_NEAR(camera.fieldOfView, angle, 0.1f) << width;
    }
    engine::Screen::width = own[0], engine::Screen::height = own[1];
}

TEST_F(SettingsTest, PricesOutOfReachAreRed) {
    G::MONEY = std::make_shared<DMoney>();
    auto& label = Make("Thing\n    + Label colour=123456 effect=shadow,00FF00,2\n    + LabelStyleBuyable\n").Get<Label>()[0];
    auto& style = *label.Owner().Get<LabelStyleBuyable>();
    auto isRed = [&] {
        // A change in G::MONEY is sent with no event, so the style needs a frame to notice it. The
        // label's own red is hex 12, far from 1, and its own effect is a shadow, so neither can
        // pass for the warning.
        Frames(1);
        return label.GetColour().r == 1 && label.Style().effect == engine::LabelEffect::outline;
    };
    style.Init(label);
    EXPECT_FALSE(isRed());
    G::MONEY->coin = 499;
    style.SetData(TYPE_MONEY::coin, 500);
    EXPECT_TRUE(isRed());
    G::MONEY->coin = 500;
    // A price that takes the last coin is within reach, and the label gets its own shadow back.
    EXPECT_FALSE(isRed());
    EXPECT_EQ(label.Style().effect, engine::LabelEffect::shadow);
    style.SetData(TYPE_MONEY::cube, 1);
    EXPECT_TRUE(isRed());
    style.SetData(TYPE_MONEY::free, 5);  // nothing to compare with
    EXPECT_FALSE(isRed());
    G::MONEY.reset();
}

TEST_F(SettingsTest, TheViewFollowsThePlayersCharacter) {
    G::ME = std::make_shared<DUserMe>();
    G::ME->car = std::make_shared<DCar>();
    G::ME->car->mid = 3;
    engine::SceneObject& view = Make("Thing at=5,6,7\n    + MyCharacter3DView parent=Holder\n    Holder scale=2\n");
    auto& shown = *view.Get<MyCharacter3DView>();
    shown.Init();
    engine::SceneObject& holder = *view.Child("Holder");
    ASSERT_EQ(holder.ChildCount(), 1u);
    // The number is written with three digits: 3 gives 003, and 12 gives 012 below.
    EXPECT_EQ(holder.ChildAt(0)->name, "PU_UP_Car003");
    EXPECT_EQ(holder.ChildAt(0)->LocalScale(), engine::Vec3(1));
    G::ME->car->mid = 12;
    G::DispatchEvent(EventCreator::ChangeMyPimloOnUI());
    // A frame lets the old model go, so that one child is left.
    Frames(1);
    ASSERT_EQ(holder.ChildCount(), 1u);
    EXPECT_EQ(holder.ChildAt(0)->name, "PU_UP_Car012");
    shown.Hide();
    shown.Show();
    EXPECT_EQ(view.LocalPosition(), engine::Vec3(5, 6, 7)) << "where it was made";
    view.SetActive(false);
    // Model and animation are chosen while the view is inactive. It has to remember them and play
    // Run once it is active.
    shown.CreateModel(3);
    shown.SetAnimation("Run");
    view.SetActive(true);
    Frames(2);
    EXPECT_TRUE(holder.GetBelow<engine::Animation>()->IsPlaying("Run")) << "chosen while hidden";

    // A new player has no pet; it shows with the first one.
    engine::SceneObject& basket = Make("Thing\n    + MyPet3DView parent=Holder\n    Holder\n");
    basket.Get<MyPet3DView>()->Init();
    EXPECT_EQ(basket.Child("Holder")->ChildCount(), 0u);
    G::ME->pet = std::make_shared<DPet>();
    G::ME->pet->mid = 1;
    G::DispatchEvent(EventCreator::ChangeMyPetOnUI());
    EXPECT_EQ(basket.Child("Holder")->ChildCount(), 1u);
    G::ME.reset();
}

}  // namespace pimlo
