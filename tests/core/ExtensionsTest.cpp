/*
 * Checks the helpers that turn vectors, rotations and number lists into short text codes and back,
 * and those for headings, angles, rounding, containers and colours. Reading and writing share one
 * format, in which an empty field is zero and a single digit from 1 to 3 is a rotation by that
 * many quarter turns about y. Most tests send a table of cases through one function and share no
 * state.
 */
#include <gtest/gtest.h>
#include <cmath>
#include <limits>
#include <map>
#include "core/extensions/ColorUtil.h"
#include "core/extensions/ListExtensions.h"
#include "core/extensions/MathUtil.h"
#include "core/extensions/VectorExtensions.h"

using namespace pimlo;
using engine::FromEuler;
using engine::Vec3;

TEST(VectorCode, Reads) {
    struct Case {
        const char* code;
        std::optional<Vec3> vector;
    };
    // A lone "2" means two quarter turns, hence 180 about y, while "7" is no such turn and fails.
    // A fourth number is ignored, but two numbers, trailing letters or "nan" give no vector.
    for (const Case& read : {Case{"", Vec3(0)}, Case{"0", Vec3(0)}, Case{",,", Vec3(0)}, Case{"2", Vec3(0, 180, 0)},
                             Case{",1.5,", Vec3(0, 1.5f, 0)}, Case{"1,2,3,4", Vec3(1, 2, 3)}, Case{"-0.5,1E-05,7", Vec3(-0.5f, 1e-5f, 7)},
                             Case{"7", {}}, Case{"1,2", {}}, Case{"a,2,3", {}}, Case{"1,2,3x", {}}, Case{"nan,0,0", {}}}) {
        EXPECT_EQ(ToVector3(read.code), read.vector) << read.code;
        EXPECT_EQ(ToQuaternion(read.code).has_value(), read.vector.has_value()) << read.code;
    }
    // With a default vector, absent parts come from it, and a lone number is x rather than a count
    // of quarter turns: "7" gives (7, 2, 3).
    EXPECT_EQ(ToVector3("7", Vec3(1, 2, 3)), Vec3(7, 2, 3));
    EXPECT_EQ(ToVector3("", Vec3(1, 2, 3)), Vec3(1, 2, 3));
    EXPECT_EQ(ToVector3(",,9", Vec3(1, 2, 3)), Vec3(1, 2, 9));
}

TEST(VectorCode, WritesAsShortAsItGets) {
    struct Case {
        Vec3 v;
        const char* code;
        const char* rotation;  // code of the rotation by these angles
    };
    // Tiny values such as 0.0004 vanish from the code. As a rotation, -2 degrees is written as 358
    // and -90 as "3", since it equals three quarter turns.
    for (const Case& write : {Case{{0, 0, 0}, "", ""}, Case{{1.5f, 0, -2}, "1.5,,-2", "1.5,,358"}, Case{{0.0004f, 0, 0}, "", ""},
                              Case{{0, 90, 0}, ",90.00001,", "1"}, Case{{0, 180, 0}, ",180,", "2"}, Case{{0, -90, 0}, ",-90.00001,", "3"},
                              Case{{0, 45, 0}, ",45,", ",45,"}}) {
        EXPECT_EQ(ToStringCodeCompact(write.v), write.code);
        EXPECT_EQ(ToStringCodeCompact(FromEuler(write.v)), write.rotation) << write.code;
    }
    EXPECT_EQ(ToStringCode({1, -0.25f, 12.5f}), "1,-0.25,12.5");
    EXPECT_EQ(ToStringCode({1.005f, 2, 3.14159f}, 2), "1.01,2,3.14");
    // Each part is rounded with halves going to even, then its offset is added: 0.5 becomes 0, 1.5
    // becomes 2 and with 1 added 3, and -2.6 becomes -3.
    EXPECT_EQ(ToStringCodeRound({0.5f, 1.5f, -2.6f}, 0, 1, 0), "0,3,-3");
}

TEST(VectorCode, ReadsNumberLists) {
    using Ints = std::vector<int>;
    // Without a comma each digit is a number of its own, so "12" is 1 and 2. One bad entry empties
    // the whole list instead of being left out.
    EXPECT_EQ(ToIntArray("12"), (Ints{1, 2}));
    EXPECT_EQ(ToIntArray("12,3"), (Ints{12, 3}));
    EXPECT_EQ(ToIntArray(""), Ints{});
    EXPECT_EQ(ToIntArray("-1"), Ints{});
    EXPECT_EQ(ToIntArray("1,x,3"), Ints{});
    EXPECT_EQ(ToFloatArray("1,2.5"), (std::vector<float>{1, 2.5f}));
    EXPECT_TRUE(ToFloatArray("").empty());
}

