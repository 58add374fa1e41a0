/*
 * Checks the easing curves at their ends, at points worked out by hand and outside their range,
 * always through Eased with a kind, an elapsed time and a duration.
 */
#include <gtest/gtest.h>
#include "engine/motion/Easing.h"

namespace engine {

TEST(Easing, EveryCurveStartsAtZeroAndEndsAtOne) {
    // Relies on bounceInOut being the last kind. A kind added after it would go unchecked.
    for (int kind = 0; kind <= int(Ease::bounceInOut); ++kind) {
        EXPECT_NEAR(Eased(Ease(kind), 0, 2), 0, 1e-6f) << kind;
        EXPECT_NEAR(Eased(Ease(kind), 2, 2), 1, 1e-6f) << kind;
        if (kind % 3 == 0) { EXPECT_NEAR(Eased(Ease(kind), 1, 2), 0.5f, 1e-3f) << kind; }  // linear and in-out forms are symmetric
    }
}

TEST(Easing, CurvesPassThroughKnownPoints) {
    struct Case {
        Ease ease;
        float at, value;
    };
    // The duration is 1, so at is the fraction itself. For quadOut, 1 - 0.5 * 0.5 gives 0.75;
    // bounceIn mirrors bounceOut, so 0.75 becomes 1 - 0.75 = 0.25.
    for (const Case& c :
         {Case{Ease::quadIn, 0.5f, 0.25f}, Case{Ease::quadOut, 0.5f, 0.75f}, Case{Ease::cubicInOut, 0.25f, 0.0625f},
          Case{Ease::sineOut, 1 / 3.0f, 0.5f}, Case{Ease::expoIn, 0.5f, 0.03125f}, Case{Ease::circOut, 0.4f, 0.8f},
          Case{Ease::bounceOut, 1 / 2.75f, 1}, Case{Ease::bounceOut, 1.5f / 2.75f, 0.75f}, Case{Ease::bounceIn, 1 - 1.5f / 2.75f, 0.25f},
          Case{Ease::backIn, 0.5f, -0.0876975f}, Case{Ease::elasticOut, 0.15f, 1.3535534f}})
        EXPECT_NEAR(Eased(c.ease, c.at, 1), c.value, 1e-5f) << int(c.ease);
}

TEST(Easing, OnlyLinearGoesOnBeyondItsEnds) {
    EXPECT_FLOAT_EQ(Eased(Ease::linear, 3, 2), 1.5f);
    EXPECT_FLOAT_EQ(Eased(Ease(31), 3, 2), 1.5f);  // unknown kinds count as linear
    EXPECT_FLOAT_EQ(Eased(Ease(-1), -1, 2), -0.5f);
    // The other curves stop at their ends: 3 of 2 seconds counts as 1, and -1 as 0.
    EXPECT_FLOAT_EQ(Eased(Ease::circIn, 3, 2), 1);
    EXPECT_FLOAT_EQ(Eased(Ease::circOut, -1, 2), 0);
}

}  // namespace engine
