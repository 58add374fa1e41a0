#include "../PictureLimits.h"
#include "../app/PlayedGame.h"
#include "core/config/CDSettings.h"
#include "engine/scene/World.h"

namespace pimlo {

/// A picture of the lobby costs no more than one of a stage.
struct LobbyPictures : PlayedGame, testing::WithParamInterface<PictureLimit> {
    LobbyPictures() : PlayedGame("middle") {
        CDSettings::config().disableFlowTutorial = CDSettings::config().disableStageTutorial = true;
        PictureCounter::SetQuality(GetParam().quality);
    }
    void Look(const char* at) {
        SCOPED_TRACE(at);
        PictureCounter::SetQuality(GetParam().quality);
        counter.draws = counter.triangles = 0;
        for (int frame = 0; frame < 3; ++frame) engine::world.Frame(1 / 60.f), counter.Note();
        std::printf("%s, ", Visitor::Screen().c_str());
        counter.ExpectWithin(GetParam());
    }
    PictureCounter counter{1280, 720};
};

TEST_P(LobbyPictures, StayWithinTheLimitsOfAStage) {
    engine::world.LoadScene("Title");
    ASSERT_TRUE(visitor.EnterLobby());
    for (const char* part : {"BtnHome", "BtnStage", "BtnCrazy", "BtnRace"}) {
        Follow({part});
        Look(part);
    }
    Follow({"BtnPvp5", "/League1"});
    ASSERT_TRUE(visitor.Press("/Start"));
    for (int frame = 0; frame < 1200 && Visitor::Screen() != "PanelGameLoadingRace5"; ++frame) visitor.Step();
    visitor.Step(60);
    Look("five racers on a podium");
}
INSTANTIATE_TEST_SUITE_P(Lobby, LobbyPictures, testing::Values(LOWEST, HIGHEST));

}  // namespace pimlo
