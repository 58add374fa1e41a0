/*
 * Runs the content tools as separate programs on small inputs full of mistakes. One run has to
 * name the mistakes with their lines, end with a failure and leave no output file. Write puts an
 * input into a temporary folder, and Run returns what the tool printed and notes in failed how it
 * ended. The expected line numbers count the lines of the texts written here, so a line added to
 * an input shifts those after it.
 */
#include <gmock/gmock.h>
#include <array>
#include <cstdio>
#include <filesystem>
#include "../Places.h"
#include "engine/files/Files.h"

using testing::HasSubstr;

namespace {

/// Runs a content tool of this build and returns its output.
struct ContentTools : testing::Test {
    ContentTools() {
        std::string name = std::filesystem::temp_directory_path() / "pimlo-tools-XXXXXX";
        // mkdtemp writes the final name over the six X, so it needs a string that may be changed.
        folder = mkdtemp(name.data());
    }
    ~ContentTools() override { std::filesystem::remove_all(folder); }

    std::string Write(const std::string& name, const std::string& text) const {
        engine::WriteFile(folder / name, text);
        return folder / name;
    }
    std::string Run(const std::string& command) {
        // The pipe carries only standard output, so 2>&1 adds the error messages to it.
        FILE* const pipe = popen((Quoted(BuildFolder()) + "/tools/" + command + " 2>&1").c_str(), "r");
        std::string said;
        // A line longer than 255 characters arrives in pieces, which are simply joined again.
        for (std::array<char, 256> line; fgets(line.data(), line.size(), pipe);) said += line.data();
        // pclose waits for the tool to end and returns its status, so failed is valid only after
        // Run.
        failed = pclose(pipe) != 0;
        return said;
    }

    std::filesystem::path folder;
    bool failed = false;
};

}  // namespace

TEST_F(ContentTools, TellAllMistakesInTextsAtOnce) {
    const std::string texts = Write("texts.txt",
                                    "@ONE\nen  One {0}\nko  하나\n"
                                    "@TWO\nen  Two\n"
                                    "@ONE\nen  Again\nko  다시\nfr  Encore\n"
                                    "nonsense\n");
    const std::string said = Run("texts/build-texts " + (folder / "l10n").string() + " en,ko " + texts);
    EXPECT_TRUE(failed);
    EXPECT_THAT(said, HasSubstr("texts.txt:1: error: @ONE: \"en\" and \"ko\" have different placeholders"));
    EXPECT_THAT(said, HasSubstr("texts.txt:4: error: @TWO has no text in \"ko\""));
    EXPECT_THAT(said, HasSubstr("texts.txt:6: error: @ONE is already in"));
    EXPECT_THAT(said, HasSubstr("\"fr\" is not one of the game's languages"));
    EXPECT_THAT(said, HasSubstr("texts.txt:10: error: neither a key"));
    EXPECT_FALSE(std::filesystem::exists(folder / "l10n"));
}

TEST_F(ContentTools, TellAllMistakesInTablesAtOnce) {
    const std::string schema = Write("schema.sql",
                                     "CREATE TABLE Pets (id INTEGER PRIMARY KEY, name TEXT NOT NULL, legs INTEGER CHECK (legs > 0)) STRICT;"
                                     "CREATE TABLE Cards (pid INTEGER PRIMARY KEY REFERENCES Pets) STRICT");
    const std::string texts = Write("texts.txt", "@PET_1\nen  Bori\n");
    const std::string rows = Write("pets.txt",
                                   "[Pets]\nname = @PET_{id}\nid  legs\n"
                                   "1   4     # a dog\n"
                                   "1   4\n"
                                   "2   4\n"
                                   "3\n"
                                   "4   four\n"
                                   "5   0\n"
                                   "[Cards]\n"
                                   "pid\n"
                                   "1\n"
                                   "7\n");
    const std::string said = Run("tables/build-tables " + (folder / "kiva7").string() + " " + schema + " " + rows + " --texts " + texts);
    EXPECT_TRUE(failed);
    EXPECT_THAT(said, HasSubstr("pets.txt:5: error: Pets: UNIQUE constraint failed"));
    EXPECT_THAT(said, HasSubstr("pets.txt:6: error: Pets: there is no text @PET_2"));
    EXPECT_THAT(said, HasSubstr("pets.txt:7: error: Pets has 2 columns, this row 1"));
    EXPECT_THAT(said, HasSubstr("pets.txt:8: error: Pets: cannot store TEXT value in INTEGER column"));
    EXPECT_THAT(said, HasSubstr("pets.txt:9: error: Pets: CHECK constraint failed"));
    EXPECT_THAT(said, testing::Not(HasSubstr("pets.txt:12:")));
    EXPECT_THAT(said, HasSubstr("pets.txt:13: error: Cards: Pets has no row for this pid"));
    EXPECT_FALSE(std::filesystem::exists(folder / "kiva7"));
}
