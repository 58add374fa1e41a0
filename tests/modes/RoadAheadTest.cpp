#include <algorithm>
#include "engine/draw/Camera.h"
#include "modes/StageRunTest.h"
#include "modes/car/CarActor.h"

namespace pimlo {

using engine::Vec3;

/// The picture must show where the car will be soon, whatever its direction.
struct RoadAhead : StageRunTest, testing::WithParamInterface<int> {
    struct Moment {
        Vec3 at;
        engine::Mat4 intoPicture;
    };
    void Look() {
        const auto* mode = Mode();
        const engine::Camera* camera = engine::Camera::Main();
        if (!mode || !mode->isStarted || mode->HasEnded() || !camera) return;
        moments.push_back({mode->ctlCar->Position(), camera->Projection() * camera->View()});
    }
    static bool IsSeen(const Moment& from, Vec3 place) {
        const engine::Vec4 seen = from.intoPicture * engine::Vec4(place, 1);
        return std::max(std::abs(seen.x), std::abs(seen.y)) < seen.w;
    }
    std::vector<Moment> moments;
};

TEST_P(RoadAhead, ShowsWhereTheCarWillBeInTwoSecondsAndAHalf) {
    constexpr std::size_t soon = 150, longAgo = 60;  // frames
    constexpr float thrown = 4.2f / 60;              // blocks per frame; whatever is faster is a flight or a revive
    watch = [this] { Look(); };
    RunTrack(GetParam());
    int looks = 0, missed = 0;
    for (std::size_t i = longAgo; i + soon < moments.size(); i += 10) {
        const auto isThrown = [](const Moment& before, const Moment& after) { return glm::distance(before.at, after.at) > thrown; };
        const auto first = moments.begin() + std::ptrdiff_t(i), last = first + soon;
        if (std::adjacent_find(first - longAgo, last + 1, isThrown) <= last) continue;
        looks++;
        missed += !IsSeen(*first, last->at);
    }
    EXPECT_GT(looks, 0);
    EXPECT_LE(missed, looks / 50) << "of " << looks;  // some are allowed, just before turns and slopes towards the camera
}
INSTANTIATE_TEST_SUITE_P(Tracks, RoadAhead,
                         testing::Values(9, 10, 18, 20, 30, 49001, 49002, 49003, 49004, 50001, 50002, 50003, 50004, 50005, 50006));

}  // namespace pimlo
