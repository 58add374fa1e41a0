/*
 * Checks what is saved for a player and how it is read back. EncryptedPlayerPrefs turns lists into
 * texts and must survive damaged ones, and UserStorage builds named values with defaults, reset
 * values and change events on top of it. GameFiles gives the tests empty preferences, so values
 * read before a write are defaults. Tests that swap a global service or a static default put it
 * back at the end.
 */
#include <gtest/gtest.h>
#include "core/G.h"
#include "core/config/CDSettings.h"
#include "core/events/EventDispatcher.h"
#include "core/services/DeviceService.h"
#include "data/GameFiles.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "data/storage/UserStorage.h"
#include "engine/files/Preferences.h"
#include "engine/text/Random.h"

using namespace pimlo;
using Store = EncryptedPlayerPrefs;
using Ints = std::vector<int>;
using Bools = std::vector<bool>;
using Texts = std::vector<std::string>;

TEST(PlayerPrefs, ListsAreSavedInTheFormThatOlderSavesHave) {
    GameFiles files;
    Store::SetIntArray("ints", {1, 2});
    Store::SetIntArray("none", {});
    Store::SetFloatArray("floats", {1.5f});
    Store::SetBoolArray("bools", {true, false, true});
    Store::SetStringArray("texts", {"ab", "c"});
    Store::SetStringArray("gap", {"", "ab"});
    Store::SetStringArray("wide", {"핌로", "🚗!"});
    // These exact texts are fixed, because saves with them already exist and must stay readable.
    // In a list of texts the part after the bar is the elements joined together, as "ab" and "c"
    // become "abc", and the part before it holds their lengths.
    const std::pair<const char*, const char*> saved[] = {{"ints", "AQEAAAACAAAA"}, {"none", "AQ=="},      {"floats", "AAAAwD8="},
                                                         {"bools", "AgMAAAAF"},    {"texts", "AwIB|abc"}, {"gap", "AwAC|ab"}};
    for (const auto& [key, text] : saved) EXPECT_EQ(Store::GetString(key), text) << key;
    EXPECT_EQ(Store::GetIntArray("ints"), (Ints{1, 2}));
    EXPECT_EQ(Store::GetFloatArray("floats"), std::vector<float>{1.5f});
    EXPECT_EQ(Store::GetBoolArray("bools"), (Bools{true, false, true}));
    EXPECT_EQ(Store::GetStringArray("gap"), (Texts{"", "ab"}));
    // Letters of several bytes and an emoji must come back whole. Their saved form is not checked
    // here.
    EXPECT_EQ(Store::GetStringArray("wide"), (Texts{"핌로", "🚗!"}));
}

TEST(PlayerPrefs, WhatIsDamagedReadsAsEmptyAndStaysAsItIs) {
    GameFiles files;
    // The comma first stores the text and then reads it back as a list, so one call does both.
    const auto ints = [](const char* text) { return Store::SetString("x", text), Store::GetIntArray("x"); };
    const auto bools = [](const char* text) { return Store::SetString("x", text), Store::GetBoolArray("x"); };
    const auto texts = [](const char* text) { return Store::SetString("x", text), Store::GetStringArray("x"); };
    EXPECT_EQ(ints("AQEAAAAC"), Ints{});  // six bytes: the second number is cut off
    EXPECT_EQ(ints("no Base64!"), Ints{});
    EXPECT_EQ(bools("AgMA"), Bools{});
    EXPECT_EQ(bools("AgMAAAD//w=="), (Bools{true, true, true}));  // more bits than elements
    EXPECT_EQ(bools("AgoAAAAB"), (Bools{true, false, false, false, false, false, false, false, false, false}));
    EXPECT_EQ(bools("Av///38B"), Bools{});  // claims to hold two billion elements
    // The lengths 2 and 1 use up "abc", and the surplus letter is ignored.
    EXPECT_EQ(texts("AwIB|abcd"), (Texts{"ab", "c"}));
    // One letter too few makes the whole list empty. A reader must not return the part that would
    // still fit.
    for (const char* damaged : {"AwIB|ab", "AwIB", "Aw|", ""}) EXPECT_EQ(texts(damaged), Texts{}) << damaged;
    // Reading damaged text does not delete it from the store.
    EXPECT_TRUE(Store::HasKey("x"));

    Store::SetStringArray("short", {"kept"});
    // A byte counts to 255, so 256 letters do not fit. The write is dropped as a whole and the
    // earlier list stays.
    Store::SetStringArray("short", {std::string(256, 'x')});  // too long for its length byte
    EXPECT_EQ(Store::GetStringArray("short"), Texts{"kept"});
}

