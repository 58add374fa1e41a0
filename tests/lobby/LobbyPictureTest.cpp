/*
 * Walks through the lobby like a player and checks what its pictures cost, then how the prologue
 * film and the loading screen behave. LobbyPictures measures with a PictureCounter at rest, during
 * changes between parts and before a race, against the limits of its parameter. LobbyFilm compares
 * triangle counts to tell whether the film shows anything. Tutorials are switched off throughout,
 * as they would get in the way of the presses.
 */
#include "../PictureLimits.h"
#include "../app/PlayedGame.h"
#include "core/config/CDSettings.h"
#include "core/scenes/SceneChanger.h"
#include "engine/scene/World.h"
#include "ui/PopupControl.h"

namespace pimlo {

/// A frame of the lobby may cost no more than one of a stage.
struct LobbyPictures : PlayedGame, testing::WithParamInterface<PictureLimit> {
    LobbyPictures() : PlayedGame("middle") {
        CDSettings::config().disableFlowTutorial = CDSettings::config().disableStageTutorial = true;
        PictureCounter::SetQuality(GetParam().quality);
    }
    void Look(const char* at) {
        SCOPED_TRACE(at);
        PictureCounter::SetQuality(GetParam().quality);
        // Starts from zero, so that an expensive view is not blamed on the next one.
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
    // Home may already be on show without such a button, so a failed press is accepted here.
    if (visitor.Press("SceneNav/BtnHome")) visitor.WaitUntilFree();
    PictureCounter::SetQuality(GetParam().quality);
    ASSERT_TRUE(visitor.WaitUntilFree());  // a change of quality blackens the screen for a moment
    Look("home");
    for (const char* part : {"SceneNav/BtnStage", "SceneNav/BtnCrazy", "SceneNav/BtnRace"}) {
        ASSERT_TRUE(visitor.WaitUntilFree());
        ASSERT_TRUE(visitor.Press(part)) << part << " on " << Visitor::Screen();
        // Look() itself draws three frames, so the two samples lie at different stages of the
        // turn.
        for (int moment = 0; moment < 2; ++moment) {  // during the change, both parts are visible
            visitor.Step(3);
            Look(part);
        }
        ASSERT_TRUE(visitor.WaitUntilFree());
        Look(part);
    }
    Follow({"BtnPvp5", "/League1"});
    ASSERT_TRUE(visitor.Press("/Start"));
    for (int frame = 0; frame < 1200 && Visitor::Screen() != "PanelGameLoadingRace5"; ++frame) visitor.Step();
    visitor.Step(60);
    Look("five racers on a podium");
}
// Each quality has limits of its own, so the whole walk is done once for either end.
INSTANTIATE_TEST_SUITE_P(Lobby, LobbyPictures, testing::Values(LOWEST, HIGHEST));

struct LobbyFilm : PlayedGame {
    LobbyFilm() : PlayedGame("middle") { CDSettings::config().disableFlowTutorial = CDSettings::config().disableStageTutorial = true; }
    int Triangles() {
        for (int frame = 0; frame < 2; ++frame) engine::world.Frame(1 / 60.f);
        return engine::Renderer::LastFrame().triangles;
    }
    PictureCounter counter{1280, 720};
};

/// The film must play to its end, even if this machine has never shown it, and block all buttons below.
TEST_F(LobbyFilm, HowItBeganCoversTheSettings) {
    engine::world.LoadScene("Title");
    ASSERT_TRUE(visitor.EnterLobby());
    Follow({"Corner/Setting", "SupportTab/Off"});
    // The number of things that can be pressed serves as a fingerprint of the settings: none
    // during the film, the same number after it.
    const std::size_t places = Visitor::Places().size();
    ASSERT_TRUE(visitor.Press("Prologue/Go"));
    visitor.Step(10);
    // Taken while the film has hardly begun, as the base for the later count.
    const int dark = Triangles();
    EXPECT_EQ(Visitor::Places().size(), 0u);
    visitor.Step(150);
    visitor.Tap({640, 360});
    EXPECT_GT(Triangles(), dark + 5000);
    visitor.Back();
    visitor.Step(15 * 60);
    EXPECT_EQ(Visitor::Places().size(), places);
}

struct LobbyOpening : PlayedGame {
    LobbyOpening() : PlayedGame("middle") { CDSettings::config().disableFlowTutorial = CDSettings::config().disableStageTutorial = true; }
};

/// The loading screen must close within 0.4 s.
TEST_F(LobbyOpening, TakesFewFrames) {
    engine::world.LoadScene("Title");
    ASSERT_TRUE(visitor.EnterLobby());
    SceneChanger::ChangeIntoLobby(LobbySceneType::Stage);
    int frames = 0;
    // The first step is taken in any case, because the loading screen may not be open yet right
    // after the call.
    for (; frames < 100 && (frames == 0 || PopupControl::IsSceneLoadingOpened()); ++frames) visitor.Step();
    EXPECT_LE(frames, 25);
    EXPECT_TRUE(visitor.EnterLobby());
}

}  // namespace pimlo
