/*
 * Tests the offer to revive after a crash, from its countdown to the answer of the server. The
 * fixture fills the global records, opens the panel and lets its two callbacks write into `end`,
 * while a replaced server logs commands in `asked`. Comparing both strings shows what was
 * requested, what followed, and that nothing happened twice. Server and ad service must be
 * replaced before the button is pressed.
 */
#include "../ui/GameDesk.h"
#include "QuickServer.h"
#include "core/services/AdService.h"
#include "engine/ui/Label.h"
#include "ingame_ui/revive/PanelGameRollbackBuyConfirm.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/DPrice.h"
#include "net/records/people/DUserMe.h"
#include "ui/dialogs/PanelNeedCube.h"

namespace pimlo {

using engine::world;

/// Ends every video ad at once, with a given result.
struct QuickFilm : AdServiceImpl {
    explicit QuickFilm(AdResultType result) : result(result) {}
    void WatchAd(OnWatched tell) override { tell(result); }
    AdResultType result;
};

/// Opens the offer of a revive for three gems, and keeps what follows in `end`.
struct ReviveOffer : GameDesk {
    ReviveOffer() {
        G::ME = std::make_shared<DUserMe>();
        G::ME->car = std::make_shared<DCar>();
        G::ME->car->mid = 1;
        G::MONEY = std::make_shared<DMoney>();
        G::PRICE = std::make_shared<DPriceTable>();
        G::PRICE->retryRevive = {TYPE_MONEY::cube, 3};
        // Comes back in the expected commands, as "stage=7" and "pcode=7".
        G::stageId = 7;
    }
    // These globals outlive the fixture. QuickServer also holds a reference to `asked`, so it is
    // replaced here, before the members are destroyed.
    ~ReviveOffer() override {
        G::ME.reset();
        G::MONEY.reset();
        G::PRICE.reset();
        GSApi::impl = std::make_unique<GSApiOvix>();
        AdService::impl = std::make_unique<AdServiceImpl>();
    }
    void Open() {
        offer = PopupControl::OpenPopup<PanelGameRollbackBuyConfirm>(TYPE_POPUP::gameRollbackConfirm);
        ASSERT_TRUE(offer);
        // The callbacks append instead of assigning, so a second call would show, as in
        // "overover".
        offer->Init([this](TYPE_REVIVE kind) { end += "revive " + std::to_string(int(kind)); }, [this] { end += "over"; });
        while (!offer->IsTweenCompleted()) Frames(1);
    }
    std::string Number() { return Part(offer->Owner(), "Number")->Get<engine::Label>()->Text(); }

