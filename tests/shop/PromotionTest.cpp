/*
 * Plays the start of the game up to the lobby and checks when the offer of another app and its
 * reward appear. GoTo works through the panels that open on the way, and ComesAgainTo enters the
 * lobby anew to see what is offered next. The steps build on one another: the reward panel is
 * expected only after the offer was accepted.
 */
#include "../app/PlayedGame.h"
#include "core/G.h"
#include "core/scenes/SceneChanger.h"
#include "engine/scene/World.h"
#include "localserver/rules/Economy.h"
#include "net/records/goods/DMoney.h"

namespace pimlo {

/// A returning player, and a server that promotes another app.
struct PromotionTest : PlayedGame {
    PromotionTest() : PlayedGame("returning") { engine::world.LoadScene("Splash"); }

    /// Closes other panels until the wanted one opens. False if the lobby comes first.
    bool GoTo(const std::string& screen) {
        // Tries Start, then Yes, then Close, and waits 60 frames if none can be pressed. Thirty
        // rounds bound the search, and running out of them also gives false.
        for (int touch = 0; touch < 30 && visitor.WaitUntilFree(); touch++) {
            if (Visitor::Screen() == screen) return true;
            if (Visitor::Screen().starts_with("Lobby_")) return false;
            if (!visitor.Press("/Start") && !visitor.Press("/Yes") && !visitor.Press("/Close")) visitor.Step(60);
        }
        return false;
    }
    bool ComesAgainTo(const char* screen) {
        SceneChanger::ChangeIntoLobby(LobbySceneType::Home);
        visitor.Step(2);
        return GoTo(screen);
    }
};

TEST_F(PromotionTest, AnAppIsOfferedAndInstallingItIsRewardedOnce) {
    ASSERT_TRUE(GoTo("PanelPromotion")) << Visitor::Screen();
    Follow({"/Later"});
    ASSERT_TRUE(ComesAgainTo("PanelPromotion")) << Visitor::Screen();
    Follow({"/Get", "/Later"});
    // Read before the lobby is entered again, because the gift is already included in the money
    // when the reward panel shows.
    const int cubes = G::MONEY->cube;
    ASSERT_TRUE(ComesAgainTo("PanelPromoReward")) << Visitor::Screen();
    EXPECT_EQ(G::MONEY->cube, cubes + server::economy::promotion.gift.amount);
    Follow({"/Yes"});
    // Each pass enters the lobby once more, and neither panel may come back.
    for (const char* panel : {"PanelPromoReward", "PanelPromotion"}) EXPECT_FALSE(ComesAgainTo(panel));
}

}  // namespace pimlo
