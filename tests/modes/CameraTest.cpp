#include "engine/draw/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiRoot.h"
#include "hazards/signs/SignTurn.h"
#include "modes/StageRunTest.h"
#include "modes/camera/GameCamera.h"
#include "modes/car/CarActor.h"
#include "modes/start/CounterBase.h"

namespace pimlo {

using engine::Vec3;

/// Watches the camera in the course of a run.
struct CameraOverAStage : StageRunTest, testing::WithParamInterface<int> {
    /// Two blocks before a turn, its sign and the road behind it must be in the picture.
    void LookAhead(const engine::Camera& lens) {
        const engine::SceneObject& car = Mode()->ctlCar->Owner();
        const Vec3 way = -car.Forward();
        for (const SignTurn* sign : world.FindComponents<SignTurn>()) {
            const Vec3 to = sign->Position() - car.Position();
            const float ahead = glm::dot(to, way);
            if (ahead < 1.9f || ahead > 2 || glm::distance(to, way * ahead) > 0.3f) continue;
            const Vec3 out = Vec3(way.z, 0, -way.x) * float(sign->turn);
            for (const Vec3 place : {sign->Position(), sign->Position() + out * 2.f}) {
                const Vec3 seen = lens.WorldToViewport(place);
                EXPECT_TRUE(seen.x > 0.05f && seen.x < 0.95f && seen.y > 0.1f && seen.y < 0.85f) << seen.x << " " << seen.y;
            }
            ++bends;
        }
    }
    int bends = 0;
};

TEST_P(CameraOverAStage, ShowsEachBendInTime) {
    watch = [this] {
        if (Game::isReady && !Game::isPaused) LookAhead(*Mode()->ctlCamera->Owner().Get<engine::Camera>());
    };
    EXPECT_TRUE(Run(GetParam(), true));
    EXPECT_GT(bends, 4);
}
INSTANTIATE_TEST_SUITE_P(Bends, CameraOverAStage, testing::Values(1, 4, 7));  // with turns, jumps and flights

/// The driver waits at the gate in the centre of the picture. The countdown stands above, so that one sees who is about to start.
TEST_F(StageRunTest, CountsAboveTheDriver) {
    for (const int track : {5, 20, 49001, 50001}) {
        int frames = 0;
        watch = [&] {
            const auto* counter = world.FindComponent<StartCounter>();
            if (!counter || !counter->Owner().IsActive()) return;
            for (const engine::Label* number : counter->Owner().GetAllBelow<engine::Label>()) {
                if (!number->Owner().IsActive() || number->Owner().LocalScale().y > 1) continue;  // hidden, or still popping up
                const auto* screen = engine::UiRoot::Above(counter->Owner());
                const float edge = 0.5f + screen->Owner().ToLocal(number->Corners()[0]).y / screen->Size().y;
                EXPECT_GT(edge, engine::Camera::Main()->WorldToViewport(Mode()->ctlCar->Position() + engine::up3 * 0.8f).y) << track;
                ++frames;
            }
        };
        EXPECT_TRUE(RunTrack(track));
        EXPECT_GT(frames, 30) << track;
    }
}

/// At the finish of a stage, a cube or a race, the driver cheers above the banner, which is in the lower half of the picture.
TEST_F(StageRunTest, ShowsTheCheeringDriver) {
    for (const int track : {1, 49001, 50001}) {
        float feet = 0;
        int frames = 0;
        watch = [&] {
            if (!Mode() || !Mode()->HasEnded()) return;
            feet = engine::Camera::Main()->WorldToViewport(Mode()->ctlCar->Position()).y;
            ++frames;
        };
        EXPECT_TRUE(RunTrack(track));
        EXPECT_GT(frames, 60) << track;
        EXPECT_GT(feet, 0.45f) << track;
    }
}

}  // namespace pimlo