// Saved files can be damaged or edited by hand, so the readers must cope with any content.
TEST(PlayerPrefs, NoTextBreaksTheReaders) {
    GameFiles files;
    // The damage starts from well-formed texts, because pure noise would seldom get past a
    // reader's first checks.
    const std::string good[] = {"AQEAAAACAAAA", "AgMAAAAF", "AwIB|abc", "AwT/|핌로 🚗"};
    for (int i = 0; i < 5000; i++) {
        std::string text = good[i % 4];
        // Makes one to three changes, each a cut or a random byte. A cut can leave nothing, and
        // then no position is left to change, so the loop stops.
        for (int change = engine::Random::Range(1, 4); change > 0 && !text.empty(); change--) {
            const auto at = std::size_t(engine::Random::Range(0, int(text.size())));
            if (engine::Random::Range(0, 3) == 0)
                text.resize(at);
            else
                text[at] = char(engine::Random::Range(0, 256));
        }
        Store::SetString("x", text);
        // Texts this short cannot hold 100 numbers, so a longer list would mean that a damaged
        // count had been believed.
        EXPECT_LT(Store::GetIntArray("x").size() + Store::GetFloatArray("x").size(), 100u);
        EXPECT_LE(Store::GetBoolArray("x").size(), 1u << 16);
        EXPECT_LT(Store::GetStringArray("x").size(), 100u);
    }
}

TEST(PlayerPrefs, TheDefaultHoldsOnlyUntilTheFirstWrite) {
    GameFiles files;
    EXPECT_EQ(Store::GetIntArray("x", 7, 3), (Ints{7, 7, 7}));
    // An empty list is a value like any other: once written, it hides the default of three sevens.
    Store::SetIntArray("x", {});
    EXPECT_EQ(Store::GetIntArray("x", 7, 3), Ints{});
    EXPECT_TRUE(Store::GetBool("b", true));
    Store::SetInt("b", 2);
    EXPECT_FALSE(Store::GetBool("b", true));  // only 1 is true
}

TEST(UserStorage, ANewPlayerBeginsWithTheResetValuesNotWithTheDefaults) {
    GameFiles files;
    // In an empty store the saved structure counts as changed until Clear has run.
    EXPECT_TRUE(UserStorage::IsStructChanged());
    // The default here is 1, but Clear writes 0. The two differ on purpose in this test, to show
    // which one a new player gets.
    EXPECT_EQ(UserStorage::Game::lastPlayedStageId, 1);
    UserStorage::Setting::hasSeenIntro = true;
    UserStorage::Game::unlockCrazyList = Ints{1};
    UserStorage::Game::leagueRewardWeek = 12;
    // Writes the reset values together with the new name and picture. The three values set just
    // before must survive it.
    UserStorage::Clear("Mina", "https://face");

    EXPECT_FALSE(UserStorage::IsStructChanged());
    EXPECT_EQ(UserStorage::Game::lastPlayedStageId, 0);
    EXPECT_EQ(UserStorage::Game::lastEnteredChapterId, -1);
    EXPECT_EQ(UserStorage::Setting::smsStatus, 3);
    EXPECT_TRUE(UserStorage::User::isFirstRun);
    EXPECT_EQ(UserStorage::User::name.Get(), "Mina");
    EXPECT_EQ(UserStorage::Setting::clientVersion.Get(), CDSettings::instance().version);
    // These belong to the device, not to the player.
    EXPECT_TRUE(UserStorage::Setting::hasSeenIntro);
    EXPECT_EQ(UserStorage::Game::unlockCrazyList.Get(), Ints{1});
    EXPECT_EQ(UserStorage::Game::leagueRewardWeek, 12);

    // Saved first, because Restart reads the preferences from their file again.
    engine::Preferences::Save();
    files.Restart();
    EXPECT_EQ(UserStorage::User::faceUrl.Get(), "https://face");
}

