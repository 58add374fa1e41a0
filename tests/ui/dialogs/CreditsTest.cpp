/*
 * Holds down the skip button of the credits, which raises the world's time scale to 5, and checks
 * that it is 1 again after a release and after closing with the button still pressed.
 */
#include "../GameDesk.h"
#include "ui/dialogs/PanelCredits.h"

namespace pimlo {

struct CreditsTest : GameDesk {};

TEST_F(CreditsTest, NobodyStaysInAHurryAfterThem) {
    auto* panel = PopupControl::OpenPopup<PanelCredits>(TYPE_POPUP::credit);
    ASSERT_TRUE(panel);
    Frames(30);
    panel->OnPress_BtnSkip();
    EXPECT_EQ(engine::world.timeScale, 5);
    panel->OnRelease_BtnSkip();
    EXPECT_EQ(engine::world.timeScale, 1);
    panel->OnPress_BtnSkip();
    panel->Close();  // by the back key, with the finger still down
    Frames(30);
    EXPECT_TRUE(PopupControl::Empty());
    EXPECT_EQ(engine::world.timeScale, 1);
}

}  // namespace pimlo
