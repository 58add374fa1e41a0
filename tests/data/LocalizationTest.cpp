/*
 * Checks how a text spec becomes the text on the screen, which copy of the table is read, and how
 * the language is chosen. The tests ship a small tab-separated table through GameFiles, pick a
 * column with TextTable and read through Localization2 or through labels in a scene. Language,
 * device service and build settings outlive a test, so they are set back at its end.
 */
#include <gtest/gtest.h>
#include <regex>
#include "Places.h"
#include "core/config/CDSettings.h"
#include "core/services/DeviceService.h"
#include "data/GameFiles.h"
#include "data/files/PersistentAssetService.h"
#include "data/storage/UserStorage.h"
#include "data/texts/LanguageSettings.h"
#include "data/texts/Localization2.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextTable.h"

using namespace pimlo;
using engine::TextTable;
using engine::world;

TEST(Localization, ReadsTextSpecs) {
    GameFiles files;
    files.Ship("l10n",
               "KEY\ten\tko\n"
               "@HI\tHello, {0}!\t{0}, 안녕!\n"
               "@TWO\t{0} of {1}\t{1}의 {0}\n"
               "@YOU\tyou\t너\n"
               "@LINE\tone\\ntwo\t하나\n"
               "@ONLY\tEnglish\t\n");
    TextTable::SetLanguage("en");
    // A spec is a key and its arguments, split by "|", while "|||" begins a new line. Arguments
    // that are keys are looked up too: "@HI|@YOU" puts "you" into "Hello, {0}!". A key without a
    // row is shown as it stands.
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
        {"@HI|1|2|3|4|5|6|7|8|9", "Hello, {0}!"},  // too many arguments: none is inserted
        {"@TWO|1", "1 of {1}"},                    // too few: the placeholder stays
    };
    for (const auto& [spec, text] : specs) EXPECT_EQ(Localization2::Get(spec), text) << spec;

    TextTable::SetLanguage("ko");
    EXPECT_EQ(Localization2::Get("@HI|@YOU"), "너, 안녕!");
    // The Korean cell of this row is empty, so the English text takes its place.
    EXPECT_EQ(Localization2::Get("@ONLY"), "English");
    TextTable::SetLanguage("en");
}

/// Many Korean particles depend on how the word before them ends: "1을", but "2를". So none of them can follow a placeholder.
TEST(Localization, KoreanTextsFitEveryNumber) {
    const std::string table = engine::ReadFile(BuildFolder() + "/content/l10n").value();
    // The part before the brace takes in the cell's text so far, which makes a failure easy to
    // find in the table. The look-ahead wants a space, a punctuation mark or a line end, so a
    // longer word that merely begins with such a syllable does not count.
    const std::regex particle("[^\t\n]*\\}(을|를|이|가|은|는|와|과|로|으로)(?=[ .,!?\\n])");
    std::vector<std::string> wrong;
    for (std::sregex_iterator text(table.begin(), table.end(), particle); text != std::sregex_iterator(); ++text)
        wrong.push_back(text->str());
    EXPECT_EQ(wrong, std::vector<std::string>());
}

TEST(Localization, ADamagedDownloadGivesWayToTheShippedTexts) {
    GameFiles files;
    files.Ship("l10n", "KEY\ten\n@YOU\tyou\n");
    PersistentAssetService::impl->WriteBytes("l10n", "PK\x03\x04 an archive by mistake");
    EXPECT_EQ(Localization2::Get("@YOU"), "you");
}

TEST(Localization, ADownloadThatWasCutInTheMiddleGivesWayToo) {
    GameFiles files;
    files.Ship("l10n", "KEY\ten\n@YOU\tyou\n@ME\tme\n");
    // This download is a well-formed table, but it lacks the row @ME that the shipped one has.
    // That alone must be enough to turn it down.
    PersistentAssetService::impl->WriteBytes("l10n", "KEY\ten\n@YOU\tthou\n");
    EXPECT_EQ(Localization2::Get("@ME"), "me");
}

TEST(Localization, TheLanguageIsThePlayersThenTheBuildsThenThePhones) {
    GameFiles files;
    files.Ship("l10n", "KEY\ten\tko\n@YOU\tyou\t너\n");
    struct FrenchPhone : DeviceServiceImpl {
        FrenchPhone() { languageCode = "fr"; }
    };
    DeviceService::impl = std::make_unique<FrenchPhone>();
    BuildTargetSpecificConfig& build = CDSettings::config();
    // A copy, because `build` is a reference to the settings that the whole process shares.
    const BuildTargetSpecificConfig before = build;
    LanguageSettings& settings = LanguageSettings::instance();
    settings.Init();

    build.language = "";
    build.availableLanguages = "ko,en";
    EXPECT_EQ(settings.GetCurLanguage(), "ko");  // French is not available: the first in the list
    EXPECT_EQ(TextTable::Language(), "ko");
    EXPECT_EQ(settings.GetAvailableLanguageCodes(), (std::vector<std::string>{"ko", "en"}));
    // A language that is not on offer is saved as English, although Korean comes first in the
    // list.
    settings.SetCurLanguage("xx");
    EXPECT_EQ(UserStorage::Setting::GetCurLanguage(), "en");
    // Written past SetCurLanguage, which would have replaced it as it did "xx". The table has no
    // such column, so the texts appear in English while the choice stays.
    EncryptedPlayerPrefs::SetString("Setting.language", "ja");
    EXPECT_EQ(settings.GetCurLanguage(), "ja");  // the player's choice is kept even if it is not available
    EXPECT_EQ(TextTable::Language(), "en");

    build = before;
    DeviceService::impl = std::make_unique<DeviceServiceImpl>();
}

TEST(Localization, LabelsFollowTheLanguage) {
    GameFiles files;
    files.Ship("l10n", "KEY\ten\tko\n@YOU\tyou\t너\n");
    TextTable::SetLanguage("en");
    world.Clear();
    engine::Problems problems;
    // Three ways to name a text: by the key of UILocalize2, by a label text that begins with "@@",
    // or not at all. A plain text like "Hello" must stay the same in both languages.
    engine::Template::AddText(
        "folder Test\nTexts\n"
        "    Key\n        + Label text=old\n        + UILocalize2 key=YOU\n"
        "    Text\n        + Label text=@@YOU\n        + UILocalize2\n"
        "    Plain\n        + Label text=Hello\n        + UILocalize2\n",
        problems);
    ASSERT_EQ(problems.lines, std::vector<std::string>{});
    engine::SceneObject& texts = engine::Resources::Load<engine::Template>("Test/Texts")->Instantiate();
    const auto shown = [&] {
        std::string all;
        for (engine::Label* label : texts.GetAllBelow<engine::Label>()) all += label->Text() + " ";
        return all;
    };
    world.Frame(0.1f);
    EXPECT_EQ(shown(), "you you Hello ");
    // No frame runs between this switch and the check, so the labels must not need one to follow.
    TextTable::SetLanguage("ko");
    EXPECT_EQ(shown(), "너 너 Hello ");
    TextTable::SetLanguage("en");
    world.Clear();
}