TEST(Headings, OfAnglesAreCutDownAndOfRotationsGoToTheNearest) {
    struct Case {
        float yaw;
        int ofAngles, ofRotation;
    };
    // Angles are cut down to whole quarter turns, so 89 is still heading 0. Rotations go to the
    // nearest, with halves to even: 225 is 2.5 turns and gives 2, while 315 is 3.5 turns, goes to
    // 4 and wraps to 0.
    for (Case heading : {Case{0, 0, 0}, Case{45, 0, 0}, Case{46, 0, 1}, Case{89, 0, 1}, Case{90, 1, 1}, Case{135, 1, 2}, Case{225, 2, 2},
                         Case{270, 3, 3}, Case{315, 3, 0}, Case{-90, 3, 3}}) {
        EXPECT_EQ(ToDirIndex(Vec3(0, heading.yaw, 0)), heading.ofAngles) << heading.yaw;
        EXPECT_EQ(ToDirIndex(FromEuler({0, heading.yaw, 0})), heading.ofRotation) << heading.yaw;
    }
    // Heading from one point to another, the inverse of MoveByDirectionIndex.
    for (int heading = 0; heading < 4; ++heading) {
        Vec3 there = MathUtil::MoveByDirectionIndex(heading, {5, 1, 5}, 2);
        EXPECT_EQ(ToDirIndex({5, 1, 5}, there), heading);
        EXPECT_TRUE(MathUtil::IsPast(heading, there, {5, 1, 5}));
        // The comparison is strict: a point is not past itself.
        EXPECT_FALSE(MathUtil::IsPast(heading, {5, 1, 5}, {5, 1, 5}));
    }
    // A target on the exact diagonal has no heading. Check for -1 before using the result as an
    // index.
    EXPECT_EQ(ToDirIndex(Vec3(0), {1, 0, 1}), -1);
    EXPECT_EQ(MathUtil::AddDirectionIndex(3, 1), 0);
    EXPECT_EQ(MathUtil::AddDirectionIndex(0, -1), 3);
}

TEST(MathUtil, BringsEveryAngleIntoTheCircle) {
    struct Case {
        float angle, positive;
    };
    constexpr float infinite = std::numeric_limits<float>::infinity();
    // Both ends of the circle can come out: 720 gives 360, but -360 gives 0. Otherwise full turns
    // are added or removed, so -730 plus 1080 is 350. Infinity and NaN give 0.
    for (Case turn : {Case{0, 0}, Case{360, 360}, Case{720, 360}, Case{400, 40}, Case{-10, 350}, Case{-360, 0}, Case{-730, 350},
                      Case{infinite, 0}, Case{std::nanf(""), 0}}) {
        EXPECT_EQ(MathUtil::ToPositiveAngle(turn.angle), turn.positive) << turn.angle;
    }
    // Neighbouring floats of this size lie much further apart than 360, so subtracting single
    // turns would never finish.
    EXPECT_LE(MathUtil::ToPositiveAngle(1e30f), 360);
}

TEST(MathUtil, ChanceAndRounding) {
    for (int i = 0; i < 1000; ++i) {
        // The result is random, so the certain cases are drawn many times.
        EXPECT_FALSE(MathUtil::Chance01(0));
        EXPECT_TRUE(MathUtil::Chance01(1));
    }
    EXPECT_EQ(MathUtil::RoundToNearest(1.25f, 0.5f), 1);  // halves go to the even step
    EXPECT_EQ(MathUtil::RoundToNearest(1.75f, 0.5f), 2);
    EXPECT_TRUE(MathUtil::IsSame(0.6666667f, 2 / 3.f));
}

TEST(ListExtensions, FillTheGapsOfTheLibrary) {
    std::vector<std::string> letters{"a", "b", "c"};
    // Indices wrap at both ends: -1 is the last item, and 4 in a list of three is item 1.
    EXPECT_EQ(Get(letters, -1), "c");
    EXPECT_EQ(Get(letters, 4), "b");
    // Index 3 lies past the end, and this call must leave the order as it is.
    Swap(letters, 0, 3);
    Swap(letters, 0, 2);
    EXPECT_EQ(Join(letters, "|"), "c|b|a");
    EXPECT_EQ(Join(std::vector<float>{0.5f, 2}, ", "), "0.5, 2");
    EXPECT_EQ(Join(std::vector<int>{}, ","), "");

    std::map<std::string, std::string> texts{{"empty", ""}, {"zero", "0"}};
    // An empty string or a null pointer counts as absent even though its key exists, but the
    // number 0 counts as present.
    EXPECT_FALSE(Has(texts, "empty"));
    EXPECT_TRUE(Has(texts, "zero"));
    EXPECT_FALSE(Has(texts, "none"));
    EXPECT_TRUE(Has(std::map<int, int>{{1, 0}}, 1));
    EXPECT_FALSE((Has(std::map<int, int*>{{1, nullptr}}, 1)));
    EXPECT_EQ(ToIntArray(engine::JsonValue::List{1, "2", 3}), (std::vector<int>{1, 2, 3}));
}

TEST(ColorUtil, TurnsLighterAndDarker) {
    using engine::Colour;
    EXPECT_EQ(ColorUtil::GetColor(255), Colour(1, 1, 1));
    Colour grey = ColorUtil::GetColor(51, 0.5f);
    EXPECT_EQ(Adjust(grey, 0.0005f), grey);
    // Lightening goes that share of the way to 1: 0.2 + 0.5 * 0.8 = 0.6. Darkening goes towards 0,
    // so 0.2 becomes 0.1, and it stops there even for an amount of 7.
    EXPECT_NEAR(Lighten(grey, 0.5f).r, 0.6f, 1e-6);
    EXPECT_NEAR(Darken(grey, 0.5f).g, 0.1f, 1e-6);
    EXPECT_EQ(Darken(grey, 7).b, 0);
    EXPECT_EQ(Lighten(grey, 1).a, 0.5f);
}