    // Turns false when the panel is gone, which the tests use to see whether it has closed.
    engine::Ref<PanelGameRollbackBuyConfirm> offer;
    std::string end, asked;
};

TEST_F(ReviveOffer, CountsFromTenToNothingAndEndsTheRunOnce) {
    Open();
    std::string numbers = Number();
    for (int second = 1; second <= 10; second++) {
        Frames(60);
        numbers += " " + Number();
    }
    EXPECT_EQ(numbers, "10 9 8 7 6 5 4 3 2 1 0");
    EXPECT_EQ(end, "");
    // Zero stays on show for a while, so the run ends only during these frames. Whether the panel
    // still exists afterwards is left open, hence the check before Close().
    Frames(61);
    if (offer) offer->Close();  // the back key at the last moment
    Frames(60);
    EXPECT_EQ(end, "over");
    EXPECT_FALSE(offer);
}

/// What the player owns and presses, how ad and server respond, and what has to follow.
struct Answer {
    // `owned` counts revives in the bag. `asked` is the command with its parameters, and an empty
    // `end` means that the offer stays open.
    const char* name;
    int owned, cubes;
    void (PanelGameRollbackBuyConfirm::*press)();
    AdServiceImpl::AdResultType film;
    bool willing;
    const char *asked, *end;
    const char* number;  // shown five seconds later; the countdown has stopped
};
void PrintTo(const Answer& answer, std::ostream* out) { *out << answer.name; }
struct ReviveAnswers : ReviveOffer, testing::WithParamInterface<Answer> {};

TEST_P(ReviveAnswers, Lead) {
    const Answer& answer = GetParam();
    GSApi::impl = std::make_unique<QuickServer>(answer.willing, asked);
    AdService::impl = std::make_unique<QuickFilm>(answer.film);
    G::ME->items[TYPE_REWARD::revive] = answer.owned;
    G::MONEY->cube = answer.cubes;
    Open();
    // Two seconds bring the countdown from 10 to 8, the number expected in the rows where the
    // offer stays.
    Frames(120);
    (offer.Get()->*answer.press)();
    const bool waits = !*answer.end;
    // A countdown that went on would have reached 3 by now.
    Frames(300);
    EXPECT_EQ(asked, answer.asked);
    EXPECT_EQ(end, answer.end);
    ASSERT_EQ(bool(offer), waits);
    if (waits) { EXPECT_EQ(Number(), answer.number); }
}

using Panel = PanelGameRollbackBuyConfirm;
using enum AdServiceImpl::AdResultType;
// The price is 3, so 3 cubes are enough, while 2 send no command at all. A revive from the bag
// uses the same command as a bought one. An ad watched to its end still needs the consent of the
// server: if that refuses, the run is over, whereas a cancelled or failed ad leaves the offer
// open.
INSTANTIATE_TEST_SUITE_P(
    Table, ReviveAnswers,
    testing::Values(Answer{"one from the bag", 1, 9, &Panel::OnClick_Play, Error, true, "ITEM_BUY_RETRY_REVIVE&stage=7", "revive 3", ""},
                    Answer{"for cubes", 0, 3, &Panel::OnClick_Play, Error, true, "ITEM_BUY_RETRY_REVIVE&stage=7", "revive 3", ""},
                    Answer{"the server refuses", 0, 3, &Panel::OnClick_Play, Error, false, "ITEM_BUY_RETRY_REVIVE&stage=7", "over", ""},
                    Answer{"too few cubes", 0, 2, &Panel::OnClick_Play, Error, true, "", "", "8"},
                    Answer{"for a film", 0, 0, &Panel::OnClick_Watch, Success, true, "WATCH_AD&scene=2&pcode=7", "revive 4", ""},
                    Answer{"the film is not counted", 0, 0, &Panel::OnClick_Watch, Success, false, "WATCH_AD&scene=2&pcode=7", "over", ""},
                    Answer{"film broken off", 0, 0, &Panel::OnClick_Watch, Cancel, true, "", "", "8"},
                    Answer{"no film", 0, 0, &Panel::OnClick_Watch, Error, true, "", "", "8"},
                    Answer{"given up", 0, 9, &Panel::OnClick_Close, Error, true, "", "over", ""}));

/// With both buttons pressed, the purchase is requested first. Until the server answers, the other button must have no effect.
TEST_F(ReviveOffer, IsNotPaidAndRefused) {
    struct SilentServer : GSApiImpl {
        // Keeps the success callback without calling it, so the purchase stays pending for the
        // rest of the test.
        void Send(const std::string&, const DRequestParam*, const Success& ok, const Failure&) override { waits = ok; }
        Success waits;
    };
    GSApi::impl = std::make_unique<SilentServer>();
    G::MONEY->cube = 3;
    Open();
    auto touch = [&](engine::Touch::Phase phase, const char* block, int finger) {
        const engine::Vec3 at = Part(offer->Owner(), block)->Position() * 360.f;
        Finger(phase, at.x, at.y, finger);
    };
    touch(engine::Touch::Pressed, "Play", 1);
    // Both buttons are held before either is released. Play is let go first, so its request is
    // already under way when No is released.
    touch(engine::Touch::Pressed, "No", 2);
    touch(engine::Touch::Released, "Play", 1);
    EXPECT_TRUE(PopupControl::IsMiniLoadingOpened());
    touch(engine::Touch::Released, "No", 2);
    EXPECT_EQ(end, "");
}

TEST_F(ReviveOffer, WaitsForCubesToBeBoughtAndTakesThem) {
    GSApi::impl = std::make_unique<QuickServer>(true, asked);
    Open();
    offer->OnClick_Play();
    auto* need = world.FindComponent<PanelNeedCube>();
    ASSERT_TRUE(need);
    // Tells the offer that the player went shopping. With 5 cubes for a price of 3, Show() then
    // completes the purchase without a second press of Play.
    need->onPurchase();
    G::MONEY->cube = 5;
    offer->Show();  // the shop that covered it has closed
    EXPECT_EQ(end, "revive 3");
}

/// But not after the back key.
TEST_F(ReviveOffer, CountsAnewWhenTheNeedOfCubesWasRead) {
    Open();
    Frames(180);
    const std::string reached = Number();
    // Close() keeps the number reached, OnClickClose() starts again from 10. This order matters,
    // since the second case loses the number that the first one compares with.
    for (const auto& [close, number] :
         {std::pair(&PanelNeedCube::Close, reached), std::pair(&PanelNeedCube::OnClickClose, std::string("10"))}) {
        offer->OnClick_Play();
        Frames(30);
        (world.FindComponent<PanelNeedCube>()->*close)();
        // Half a second is less than one step of the countdown, so the number is still the one it
        // resumed with.
        Frames(30);
        EXPECT_EQ(Number(), number);
    }
}

}  // namespace pimlo
