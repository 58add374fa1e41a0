#include "data/texts/Localization2.h"

#include <gtest/gtest.h>

#include "data/GameFiles.h"
#include "engine/ui/TextTable.h"

using pimlo::Localization2;

TEST(Localization, ReadsTextSpecs) {
    GameFiles files;
    files.Ship("l10n",
               "KEY\ten\tko\n"
               "@HI\tHello, {0}!\t{0}, 안녕!\n"
               "@TWO\t{0} of {1}\t{1}의 {0}\n"
               "@YOU\tyou\t너\n"
               "@LINE\tone\\ntwo\t하나\n"
               "@ONLY\tEnglish\t\n");
    engine::TextTable::SetLanguage("en");
    const std::pair<const char*, const char*> specs[] = {
        {"", ""},
        {"12", "12"},
        {"@YOU", "you"},
        {"@MISSING", "@MISSING"},
        {"@HI|@YOU", "Hello, you!"},
        {"@TWO|1|3", "1 of 3"},
        {"{0}|||{0}", "{0}\n{0}"},
        {"@HI|a|||@YOU", "Hello, a!\nyou"},
        {"@YOU|||", "you\n"},
        {"@LINE", "one\ntwo"},
        {"@HI|1|2|3|4|5|6|7|8|9", "Hello, {0}!"},  // too many arguments: none at all
        {"@TWO|1", "1 of {1}"},                    // too few: the place stays
    };
    for (const auto& [spec, text] : specs) EXPECT_EQ(Localization2::Get(spec), text) << spec;

    engine::TextTable::SetLanguage("ko");
    EXPECT_EQ(Localization2::Get("@HI|@YOU"), "너, 안녕!");
    EXPECT_EQ(Localization2::Get("@ONLY"), "English");
    engine::TextTable::SetLanguage("en");
}
