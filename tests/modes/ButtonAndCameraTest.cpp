/*
 * Drives a test car on a straight road and checks what its jump button and its follow camera make
 * of taps, pauses, signs and shakes. The fixture builds the road, starts the run and binds the
 * button to the game before it drives half a second, so each test begins with a moving car. Taps
 * are judged by the jump events they cause, and the camera by where a point in the world lands in
 * its picture.
 */
#include "core/Game.h"
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "hazards/signs/SignPause.h"
#include "hazards/signs/SignTurn.h"
#include "ingame_ui/hud/BtnJump.h"
#include "modes/GameModeBase.h"
#include "modes/camera/GameCamera.h"
#include "modes/car/CarActor.h"
#include "modes/car/TestCar.h"

using namespace pimlo;
using engine::Vec3;
using engine::world;

/// A car on a long road, with its jump button and a camera that follows it.
struct ButtonAndCamera : TestCar {
    ButtonAndCamera() {
        Road({0, 0, 0}, 0, 60);
        Start();
        button = &world.Create("Pad").Add<BtnJump>();
        button->Init(*game);
        Drive(0.5f);
    }
    /// Taps the button and returns the number of jumps.
    int Tap() {
        // Only the difference counts, because earlier jumps of the same test have been heard as
        // well.
        const int before = Heard(PimloEventType::JUMP);
        button->OnPress(true);
        button->OnPress(false);
        return Heard(PimloEventType::JUMP) - before;
    }
    // Puts a sign on the track and makes it the triggered one directly, so the car needn't reach
    // it before the next tap.
    template <class S>
    S& Touch() {
        S& sign = world.Create("sign", track).Add<S>();
        Game::triggeredSign = &sign;
        return sign;
    }
    BtnJump* button;
};

TEST_F(ButtonAndCamera, EachTapIsOneJump) {
    button->OnPress(true);
    Drive(1.5f);
    EXPECT_EQ(Heard(PimloEventType::JUMP), 1) << "it is only held";
    Game::isPaused = true;
    // The finger is lifted during the pause. If the button missed that, it would still count as
    // held and the first tap after the pause would not jump.
    button->OnPress(false);
    EXPECT_EQ(Tap(), 0);
    Game::isPaused = false;
    EXPECT_EQ(Tap(), 1) << "the pause has swallowed no release";
    button->Toggle(false);
    button->Toggle(true);
    car->blockTouch = true;
    EXPECT_EQ(Tap(), 0);
}

TEST_F(ButtonAndCamera, TheFirstTapOnASignIsForTheSign) {
    auto& turn = Touch<SignTurn>();
    EXPECT_EQ(Tap(), 0);
    EXPECT_EQ(Tap(), 1);
    EXPECT_EQ(turn.touchCount, 1);
    Drive(1.5f);
    auto& stop = Touch<SignPause>();
    EXPECT_EQ(Tap(), 0);
    EXPECT_TRUE(Game::carPaused);
    EXPECT_EQ(Tap(), 0) << "a standing car is let go";
    EXPECT_FALSE(Game::carPaused);
    EXPECT_EQ(stop.touchCount, 2);
    EXPECT_EQ(Tap(), 1);
}

TEST_F(ButtonAndCamera, TheCameraHoldsTheCarInTheCentreAndNeverTurns) {
    SceneObject& eye = world.Create("eye");
    eye.SetEuler({38, 40, 0});
    auto& lens = eye.Add<engine::Camera>();
    auto& camera = eye.Add<GameCamera>();
    // The third value is the depth in front of the lens, so this fixes the camera's distance at
    // 18.5 as well as the centre.
    const auto isCentred = [&](Vec3 point) { return glm::distance(lens.WorldToViewport(point), {0.5f, 0.5f, 18.5f}) < 0.01f; };
    camera.SetFollowTarget(&car->Owner());
    camera.StartZoomIn(false);
    Game::isReady = false;
    Frame(2);
    EXPECT_FALSE(isCentred(car->Position())) << "it glides there before the run";
    Game::isReady = true;
    Frame();
    EXPECT_TRUE(isCentred(car->Position()));
    const Vec3 way = eye.Position() - car->Position(), turn = eye.Euler();
    Drive(5);
    EXPECT_NEAR(glm::distance(eye.Position() - car->Position(), way), 0, 0.01f);
    EXPECT_NEAR(lens.fieldOfView, 34, 0.1f);

    const Vec3 before = eye.Position();
    camera.Shake(0.3f, true);
    Drive(0.2f);
    EXPECT_GT(glm::distance(eye.Position(), before), 0.001f);
    EXPECT_LT(glm::distance(eye.Position(), before), 0.1f) << "it follows again after the shake";
    EXPECT_GT(glm::distance(eye.Euler(), turn), 0.001f);
    Drive(0.5f);
    // Neither distance can be negative, so a sum near zero means that both the offset and the
    // angle are back.
    EXPECT_NEAR(glm::distance(eye.Position() - car->Position(), way) + glm::distance(eye.Euler(), turn), 0, 0.01f);

    camera.SetFollowTarget(nullptr);
    const Vec3 point = car->Position() + Vec3(3, 0, 3);
    camera.FocusTo(point, 2);
    Drive(0.5f);
    const Vec3 seen = lens.WorldToViewport(point);
    EXPECT_NEAR(seen.x, 0.5f, 0.01f);
    EXPECT_NEAR(seen.y, 0.5f, 0.01f);
}
