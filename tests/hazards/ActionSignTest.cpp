// Signs that are used by a tap: which cars may use them, and what they give.
#include "hazards/TestHazards.h"
#include "hazards/signs/SignAttack.h"
#include "hazards/signs/SignGifts.h"
#include "hazards/signs/SignPause.h"
#include "hazards/signs/SignTeleport.h"
#include "hazards/signs/SignTurn.h"
#include "modes/car/CarActor.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"

using namespace pimlo;

using ActionSigns = TestHazards;

/// Headings from which a car may use the sign, as digits.
static std::string Takes(SignBase& sign) {
    std::string taken;
    // Asks for all four headings in rising order, so the result can be compared with a plain
    // string: "13" stands for headings 1 and 3, and an empty string for a sign that nobody may
    // use.
    for (int heading = 0; heading < 4; ++heading) {
        if (sign.IsCorrectDirection(heading)) taken += std::to_string(heading);
    }
    return taken;
}

TEST_F(ActionSigns, OnlyWhoComesTheRightWayMayUseThem) {
    const Vec3 aside(50, 0, 0);
    auto& turn = PutSign<SignTurn>(aside, 1);
    // The sign has heading 1, and a car fits if its own heading plus the turn gives 1, counted
    // modulo 4: 0 + 1, 2 - 1 and 3 + 2 = 5. A turn of 0 suits all comers. A turn of 7 suits
    // nobody, although 2 + 7 = 9 would also leave 1.
    for (const auto& [amount, headings] : {std::pair{0, "0123"}, {1, "0"}, {-1, "2"}, {2, "3"}, {7, ""}}) {
        turn.turn = amount;
        EXPECT_EQ(Takes(turn), headings) << amount;
    }
    EXPECT_EQ(Takes(PutSign<SignPause>(aside, 1)), "13");
    EXPECT_EQ(Takes(PutSign<SignFever>(aside, 1)), "1");
    EXPECT_EQ(Takes(PutSign<SignAttack>(aside, 1)), "0123");
    EXPECT_EQ(Takes(PutSign<SignTeleport>(aside, 1)), "") << "without an exit";
}

TEST_F(ActionSigns, GiftsAreLargerNearTheMiddle) {
    struct {
        float before;
        int gift;
    } const cases[]{{0.1f, 2}, {0.16f, 1}, {0.37f, 1}, {0.4f, 0}};
    auto& rocket = PutSign<SignFever>({0, 0, -50}, 0);
    auto& battery = PutSign<SignBatteryCharge>({0, 0, -50}, 0);
    for (auto [before, gift] : cases) {
        SCOPED_TRACE(before);
        Recover();
        // Must follow Recover, which fills the energy up. From 2 there is room to see a gift of 1
        // or 2.
        param->energy->Reset(2);
        car->Owner().SetPosition({0, 0, -50 + before});
        rocket.OnSignAction(*car);
        battery.OnSignAction(*car);
        EXPECT_EQ(param->fever->active, gift > 0);
        // Without a gift there is no fever, so its duration is not looked at.
        EXPECT_TRUE(gift == 0 || param->fever->duration == float(gift));
        EXPECT_EQ(Energy(), 2 + gift);
    }
    // The fourth touch gave nothing and is counted all the same.
    EXPECT_EQ(battery.touchCount, 4);
}
