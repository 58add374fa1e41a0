#include <algorithm>
#include "data/storage/UserStorage.h"
#include "engine/draw/RenderSettings.h"
#include "engine/draw/Renderer.h"
#include "engine/platform/Window.h"
#include "engine/text/Format.h"
#include "engine/text/Json.h"
#include "modes/StageRunTest.h"
#include "net/records/runs/DRaceLobby.h"

namespace pimlo {

using engine::Renderer;

struct Limit {
    float quality;
    int triangles;
};
constexpr Limit LOWEST{UserStorage::QUALITY_VERY_LOW, 30'000};  // what a machine without a graphics card can play
constexpr Limit HIGHEST{UserStorage::QUALITY_HIGH, 130'000};

/// The fullest pictures of a run, two a second.
struct PictureCost : StageRunTest, testing::WithParamInterface<std::tuple<Limit, int>> {
    PictureCost() {
        engine::Window::Open("test", 160, 90, true);  // what is in sight hangs on its shape only
        Renderer::Open();
        watch = [this] { Look(); };
        const float quality = std::get<Limit>(GetParam()).quality;
        UserStorage::Setting::gameQuality = G::gameQuality = engine::RenderSettings::quality = quality;
    }
    ~PictureCost() override {
        UserStorage::Setting::gameQuality = G::gameQuality = UserStorage::QUALITY_HIGH;
        engine::RenderSettings::quality = 1;
        Renderer::isDrawing = true;
        Renderer::Close();
        engine::Window::Close();
    }

    void Look() {
        if (Renderer::isDrawing && Mode() && Mode()->isStarted) {
            draws = std::max(draws, Renderer::LastFrame().draws);
            triangles = std::max(triangles, Renderer::LastFrame().triangles);
        }
        Renderer::isDrawing = ++frame % 30 == 0;
    }

    static void InviteOpponents(int track) {
        G::LOBBY_RAC = std::make_shared<DRaceLobby>();
        G::LOBBY_RAC->stage = std::make_shared<DRaceStage>();
        G::LOBBY_RAC->stage->id = track;
        G::LOBBY_RAC->stage->type = TYPE_PVP::vs5;
        for (int i = 0; i < 4; i++) {
            auto user = std::make_shared<DUserGhost>("");
            const std::string run = engine::Files::ReadShipped(engine::Format("ghosts/{0}-{1}", track, i)).value();
            user->UpdateByJson(engine::JsonValue::Object{{"uid", i}, {"name", "-"}, {"file", "-"}, {"time", 0}, {"ghost", "run@" + run}});
            G::LOBBY_RAC->stage->ghostUsers.push_back(user);
        }
    }

    int draws = 0, triangles = 0, frame = 0;
};

TEST_P(PictureCost, StaysWithinItsLimits) {
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "the same runs are played elsewhere";
#endif
    const auto [limit, track] = GetParam();
    G::stageId = track;
    if (track > 50000) InviteOpponents(track);
    Run(track > 50000 ? "GameRace" : track > 49000 ? "GameCrazy" : "GameAdventure", true);
    std::printf("track %d, quality %g: %d draws, %d triangles\n", track, double(limit.quality), draws, triangles);
    EXPECT_GT(triangles, 1000);
    EXPECT_LE(draws, 150);
    EXPECT_LE(triangles, limit.triangles);
}
using testing::Combine, testing::Range, testing::Values;
INSTANTIATE_TEST_SUITE_P(Stages, PictureCost, Combine(Values(LOWEST), Range(1, 31)));
INSTANTIATE_TEST_SUITE_P(Fullest, PictureCost, Combine(Values(HIGHEST), Values(1, 9, 11, 26, 49003, 50001)));
INSTANTIATE_TEST_SUITE_P(Races, PictureCost, Combine(Values(LOWEST), Values(50001)));

}  // namespace pimlo
