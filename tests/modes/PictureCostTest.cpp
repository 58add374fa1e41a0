/*
 * Measures what the pictures of a run cost and compares it with the limit for a picture quality.
 * The parameter pairs a limit with a track: the constructor sets the quality and the callback that
 * counts, then the test plays the track and hands the limit to the counter.
 */
#include "PictureLimits.h"
#include "engine/text/Format.h"
#include "engine/text/Json.h"
#include "modes/StageRunTest.h"
#include "net/records/runs/DRaceLobby.h"

namespace pimlo {

using engine::Renderer;

/// Plays a run, draws two frames per second and keeps the highest counts.
struct PictureCost : StageRunTest, testing::WithParamInterface<std::tuple<PictureLimit, int>> {
    PictureCost() {
        PictureCounter::SetQuality(std::get<PictureLimit>(GetParam()).quality);
        watch = [this] {
            // Drawing that was switched on in call 30 is noted in call 31, which switches it off
            // again. The check therefore has to come before the new value is set.
            if (Renderer::isDrawing && Mode() && Mode()->isStarted) counter.Note();
            Renderer::isDrawing = ++frame % 30 == 0;
        };
    }

    // Must run before the track starts. Each race needs four shipped files, for track 50001
    // "ghosts/50001-0" to "ghosts/50001-3".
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

    PictureCounter counter{160, 90};  // small, since what is visible depends on the aspect ratio only
    int frame = 0;
};

TEST_P(PictureCost, StaysWithinItsLimits) {
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "the same runs are played elsewhere";
#endif
    const auto [limit, track] = GetParam();
    if (track > 50000) InviteOpponents(track);
    RunTrack(track);
    counter.ExpectWithin(limit);
}
using testing::Combine, testing::Range, testing::Values;
INSTANTIATE_TEST_SUITE_P(Stages, PictureCost, Combine(Values(LOWEST), Range(1, 31)));
INSTANTIATE_TEST_SUITE_P(Fullest, PictureCost, Combine(Values(HIGHEST), Values(5, 11, 17, 22, 49003, 49014)));
// The end of a Range is excluded: tracks 50001 to 50006 at two limits make twelve tests.
INSTANTIATE_TEST_SUITE_P(Races, PictureCost, Combine(Values(LOWEST, HIGHEST), Range(50001, 50007)));

}  // namespace pimlo