TEST(UserStorage, MarksAreAddedAndTakenAway) {
    GameFiles files;
    EXPECT_EQ(UserStorage::Game::boosterLockRace.Get(), (Ints{0, 0, 0}));
    UserStorage::SetKey_Tutorial(5);
    // A number and its text are the same mark. This list keeps duplicates, unlike the one for new
    // cars below.
    UserStorage::SetKey_Tutorial("5");
    EXPECT_EQ(UserStorage::Game::tutorial.Get(), (Texts{"5", "5"}));
    EXPECT_TRUE(UserStorage::HasKey_Tutorial(5) && UserStorage::HasKey_Tutorial("5"));

    UserStorage::SetKey_NewCars(7);
    UserStorage::SetKey_NewCars(7);
    EXPECT_EQ(UserStorage::Game::newCars.Get(), Ints{7});
    // Taking away a mark that is not there changes nothing.
    UserStorage::DelKey_NewCars(8);
    UserStorage::DelKey_NewCars(7);
    EXPECT_EQ(UserStorage::Game::newCars.Get(), Ints{});
}

namespace {

// Notes the quality that each event carries, so the test sees both the value and how often it was
// told.
struct Listener : engine::Object {
    void OnChange(EUIEvent& e) { heard.push_back(e.quality); }
    std::vector<float> heard;
};

struct KoreanPhone : DeviceServiceImpl {
    explicit KoreanPhone(const char* country) { countryCode = country; }
    // Left empty, so that a check of the locale can't replace the country given to the
    // constructor.
    void CheckLocaleAndTimeZone() override {}
};

}  // namespace

TEST(UserStorage, TellsOfAnotherQualityButNotOfTheSame) {
    GameFiles files;
    G::ED = std::make_unique<EventDispatcher>();
    Listener listener;
    G::ED->AddEventListener(PimloEventType::CHANGE_GAME_QUALITY, &listener, &Listener::OnChange);
    UserStorage::Setting::gameQuality = UserStorage::QUALITY_LOW;
    // The value is already set, so this write must send no second event.
    UserStorage::Setting::gameQuality = UserStorage::QUALITY_LOW;
    // The dispatcher is global and holds a pointer to the local listener, so it has to go before
    // the listener does.
    G::ED.reset();
    EXPECT_EQ(listener.heard, std::vector<float>{UserStorage::QUALITY_LOW});
}

TEST(UserStorage, PushesAtNightCountInKoreaOnly) {
    GameFiles files;
    using Setting = UserStorage::Setting;
    // In Korea the status is 2 for pushes plus 1 for pushes at night. Elsewhere the night setting
    // is ignored, and the status is 3 with pushes and 0 without.
    const auto status = [](const char* country, bool push, bool night) {
        DeviceService::impl = std::make_unique<KoreanPhone>(country);
        Setting::push = push;
        Setting::pushNight = night;
        return Setting::GetPushStatus();
    };
    EXPECT_EQ(status("KR", true, true), 3);
    EXPECT_EQ(status("KR", true, false), 2);
    EXPECT_EQ(status("KR", false, true), 1);
    EXPECT_EQ(status("US", false, true), 0);
    EXPECT_EQ(status("US", true, false), 3);
    DeviceService::impl = std::make_unique<DeviceServiceImpl>();

    // The way back: 1 is split into no pushes but pushes at night, and 2 into the opposite.
    Setting::SetPushStatus(1);
    EXPECT_TRUE(!Setting::push && Setting::pushNight);
    Setting::SetPushStatus(2);
    EXPECT_TRUE(Setting::push && !Setting::pushNight);
}

/// Without a graphics card, a new player starts at the lowest quality.
TEST(UserStorage, QualityBeginsAsTheMachineLikesIt) {
    GameFiles files;
    UserStorage::defaultGameQuality = UserStorage::QUALITY_VERY_LOW;
    EXPECT_EQ(UserStorage::Setting::gameQuality, UserStorage::QUALITY_VERY_LOW);
    UserStorage::Setting::gameQuality = UserStorage::QUALITY_NORMAL;
    // The player had chosen another quality. Clear goes back to the machine's default and not to a
    // fixed value.
    UserStorage::Clear();
    EXPECT_EQ(UserStorage::Setting::gameQuality, UserStorage::QUALITY_VERY_LOW);
    // This default is static and would otherwise reach the tests that follow.
    UserStorage::defaultGameQuality = -1;
}
