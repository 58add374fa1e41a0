/*
 * Checks what the game does beyond its own screen: the reminders it would schedule, the pings it
 * sends, the platform identity it reports and the events it logs. The tests set up records or put
 * fakes into the service slots, let the code run and compare its results, often collected in a
 * short string. Slots, login state and settings are static, so the tests that exchange them put
 * them back at the end for whichever test comes next.
 */
#include <filesystem>
#include <fstream>
#include "../Services.h"
#include "../ui/GameDesk.h"
#include "core/services/DeviceService.h"
#include "data/storage/UserStorage.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/phone/Phone.h"
#include "engine/platform/Clock.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/SocialControl.h"
#include "net/account/GSHeartBeat.h"
#include "net/account/GSLogin.h"
#include "net/account/PlainServices.h"
#include "net/records/LiveRecords.h"
#include "net/records/goods/DBattery.h"
#include "net/records/goods/DSpin.h"
#include "startup/services/AnalyticServiceSdk.h"
#include "startup/services/LocalNotificationControl.h"

namespace pimlo {

using engine::world;

/// Each case has, for each kind of key, the number left and the seconds until the next one; it expects the delays of the notifications.
TEST_F(GameDesk, RemindersComeWhenTheLastKeyIsBack) {
    MakeLiveRecords(true);
    // Gives all three kinds of key a maximum of five and returns the delays in the order of the
    // list, each followed by a space. An empty string means that there is no reminder.
    auto seconds = [](int normal, int normalWait, int crazy, int crazyWait, int race, int raceWait) {
        const int counts[]{normal, crazy, race}, waits[]{normalWait, crazyWait, raceWait};
        for (int i = 0; i < 3; i++) {
            // The types are numbered from one in the order of the arguments, hence i + 1. The time
            // of the update is now, so the waits count from this moment.
            DBatteryInfo& info = G::BATTERY->infoList[TYPE_BATTERY(i + 1)];
            info.max = 5, info.count = counts[i], info.remain = waits[i], info.updated = world.realTime;
        }
        std::string all;
        for (const auto& one : LocalNotificationControl::instance().GetScheduleNotiDataList()) all += std::to_string(one.fireSeceond) + " ";
        return all;
    };
    EXPECT_EQ(seconds(5, 0, 5, 0, 5, 0), "");
    // Two keys are missing. The next one comes in 300 seconds and the last one 1200 later, which
    // makes 1500. Full batteries add nothing.
    EXPECT_EQ(seconds(3, 300, 5, 0, 5, 0), "1500 ");
    EXPECT_EQ(seconds(4, 900, 5, 0, 5, 0), "") << "within twenty minutes nobody needs to be told";
    // The second kind is full after 1180 + 1200 = 2380 seconds, just 20 before the others, and is
    // left out. In the next case it is full after 2300, which is far enough from 2400 to be kept.
    // The result is in order of time, not of kind.
    EXPECT_EQ(seconds(3, 1200, 3, 1180, 3, 1200), "2400 2400 ") << "the one just before goes unsaid";
    EXPECT_EQ(seconds(3, 1200, 3, 1100, 5, 0), "2300 2400 ");
}

TEST_F(GameDesk, AReminderComesWhenAPaidSpinIsFreeAgain) {
    MakeLiveRecords(true);
    G::SPIN->UpdateByJson(*engine::JsonValue::Parse(R"({"regen": {"11": {"cnt": 0, "rem": 100}}})"));
    // The reply leaves 100 seconds to wait, and the reminder for coins is due 60 seconds after
    // that. The zeros stand for an empty list: a spin that is free or paid with an ad brings no
    // reminder.
    for (const auto& [money, seconds] : {std::pair{TYPE_MONEY::free, 0}, {TYPE_MONEY::ad, 0}, {TYPE_MONEY::coin, 160}}) {
        G::SPIN->moneyType = money;
        const auto notices = LocalNotificationControl::instance().GetScheduleNotiDataList();
        EXPECT_EQ(notices.empty() ? 0 : notices.front().fireSeceond, seconds) << int(money);
    }
}

/// Records the pings that reach the game server: P, or L with a logout.
struct Listening : GSApiImpl {
    void Send(const std::string& key, const DRequestParam* rp, const Success&, const Failure&) override {
        // A logout is recognized by the end of the text, so lout=1 has to be the last parameter.
        // Any request other than a ping adds a question mark and so spoils the comparison.
        heard += key == "PING" ? (rp && rp->Text().ends_with("lout=1") ? 'L' : 'P') : '?';
        if (key == "PING") GSHeartBeatControl::instance().Reset(GSHeartBeat::HeartBeatResetType::All);  // as the real client does
    }
    std::string heard;
};

TEST_F(GameDesk, TheHeartBeatsOnceAMinuteWhileSomebodyPlays) {
    auto* server = new Listening;
    GSApi::impl.reset(server);
    GSHeartBeatControl& heart = GSHeartBeatControl::instance();
    // Twenty frames of 0.05 seconds make one second.
    const auto pass = [](int seconds) { Frames(seconds * 20, 0.05f); };
    GSLogin::impl->isLoggedIn = false;
    heart.Reset(GSHeartBeat::HeartBeatResetType::All);
    pass(130);
    EXPECT_EQ(server->heard, "");
    GSLogin::impl->isLoggedIn = true;
    // Two whole minutes fit into 125 seconds, so there are two pings, and the last one is only
    // seconds old when Stop is called.
    pass(125);
    EXPECT_EQ(server->heard, "PP");
    heart.Stop();  // soon after a ping, so there is no logout message
    pass(130);
    EXPECT_EQ(server->heard, "PP");
    // The last ping now seems to lie a day in the future, so the time since then is negative. That
    // must not pass for a recent ping: the logout still has to be sent.
    engine::Clock::Script(engine::Clock::Utc() - 24 * 60 * 60, 0);  // the machine's clock is set back
    heart.Stop();
    EXPECT_EQ(server->heard, "PPL");
    StartOnAGoodDay();
    // Login state and server slot are static and would reach the next test. Exchanging the slot
    // also deletes the listening server, so its pointer must not be used after this.
    GSLogin::impl->isLoggedIn = false;
    GSApi::impl = std::make_unique<GSApiOvix>();
}

TEST(SocialControl, TheStrongestPlatformCounts) {
    using Default = DRequestDefaultParam;
    using Social = UserStorage::Social;
    // These values are saved, so an earlier sign-in could otherwise decide which platform counts.
    for (Saved<bool>* one : {&Social::guestConnected, &Social::gameConnected, &Social::friendConnected}) *one = false;
    SocialService::gameSlot = std::make_unique<FakeGameService>();
    SocialService::friendSlot = std::make_unique<FakeFriendService>();
    SocialControl::Reset();
    std::string told;
    const auto tell = [&](bool success) { told += success ? 'y' : 'n'; };
    SocialControl::Init(tell);
    // A second Init has to call back as well, even though the first one has already done the work.
    SocialControl::Init(tell);
    EXPECT_EQ(told, "yy");
    SocialControl::CheckAuth(tell);
    EXPECT_EQ(Default::PF_TYPE, "1") << "the guest";
    const std::string guest = Default::PF_ID;
    EXPECT_EQ(guest, DeviceService::GetUniqueIdentifier());

    // After both sign-ins the type is 97 and the id is the one from the friends' network. The game
    // platform stays connected and keeps its own id, but it no longer decides.
    for (auto logIn : {&SocialControl::LogInGameSocial, &SocialControl::LogInFriendSocial}) {
        logIn(tell);
        SocialControl::GetMyInfo(tell);
    }
    EXPECT_EQ(Default::PF_TYPE + Default::PF_ID, "97F-" + guest);
    EXPECT_EQ(SocialControl::GetPlatformID(SocialServiceType::Game), "G-" + guest);

    // Signing out must not restore an earlier setting for notifications.
    UserStorage::Setting::push = false;
    SocialControl::LogOutFriendSocial(tell);
    // Without the friends the game platform counts again, with type 98. After Unregister only the
    // guest is left, with type 1 and the id of the device.
    EXPECT_EQ(Default::PF_TYPE, "98");
    EXPECT_EQ(SocialControl::me["pushStatus"], "0");
    EXPECT_FALSE(UserStorage::Setting::push);
    SocialControl::Unregister(tell);
    EXPECT_EQ(Default::PF_TYPE + Default::PF_ID, "1" + guest);
    UserStorage::Setting::push = true;
    SocialService::gameSlot.reset();
    SocialService::friendSlot.reset();
}

TEST(Analytics, WritesEventsAndStackTraces) {
    const std::string path = engine::Files::RealPath(AnalyticServiceSdk::FILE);
    std::filesystem::remove(path);
    AnalyticServiceSdk service;
    service.TrackWatch("SPIN", "");
    service.TrackAdventurePlaying(7);
    service.TrackAdventureClear(7, false, 1200, 41'000, 0, "0");
    std::ifstream file(path);
    // What stands before "event" in a line is cut off and not compared. A line without that word
    // makes substr throw, so it can't slip through.
    std::string all, line;
    while (std::getline(file, line)) all += line.substr(line.find("\"event\"")) + "\n";
    // After the event's name the fields are in alphabetical order, not in that of the arguments.
    // The empty second argument of TrackWatch leaves no field, and the one call of
    // TrackAdventureClear writes two lines.
    EXPECT_EQ(
        all,
        "\"event\":\"WATCH\",\"cid\":\"SPIN\"}\n\"event\":\"ADV_7\"}\n"
        "\"event\":\"ADV_7\",\"clear\":\"0\",\"mission\":\"0\",\"score\":\"1200\",\"seconds\":\"0.0\",\"stars\":\"0\",\"time\":\"41000\"}\n"
        "\"event\":\"LEVEL_ACHIEVED\",\"level\":\"7\"}\n");

    const auto parse = &AnalyticServiceSdk::ParseStackTraceToString;
    // A frame becomes file, line, class and method. If the file is unknown or not given, the class
    // takes its place and the line is 0, as in the next two cases.
    EXPECT_EQ(parse("Game.Foo.Bar (int a) [0x0] in /src/Foo:42\nnothing"), "<Foo, L42> Game.Foo:: Bar\n");
    EXPECT_EQ(parse("Game.Foo.Bar (int a) in /src/<filename unknown>:0"), "<Game.Foo, L0> Game.Foo:: Bar\n");
    EXPECT_EQ(parse("Game.Foo.Bar ()\nGame.Foo.Baz ()"), "<Game.Foo, L0> Game.Foo:: Bar\n<Game.Foo, L0> Game.Foo:: Baz\n");
    // A line that is no frame ends the trace. Here it comes first, so even the good frame after it
    // is not reported.
    EXPECT_EQ(parse("nothing\nGame.Foo.Bar ()"), "");
    std::filesystem::remove(path);
}

}  // namespace pimlo
