/*
 * Checks how Options::Read() turns command line words into settings, without starting the game.
 * Accepted words give an options object whose fields are compared; rejected ones give an empty
 * result and a message in `error`. The expected values also show what one option implies for
 * others, such as running offscreen.
 */
#include <gtest/gtest.h>
#include "app/Options.h"

namespace pimlo {

TEST(Options, ReadsTheCommandLine) {
    std::string error;
    // Options may be repeated, and their order is kept. A picture's time ends at the first colon,
    // so "2.5:b:c.png" is the file b:c.png at 2.5, while "a.png" has no time.
    const auto options = Options::Read(
        {"--show", "Car", "--angle", "0,90", "--size", "300x200", "--picture", "a.png", "--picture", "2.5:b:c.png", "--tap", "3:10,20"},
        error);
    ASSERT_TRUE(options) << error;
    EXPECT_EQ(options->show, "Car");
    EXPECT_EQ(options->angles, (std::vector<float>{0, 90}));
    // Compares both sides in one number: 300 * 1000 + 200.
    EXPECT_EQ(options->width * 1000 + options->height, 300200);
    EXPECT_EQ(options->pictures[0].file, "a.png");
    EXPECT_EQ(options->pictures[1].file, "b:c.png");
    EXPECT_EQ(options->pictures[1].second, 2.5);
    EXPECT_EQ(options->touches[0].to.y, 20);
    EXPECT_GT(options->LastMoment(), 3);
    EXPECT_TRUE(options->IsScripted());
    // The touch begins at 1, lasts 0.5 and moves from 10,20 to 30,40, so the sum checked below is
    // 20 + 30.
    const auto drag = Options::Read({"--tap", "1+0.5:10,20:30,40", "--back", "2"}, error);
    EXPECT_EQ(drag->touches[0].seconds, 0.5);
    EXPECT_EQ(drag->touches[0].from.y + drag->touches[0].to.x, 50);
    EXPECT_EQ(drag->backs, std::vector<double>{2});
    // The word after --show is another option, not a name, which asks for the list instead.
    EXPECT_TRUE(Options::Read({"--show", "--offscreen"}, error)->list);
    const auto played = Options::Read({"--stage", "3", "--pictures", "run"}, error), watched = Options::Read({}, error);
    EXPECT_TRUE(played->IsScripted() && played->offscreen);
    EXPECT_FALSE(watched->IsScripted() || watched->offscreen);
}

TEST(Options, SaysWhatItDoesNotUnderstand) {
    // The first entry spells out its type because the element type of the list can't be deduced
    // from bare braces. Among the broken touches, "1,2" has no moment and "1:2,3:4" has an end
    // point without y.
    for (const std::vector<std::string>& words : {std::vector<std::string>{"--sizes", "1x1"},
                                                  {"--size"},
                                                  {"--size", "12"},
                                                  {"--size", "0x5"},
                                                  {"--size", "axb"},
                                                  {"--angle", "x"},
                                                  {"--tap", "1,2"},
                                                  {"--tap", "1:2,3:4"},
                                                  {"--back"},
                                                  {"--quality", "4"},
                                                  {"--stage", "0"},
                                                  {"--picture", ""},
                                                  {"--end", "-1"},
                                                  {"car"}}) {
        std::string error;
        EXPECT_FALSE(Options::Read(words, error)) << words[0];
        EXPECT_NE(error, "");
    }
}

}  // namespace pimlo
