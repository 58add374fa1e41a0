/*
 * Checks the text helpers by comparing them with fixed answers: formatting, reading and writing
 * numbers, random numbers, hashes and ciphers, patterns and dates. The tests share no fixture, and
 * most walk through a table of inputs and print the failing one. Where two functions are inverses,
 * the result of one is fed to the other, so that both must agree. The random generator is the one
 * shared state, which is why its first test sets the seed itself.
 */
#include <gtest/gtest.h>
#include <clocale>
#include <cmath>
#include <numeric>
#include <set>
#include "engine/math/Math.h"
#include "engine/text/Date.h"
#include "engine/text/Format.h"
#include "engine/text/Hash.h"
#include "engine/text/Numbers.h"
#include "engine/text/Pattern.h"
#include "engine/text/Random.h"

namespace engine {

TEST(Format, FillsPlaceholders) {
    // A pattern sets the least number of digits and cuts nothing off: 7 becomes 07, while 125
    // keeps all three digits.
    EXPECT_EQ(Format("{0:00}:{1:00}", 7, 125), "07:125");
    EXPECT_EQ(Format("{1}{0}{{0}}", "a", std::string("b")), "ba{0}");
    // A # writes no digit for a leading zero, so the value 0 under {1:#} leaves nothing between
    // the last two bars.
    EXPECT_EQ(Format("{0:0000}|{0:#}|+{0:###}|{1:#}|{0:N0}", 1234567, 0), "1234567|1234567|+1234567||1,234,567");
    EXPECT_EQ(Format("{0}, {1}, {2}", 0.1f, 2.5, true), "0.1, 2.5, True");
}

TEST(Format, WritesNumbersByPattern) {
    struct Case {
        double value;
        const char *pattern, *text;
    };
    // Halves round away from zero, 2.5 to 3 and -1234.5 to -1,235. The digits of the decimal text
    // decide, not the binary value: 1.005 is stored slightly below itself and must still give
    // 1.01. A result of zero loses its minus sign, and the percent sign is plain text that does
    // not multiply by 100.
    for (const Case& c : {Case{15.456, "00.00", "15.46"},
                          {59.999, "00.00", "60.00"},
                          {0.5, "0.000", "0.500"},
                          {-0.2, "0", "0"},
                          {2.5, "0", "3"},
                          {-2.5, "0.0", "-2.5"},
                          {1.005, "0.00", "1.01"},
                          {12, "#,##0.0#", "12.0"},
                          {-1234.5, "#,##0", "-1,235"},
                          {999, "N0", "999"},
                          {1000, "N2", "1,000.00"},
                          {7, "D3", "007"},
                          {0.25, "#.##", ".25"},
                          {5, "0%", "5%"}}) {
        EXPECT_EQ(FormatNumber(c.value, c.pattern), c.text) << c.pattern;
    }
    // As a double, 0.145f is about 0.144999996 and would round to 0.14. A float therefore has to
    // be rounded from its own short decimal form.
    EXPECT_EQ(Format("{0:0.00}", 0.145f), "0.15");
}

TEST(Format, KeepsWhatItCannotFill) {
    // A placeholder that is malformed or has no argument stays in the text unchanged. The long
    // number exceeds 64 bits, so reading the index must cope with overflow too.
    for (const char* text : {"{1} left", "{", "}", "{x}", "{0", "{-1}", "{99999999999999999999}", "{}"}) EXPECT_EQ(Format(text, 5), text);
    EXPECT_EQ(Format("{0} {1}", 5), "5 {1}");
}

TEST(Numbers, WritesFloatsWithSevenDigits) {
    struct Case {
        float value;
        const char* text;
    };
    // The exponent form begins where seven digits no longer suffice, at 10000000, and below
    // 0.0001. The last value is so small that a float holds it with fewer digits, hence
    // 9.999946E-41 for 1e-40.
    for (const Case& c : {Case{0, "0"},
                          {-0.0f, "0"},
                          {12.5f, "12.5"},
                          {-0.25f, "-0.25"},
                          {90.00001f, "90.00001"},
                          {0.1f, "0.1"},
                          {0.0001f, "0.0001"},
                          {0.00001f, "1E-05"},
                          {1234567, "1234567"},
                          {9999999, "9999999"},
                          {10000000, "1E+07"},
                          {12345678, "1.234568E+07"},
                          {100, "100"},
                          {3.4028235e38f, "3.402823E+38"},
                          {1e-40f, "9.999946E-41"}}) {
        EXPECT_EQ(ToText(c.value), c.text);
        // Values near the upper limit of float are only written, not read back.
        if (c.value > 1e38f) continue;
        const auto read = ParseFloat(c.text);
        ASSERT_TRUE(read) << c.text;
        EXPECT_EQ(ToText(*read), c.text);
    }
    // The sum is 0.30000000000000004 as a double, so doubles too are written with fewer digits
    // than they hold.
    EXPECT_EQ(ToText(0.1 + 0.2), "0.3");
}

TEST(Numbers, ReadsWholeTextsOnly) {
    // Neither spaces nor trailing characters are skipped, and 2147483648 is one more than an int
    // can hold.
    for (const char* text : {"", " ", "12.0", "1 ", " 1", "1a", "--1", "+-1", "2147483648", "0x10"}) EXPECT_FALSE(ParseInt(text)) << text;
    EXPECT_EQ(ParseInt("-2147483648"), -2147483647 - 1);
    EXPECT_EQ(ParseInt("+7"), 7);
    for (const char* text : {"", ".", "1,5", "nan", "inf", "1.5 "}) EXPECT_FALSE(ParseFloat(text)) << text;
    EXPECT_EQ(ParseFloat(".5"), 0.5f);
    // A number too small for a float is read as zero and does not count as a failure.
    EXPECT_EQ(ParseFloat("1E-60"), 0);
}

TEST(Numbers, RoundsHalvesToEven) {
    // Halves go to the even neighbour, 2.5 to 2 but 3.5 to 4, unlike in FormatNumber. Values
    // beyond the range of int stop at its limit.
    EXPECT_EQ(RoundToInt(2.5), 2);
    EXPECT_EQ(RoundToInt(3.5), 4);
    EXPECT_EQ(RoundToInt(-0.5), 0);
    EXPECT_EQ(FloorToInt(-1.5), -2);
    EXPECT_EQ(RoundToInt(1e20), 2147483647);
}

TEST(Random, RepeatsBySeedAndKeepsItsBounds) {
    std::vector<int> runs[2];
    for (auto& run : runs) {
        // Seeding before each run makes both lists start from the same state.
        Random::Seed(42);
        for (int i = 0; i < 50; i++) run.push_back(Random::Range(0, 1000));
    }
    EXPECT_EQ(runs[0], runs[1]);

    std::set<int> excluded, included;
    for (int i = 0; i < 1000; i++) {
        // For whole numbers Range leaves out its upper bound and Between includes it. With 1000
        // draws from at most four values, it is practically impossible that one never comes up.
        excluded.insert(Random::Range(-1, 2));
        included.insert(Random::Between(-1, 2));
        const float value = Random::Range(2.0f, 3.0f);
        EXPECT_TRUE(value >= 2 && value <= 3);
    }
    EXPECT_EQ(excluded, (std::set{-1, 0, 1}));
    EXPECT_EQ(included, (std::set{-1, 0, 1, 2}));
    EXPECT_EQ(Random::Range(5, 5), 5);
    // This range holds 2^32 values, a count that does not fit 32 bits. The call only has to return
    // without failing.
    Random::Between(-2147483647 - 1, 2147483647);

    std::vector<int> cards(52);
    std::iota(cards.begin(), cards.end(), 0);
    auto shuffled = cards;
    Random::Shuffle(shuffled);
    // One order in 52! leaves the cards as they were. Sorting afterwards shows that none was lost
    // or doubled.
    EXPECT_NE(shuffled, cards);
    std::sort(shuffled.begin(), shuffled.end());
    EXPECT_EQ(shuffled, cards);
}

TEST(Random, SpreadsPointsEvenly) {
    Vec3 sphere{0};
    for (int i = 0; i < 20000; i++) {
        const Vec3 point = Random::InUnitSphere();
        EXPECT_LE(glm::length(point), 1);
        sphere += point;
    }
    // The mean of evenly spread points tends to the centre. For 20000 points its typical distance
    // is sqrt(0.6 / 20000), about 0.0055, so 0.03 leaves ample room for chance.
    EXPECT_LT(glm::length(sphere) / 20000, 0.03f);
}

TEST(Hash, KnowsTheStandardsAnswers) {
    EXPECT_EQ(Md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(Md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    // Lengths of zero to three bytes cover each kind of padding, and the last entry yields both
    // characters that the web form replaces.
    const char* texts[][2] = {{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xfb\xff", "+/8="}};
    for (const auto& [plain, coded] : texts) {
        EXPECT_EQ(Base64(plain), coded);
        EXPECT_EQ(FromBase64(coded), plain);
        EXPECT_EQ(FromWebSafe(ToWebSafe(coded)), coded);
    }
    EXPECT_EQ(ToWebSafe("+/8="), "-_8,");
    // Rejected are a wrong length, padding in the wrong place, text after padding, and characters
    // outside the alphabet, including spaces and line breaks.
    for (const char* broken : {"Zg", "Zg=", "Z===", "Zg==Zg==", " Zg=", "Zm9v\n", "Z%==", "===="})
        EXPECT_FALSE(FromBase64(broken)) << broken;
}

TEST(Hash, CiphersWithAes256) {
    const std::string key = "0123456789abcdef0123456789abcdef", start(16, '\1');
    for (const std::string& text : {std::string(), std::string("sixteen letters!"), std::string(100, 'x')}) {
        const auto secret = AesEncrypt(text, key, start);
        ASSERT_TRUE(secret);
        // Padding adds 1 to 16 bytes, so a full block gains another one: 0 becomes 16, 16 becomes
        // 32 and 100 becomes 112.
        EXPECT_EQ(secret->size(), text.size() / 16 * 16 + 16);
        EXPECT_EQ(AesDecrypt(*secret, key, start), text);
    }
    // Seven bytes are no whole block, and the key must have 32 bytes. Both cases give an empty
    // result.
    EXPECT_FALSE(AesDecrypt("damaged", key, start));
    EXPECT_FALSE(AesEncrypt("text", "short key", start));
}

TEST(Hash, EscapesAddresses) {
    EXPECT_EQ(UrlEscape("a b&c=é~"), "a%20b%26c%3d%c3%a9~");
    // Reading accepts a plus for a space and hex digits in either case. A percent sign without two
    // digits after it stays as it is.
    EXPECT_EQ(UrlUnescape("a+b%26c%3D%C3%A9%"), "a b&c=é%");
    EXPECT_EQ(UrlUnescape("%4"), "%4");
    EXPECT_NE(RandomId(), RandomId());
}

TEST(Pattern, FindsGroups) {
    // The group with ?: takes no number, so the named group is also number 1.
    const Pattern car("^pu_(?:GA|GG)_car(?<number>\\d+)$", Pattern::IgnoreCase);
    const auto match = car.Find("PU_GA_Car17");
    ASSERT_TRUE(match);
    EXPECT_EQ((*match)[1], "17");
    EXPECT_EQ((*match)["number"], "17");
    EXPECT_EQ((*match)["other"], "");
    EXPECT_FALSE(car.Matches("PU_GA_Car"));
    // These bytes are not valid UTF-8 and must count as no match.
    EXPECT_FALSE(car.Matches("\xff\xfe"));
}

TEST(Date, TurnsSecondsIntoDays) {
    EXPECT_EQ(Date::FromSeconds(0).Text(), "1970-01-01 00:00:00");
    EXPECT_EQ(Date::FromSeconds(1709251198).Text(), "2024-02-29 23:59:58");
    EXPECT_EQ(Date::FromSeconds(-1).Text(), "1969-12-31 23:59:59");
    // Negative moments need division that rounds down: -86401 lies in the last second of
    // 1969-12-30. The last moment, the start of 2100, no longer fits a signed 32-bit number.
    for (const std::int64_t moment : {0LL, 1709251198LL, -86401LL, 4102444800LL}) EXPECT_EQ(Date::FromSeconds(moment).ToSeconds(), moment);
}

}  // namespace engine
