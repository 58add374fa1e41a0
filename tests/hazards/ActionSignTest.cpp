// Signs that wait for a tap: who may use them, and what they give.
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

TEST_F(ActionSigns, OnlyWhoComesTheRightWayMayUseThem) {
    struct {
        const char* what;
        SignBase& (*put)(ActionSigns&);
        std::string headings;  // that it takes
    } const cases[]{
        {"any turn",
         [](auto& t) -> SignBase& {
             return t.template PutSign<SignTurn>({50, 0, 0}, 1);
         },
         "0123"},
        {"right",
         [](auto& t) -> SignBase& {
             auto& s = t.template PutSign<SignTurn>({50, 0, 0}, 1);
             s.turn = 1;
             return s;
         },
         "0"},
        {"left",
         [](auto& t) -> SignBase& {
             auto& s = t.template PutSign<SignTurn>({50, 0, 0}, 1);
             s.turn = -1;
             return s;
         },
         "2"},
        {"back",
         [](auto& t) -> SignBase& {
             auto& s = t.template PutSign<SignTurn>({50, 0, 0}, 1);
             s.turn = 2;
             return s;
         },
         "3"},
        {"nonsense",
         [](auto& t) -> SignBase& {
             auto& s = t.template PutSign<SignTurn>({50, 0, 0}, 1);
             s.turn = 7;
             return s;
         },
         ""},
        {"stop",
         [](auto& t) -> SignBase& {
             return t.template PutSign<SignPause>({50, 0, 0}, 1);
         },
         "13"},
        {"rocket",
         [](auto& t) -> SignBase& {
             return t.template PutSign<SignFever>({50, 0, 0}, 1);
         },
         "1"},
        {"attack",
         [](auto& t) -> SignBase& {
             return t.template PutSign<SignAttack>({50, 0, 0}, 1);
         },
         "0123"},
        {"flight to nowhere",
         [](auto& t) -> SignBase& {
             return t.template PutSign<SignTeleport>({50, 0, 0}, 1);
         },
         ""},
    };
    for (const auto& [what, put, headings] : cases) {
        SignBase& sign = put(*this);
        std::string taken;
        for (int heading = 0; heading < 4; ++heading) {
            if (sign.IsCorrectDirection(heading)) taken += std::to_string(heading);
        }
        EXPECT_EQ(taken, headings) << what;
    }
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
        param->energy->Reset(2);
        car->Owner().SetPosition({0, 0, -50 + before});
        rocket.OnSignAction(*car);
        battery.OnSignAction(*car);
        EXPECT_EQ(param->fever->active, gift > 0);
        EXPECT_TRUE(gift == 0 || param->fever->duration == float(gift));
        EXPECT_EQ(Energy(), 2 + gift);
    }
    EXPECT_EQ(battery.touchCount, 4);
}
