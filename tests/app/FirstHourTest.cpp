#include <algorithm>
#include <set>
#include "PlayedGame.h"
#include "core/G.h"
#include "engine/scene/World.h"
#include "lobby/SceneLobby.h"
#include "net/records/goods/DMoney.h"
#include "net/records/people/DUserMe.h"

namespace pimlo {

using testing::ElementsAre;

/// A new player who presses what a tutorial points at, and otherwise any button that leads on.
struct FirstHour : PlayedGame {
    FirstHour() : PlayedGame("") { engine::world.LoadScene("Splash"); }

    static bool HasRaced() { return Visitor::Screen() == "PanelGameClearRace5" || Visitor::Screen() == "PanelGameFailRace5"; }
    static int Cleared() { return G::ME ? G::ME->finalClearedStageId : 0; }

    /// Makes one touch or plays one run. False if the game is stuck.
    bool GoOn() {
        if (!visitor.WaitUntilFree()) return false;
        const std::string screen = Visitor::Screen();
        if (screen.starts_with("PanelUITuto") && (lessons.empty() || !lessons.back().ends_with(screen.substr(11))))
            lessons.push_back(std::to_string(Cleared()) + " " + screen.substr(11));
        if (const auto* lobby = engine::world.FindComponent<SceneLobby>()) ways.insert(lobby->way);
        if (Visitor::IsDriving()) return visitor.PlayRun();
        if (Cleared() == 12 && visitor.Press("/Home")) return true;  // takes the home button once, to enter the lobby in another way
        if (screen == "Lobby_Stage") return visitor.Press("BaseModel" + std::to_string(Cleared() % 10 + 1));
        static constexpr const char* WAYS[] = {"Aim/Touch", "/Next",  "/Again",           "/Skip", "/Start", "/Yes",
                                               "/Buy",      "/Close", "SceneNav/BtnStage"};
        const bool knows = std::ranges::any_of(WAYS, [this](const char* way) { return visitor.Press(way); });
        if (!knows) visitor.Step(60);  // a film or a scene change is running
        return true;
    }

    std::vector<std::string> lessons;  // "<stages cleared> <tutorial panel>"
    std::set<LobbyEntry::Way> ways;    // in which the lobby was entered
};

TEST_F(FirstHour, LeadsThroughAllLessonsToTheFirstRace) {
    constexpr int MOST = 300;  // touches
    for (int touch = 0; touch < MOST && !HasRaced(); ++touch) ASSERT_TRUE(GoOn()) << Visitor::Screen() << " after stage " << Cleared();
    EXPECT_EQ(Cleared(), 15);
    EXPECT_THAT(lessons, ElementsAre("1 Stage_0001", "1 Flow_0001",                                // the next stage
                                     "2 Stage_0007", "2 Flow_0017",                                //
                                     "3 Stage_0002", "3 Flow_0002", "3 Flow_0003", "3 Flow_0004",  // home, and a second driver
                                     "3 Flow_0018", "3 Flow_0019", "3 Flow_0020",                  // ... and a stage with that driver
                                     "4 Flow_0005",                                                // boosters
                                     "6 Stage_0005", "6 Flow_0006", "6 Flow_0007", "6 Flow_0008",  // a second pet
                                     "8 Flow_0009", "10 Stage_0006", "14 Flow_0010",               // boosters, and a chapter
                                     "15 Stage_0003", "15 Flow_0011", "15 Flow_0012"));            // the league
    using enum LobbyEntry::Way;
    EXPECT_THAT(ways, ElementsAre(NewStage, NewStageAndReady, NewChapter));
    EXPECT_EQ(G::ME->carCount, 2);
    EXPECT_EQ(G::ME->petCount, 2);

    Follow({"skip", "/Home", "BtnHome", "BtnMail", "/Take", "/Yes", "/Close", "BtnDailyReward", "/Spin", "/Yes", "/Close"});
    const int cubes = G::MONEY->cube, coins = G::MONEY->coin;
    Follow({"Coins/Touch", "/Buy", "/Buy"});
    visitor.Step(180);  // the thank-you panel closes by itself
    Follow({"/Close"});
    EXPECT_LT(G::MONEY->cube, cubes);
    EXPECT_GT(G::MONEY->coin, coins);
    EXPECT_EQ(Visitor::Screen(), "Lobby_Home");
}

}  // namespace pimlo
