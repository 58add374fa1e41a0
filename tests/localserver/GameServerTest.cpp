/*
 * Runs a GameServer on a thread of its own, with its players in a temporary file, and talks to it
 * over HTTP in the encoded form that the commands use. Open yields the address, SignIn stores the
 * uid and token, and Post puts both into the requests that follow. A run takes two commands: the
 * reply to the start holds a tx, which the report of the result has to send back. Several tests
 * close the server, open it again on the same file and compare what it still knows, sometimes
 * after damaging that file in between.
 */
#include <gtest/gtest.h>
#include <httplib.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>
#include <chrono>
#include <filesystem>
#include <thread>
#include <vector>
#include "core/cipher/ConvertUtil.h"
#include "core/constants/Constants.h"
#include "engine/files/Database.h"
#include "engine/files/Files.h"
#include "engine/files/Zip.h"
#include "engine/text/Json.h"
#include "engine/web/WebRequest.h"
#include "localserver/Desk.h"
#include "localserver/web/GameServer.h"
#include "localserver/web/Request.h"

namespace pimlo::server {

using engine::JsonValue;
using engine::WebForm;
using engine::WebRequest;

/// Runs a server with a temporary file, and sends requests in the game's format.
class GameServerTest : public testing::Test {
protected:
    // May be called again after Close. The players' file stays in place, so the new server
    // continues with what the last one saved.
    void Open(const std::string& beginner = "") {
        std::filesystem::create_directories(folder);
        server = std::make_unique<GameServer>(GameServer::Options{folder + "/players", engine::Files::ShippedFolder(), 0, beginner});
        // Start comes before the thread, as its result is the port that requests need. By the time
        // Open returns, the address is complete.
        address = "http://127.0.0.1:" + std::to_string(server->Start());
        // Run doesn't return until Stop is called, so it needs a thread beside the test.
        thread = std::thread([this] { server->Run(); });
    }
    // Does nothing without a server, so TearDown can call it after a test that has already closed
    // its own. The order matters: Stop lets Run return, join waits for that, and only then may the
    // object go that the thread was using.
    void Close() {
        if (!server) return;
        server->Stop();
        thread.join();
        server.reset();
    }
    void TearDown() override {
        Close();
        std::filesystem::remove_all(folder);  // but not the writable folder, which other tests use
    }

    /// Posts a command. Repeating `number` repeats the same request. If there is no reply, `error` says why.
    JsonValue Post(const std::string& key, const std::string& pairs = "", int number = -1) {
        WebForm form;
        // The token is whatever the last SignIn stored. A test can speak for an earlier session by
        // putting an old token back.
        const std::string client = "@@@@@@@@@@5@guest-1@" + token + "@1";
        // The pairs follow the uid directly, so they must begin with "&".
        form.Add("_p", ConvertUtil::Encode("ccv=1&cui=" + client + "&uid=" + uid + pairs));
        // A negative number takes the next one from the counter, beginning with 1. A number given
        // by the test leaves the counter alone: after a sign-in with 1 and a post with 7, the next
        // automatic one is 2.
        form.Add("ZRI", std::to_string(number < 0 ? ++requests : number));
        auto request = WebRequest::Post(address + "/api/" + std::string(Constants::API.at(key)), form);
        WebRequest::PollToEnd();
        error = request->Error();
        // A reply that can't be decoded or parsed ends as a default JsonValue instead of stopping
        // the test. Expectations then fail on the missing keys, and `error` tells whether the
        // transport was to blame.
        std::string text = ConvertUtil::Decode(request->Body()).value_or("");
        return JsonValue::Parse(text).value_or(JsonValue{});
    }
    // The "%26" in the name is an escaped "&", which would otherwise end the pair. The first test
    // expects it back as "Mo&mo".
    JsonValue SignIn(const std::string& pairs = "&ps=5|guest-1&aid=-1&name=[Mo%26mo") {
        // INIT goes out without a uid. If the sign-in is refused, the reply has none either and
        // uid stays empty, which tests use as the sign of a refusal.
        uid.clear();
        JsonValue reply = Post("INIT", pairs);
        uid = reply["uid"].Text();
        // Keeps what stands before the first "|". Without one, find gives npos and the whole text
        // is taken.
        token = reply["tk"].Text().substr(0, reply["tk"].Text().find('|'));
        return reply;
    }
    // Reports a fixed result for stage 1 under the tx of the given start. Its 63 coins return in
    // the sums that tests expect.
    std::string Clear(const JsonValue& start, const std::string& more = "") {
        return "&tx=" + start["tx"].Text() + "&stage=1&score=1700&time=40.500&coin=63&star=2" + more;
    }

    // The process id keeps test programs that run at the same time out of each other's files.
    const std::string folder = std::filesystem::temp_directory_path() / ("pimlo-server-" + std::to_string(getpid()));
    std::unique_ptr<GameServer> server;
    std::thread thread;
    std::string address, uid, token, error;
    // Goes on counting when a test reopens the server, so later commands don't look like
    // repetitions of earlier ones.
    int requests = 0;
};

TEST_F(GameServerTest, ANewPlayerRunsAndTheNextStartKnowsIt) {
    Open();
    EXPECT_EQ(Post("CHECK", "&ps=5|guest-1")["accounts"].Size(), 0u);
    JsonValue first = SignIn();
    EXPECT_EQ(first["new"].Text(), "1");
    EXPECT_EQ(first["account"]["nick"].Text(), "Mo&mo");

    JsonValue start = Post("GAME_STAGE_INIT", "&stage=1&boost=100");
    EXPECT_EQ(start["stage"]["id"].Int(), 1);
    EXPECT_EQ(start["boost"].Text(), "100");
    EXPECT_EQ(start["ss"].Size(), 13u);
    JsonValue end = Post("GAME_STAGE_CLEAR", Clear(start));
    EXPECT_EQ(end["stage"]["star"].Int(), 2);
    EXPECT_EQ(end["account"]["stage"].Int(), 1);
    // The run's 63 coins come on top of 1000, and the amount of the gift is read from the reply.
    EXPECT_EQ(end["account"]["coin"].Int(), 1063 + end["rewardGame"][0]["ra"].Int());
    EXPECT_EQ(end["account"]["item"]["21"].Int(), 0);

    // A copy, because Open overwrites the address.
    const std::string place = address;
    Close();
    Open();
    EXPECT_EQ(address, place) << "pictures are known by theirs";
    EXPECT_EQ(Post("CHECK", "&ps=5|guest-1")["accounts"][0]["uid"].Text(), uid);
    const std::string before = uid;
    JsonValue again = SignIn();
    EXPECT_EQ(uid, before);
    EXPECT_EQ(again["new"].Text(), "0");
    EXPECT_EQ(again["account"]["coin"], end["account"]["coin"]);
}

TEST_F(GameServerTest, AWorseRunTakesNothingAway) {
    Open();
    SignIn();
    // Plays one complete run and returns what the account then holds for the stage, which need not
    // be what this run achieved.
    const auto run = [&](const char* result) {
        const JsonValue start = Post("GAME_STAGE_INIT", "&stage=1&boost=000");
        return Post("GAME_STAGE_CLEAR", "&tx=" + start["tx"].Text() + result)["stage"];
    };
    run("&score=1700&time=40.5&star=2&mission=1");
    const JsonValue kept = run("&score=900&time=55&star=1&mission=0");
    EXPECT_EQ(kept["score"].Int(), 1700);
    EXPECT_EQ(kept["star"].Int(), 2);
    const JsonValue better = run("&score=2500&time=35&star=3&mission=0");
    EXPECT_EQ(better["score"].Int(), 2500);
    EXPECT_EQ(better["star"].Int(), 3);
}

TEST_F(GameServerTest, TheThirdStarOfAStageBringsASecondGiftOnce) {
    Open();
    SignIn();
    // Two stars bring one gift, the first run with three brings two, and another run with three
    // brings one again. The order of the rows is therefore part of the test.
    for (const auto& [stars, gifts] : {std::pair{2, 1u}, {3, 2u}, {3, 1u}}) {
        const JsonValue start = Post("GAME_STAGE_INIT", "&stage=1&boost=000");
        const JsonValue end = Post("GAME_STAGE_CLEAR", "&score=1700&time=40.5&star=" + std::to_string(stars) + "&tx=" + start["tx"].Text());
        EXPECT_EQ(end["rewardGame"].Size(), gifts);
        EXPECT_EQ(end["lucky"], end["rewardGame"]) << "a film doubles them";
    }
}

TEST_F(GameServerTest, TheLastSideOfACubeBringsItsPrize) {
    Open("middle");
    const int gems = SignIn()["account"]["cube"].Int();
    for (int side = 1; side <= Levels::crazySteps; ++side) {
        const JsonValue start = Post("GAME_CRAZY_INIT", "&crazy=3&boost=000");
        const int prize = start["stage"]["curr"]["reward"]["ra"].Int();
        // With a prize of 0 the last side would leave the cubes as they were, and the sum below
        // would prove nothing.
        ASSERT_GT(prize, 0);
        const JsonValue end = Post("GAME_CRAZY_CLEAR", "&tx=" + start["tx"].Text());
        // The cubes stay at their first value through all the sides before the last, which adds
        // the prize announced by its own start.
        EXPECT_EQ(end["account"]["cube"].Int(), gems + (side == Levels::crazySteps ? prize : 0)) << "side " << side;
    }
}

TEST_F(GameServerTest, ADamagedFileStopsNobodyAndGivesWhatIsLeftOfIt) {
    const std::string file = folder + "/players";
    Open("middle");
    const JsonValue before = SignIn()["account"];
    // The server has to let go of the file before its bytes are replaced.
    Close();
    std::string bytes = engine::ReadFile(file).value();
    engine::WriteFile(file, bytes.replace(bytes.size() - 4096, 4096, 4096, 'x'));  // its last page
    Open();
    EXPECT_EQ(SignIn()["account"]["coin"], before["coin"]);
    Close();
    engine::WriteFile(file, "no database at all");
    Open();
    EXPECT_EQ(SignIn()["new"].Text(), "1");
}

/// Damages the data of the first and the last of three players. The second one has just sent the last one a letter.
TEST_F(GameServerTest, ADamagedPlayerCostsNobodyElseTheirProgress) {
    const std::string file = folder + "/players", device = "&aid=-1&ps=5|guest-";
    Open("middle");
    SignIn(device + "1");
    SignIn(device + "2");
    const std::string kept = uid;
    SignIn(device + "3");
    const std::string last = uid;
    // Signing in again makes the second player the sender, since Post writes the current uid into
    // the request.
    SignIn(device + "2");
    EXPECT_EQ(Post("FRIEND_REQUEST_BATTERY", "&friend=" + last)["result"].Size(), 1u);
    Close();

    engine::Database players;
    ASSERT_TRUE(players.Open(file));
    // 9000 zero bytes become 18000 characters "0" in hex, far more than a page of 4096. SQLite
    // moves such a record to overflow pages, which begin with a link of four bytes and are then
    // filled with zeros here.
    players.Execute("UPDATE players SET data = json_set(data, '$.long', hex(zeroblob(9000))) WHERE uid != " + kept);
    players.Close();
    std::string bytes = engine::ReadFile(file).value();
    constexpr std::size_t page = 4096;
    for (std::size_t at = 0; at < bytes.size(); at += page) {
        // Searching from the start of a page for 4092 zeros finds them exactly four bytes later if
        // this is one of those full overflow pages. Only such pages are overwritten, so the second
        // player's record stays whole.
        if (bytes.find(std::string(page - 4, '0'), at) == at + 4) bytes.replace(at, page, page, 'x');
    }
    engine::WriteFile(file, bytes);

    Open();
    SignIn(device + "2");
    EXPECT_EQ(uid, kept);
    EXPECT_EQ(SignIn(device + "3")["new"].Text(), "1");
    EXPECT_EQ(Post("MAIL")["items"].Size(), 0u) << "a new player got the letters of a lost one";

    Close();
    ASSERT_TRUE(players.Open(file));
    // Cuts the JSON text off after 300 characters. SQLite can still read the row, but its content
    // no longer parses.
    players.Execute("UPDATE players SET data = substr(data, 1, 300) WHERE uid = " + kept);  // the file itself is intact
    players.Close();
    Open();
    EXPECT_EQ(SignIn(device + "2")["new"].Text(), "1");
}

TEST_F(GameServerTest, TheSameRequestTwiceTakesEffectOnce) {
    Open("returning");
    SignIn();
    JsonValue start = Post("GAME_STAGE_INIT", "&stage=2&boost=000", 7);
    EXPECT_EQ(start["account"]["key1"]["cnt"].Int(), 4);
    // Equal replies include the same tx, so the repetition has neither opened another run nor
    // taken another key. With number 8 the same command counts as new, and the keys go from 4 to
    // 3.
    EXPECT_EQ(Post("GAME_STAGE_INIT", "&stage=2&boost=000", 7), start);
    EXPECT_EQ(Post("GAME_STAGE_INIT", "&stage=2&boost=000", 8)["account"]["key1"]["cnt"].Int(), 3);
    // The second start has opened another run, so the first one can't be reported any more.
    EXPECT_TRUE(Post("GAME_STAGE_CLEAR", Clear(start)).Has("error"));
    // A repeated request that arrives only after the game was started again.
    const std::string earlier = token;
    SignIn();
    // The sign-in has replaced the token. With the old one put back, the request is the same as
    // the first, and so must be its reply.
    token = earlier;
    EXPECT_EQ(Post("GAME_STAGE_INIT", "&stage=2&boost=000", 7), start);
}

/// ./play stops the server at once if the game does not start.
TEST_F(GameServerTest, CanBeStoppedBeforeItRuns) {
    // Hides the fixture's member, which stays null, so TearDown has nothing to stop.
    GameServer server({"", engine::Files::ShippedFolder()});
    ASSERT_TRUE(server.Start());
    server.Stop();
    // Runs on the test's own thread: if the earlier Stop were forgotten, the test would hang here.
    server.Run();  // returns
}

/// Two players on one machine may each have started a server.
TEST_F(GameServerTest, TwoServersOnOneFileLoseNothing) {
    Open("middle");
    const int cubes = SignIn()["account"]["cube"].Int();
    // Works on the same file without HTTP, while the fixture's server is running.
    Desk other({folder + "/players", engine::Files::ShippedFolder()});
    ASSERT_TRUE(other.Open());
    const std::string order = ConvertUtil::Encode("ccv=1&cui=@@@@@@@@@@5@guest-1@" + token + "@1&uid=" + uid + "&pcode=coin1");
    std::thread beside([&] {
        // The numbers 500 to 511 stay clear of the fixture's counter, which reaches 14 in this
        // test. No purchase can pass for a repetition of another.
        for (int i = 0; i < 12; i++) other.Answer("BUY_COIN", *Request::Read(order, {{"ZRI", std::to_string(500 + i)}}));
    });
    for (int i = 0; i < 12; i++) Post("BUY_COIN", "&pcode=coin1");
    beside.join();
    // Both sides buy 12 times at 5 cubes, 120 in all. If one had overwritten the other's change,
    // more cubes would be left.
    EXPECT_EQ(Post("BATTREY_CHECK")["account"]["cube"].Int(), cubes - 24 * 5);
}

TEST_F(GameServerTest, AMailGivesWhatIsInItOnce) {
    Open("middle");
    const int keys = SignIn()["account"]["key1"]["cnt"].Int();
    const JsonValue mails = Post("MAIL")["items"];
    const std::string first = "&mail=" + mails[0]["id"].Text();
    EXPECT_EQ(Post("MAIL_READ", first)["account"]["key1"]["cnt"].Int(), keys + 1);
    // Post gives this a new number, so it is a second attempt and not a repetition that would get
    // the first reply again.
    EXPECT_TRUE(Post("MAIL_READ", first).Has("error"));
    EXPECT_EQ(Post("MAIL")["items"].Size(), mails.Size() - 1);
}

TEST_F(GameServerTest, ARunGoesOnForCubesAndForAFilm) {
    Open();
    const int cubes = SignIn()["account"]["cube"].Int(), price = 3;
    EXPECT_TRUE(Post("ITEM_BUY_RETRY_REVIVE", "&stage=1").Has("error"));  // no run is under way
    EXPECT_TRUE(Post("WATCH_AD", "&scene=2&pcode=1").Has("error"));
    Post("GAME_STAGE_INIT", "&stage=1&boost=000");
    // Pays until fewer than three cubes are left. A player with 10 would go to 7, 4 and 1, be
    // refused the next time, and still have 1 after the film.
    for (int left = cubes - price; left >= 0; left -= price) {
        EXPECT_EQ(Post("ITEM_BUY_RETRY_REVIVE", "&stage=1")["account"]["cube"].Int(), left);
    }
    EXPECT_TRUE(Post("ITEM_BUY_RETRY_REVIVE", "&stage=1").Has("error"));
    EXPECT_EQ(Post("WATCH_AD", "&scene=2&pcode=1")["account"]["cube"].Int(), cubes % price);
}

TEST_F(GameServerTest, StrangersAndUnknownCommandsAreRefused) {
    Open();
    EXPECT_EQ(Post("GAME_STAGE_INIT", "&stage=1")["error"].Text(), "1");
    EXPECT_EQ(error.substr(0, 3), "401");
    SignIn();
    EXPECT_TRUE(Post("GAME_STAGE_INIT", "&stage=2").Has("error"));  // not reached yet
    EXPECT_TRUE(Post("GAME_RACE2_INIT", "&raceType=2&rtid=501").Has("error"));
    // A signed-in player is refused within an ordinary reply, whereas the stranger above got an
    // HTTP error.
    EXPECT_EQ(error, "");
    const std::string mine = uid;
    // A second guest asks for the first one's account by its id.
    SignIn("&ps=5|guest-2&aid=" + mine);
    EXPECT_EQ(uid, "");  // somebody else's account
}

/// The client signs out of every platform that the account doesn't list with the same user id.
TEST_F(GameServerTest, WhoSignsInWithAnotherPlatformStaysSignedIn) {
    Open("middle");
    SignIn();
    const std::string mine = uid, both = "&ps=5|guest-1@|@4|me";
    auto platforms = [&] {
        const JsonValue accounts = Post("CHECK", both)["accounts"];
        EXPECT_EQ(accounts.Size(), 1u);
        std::string all;
        for (const JsonValue& one : accounts[0]["pf"].Items()) all += one["pt"].Text() + "|" + one["pid"].Text() + " ";
        return all;
    };
    // Holds even before anybody has signed in with both names.
    EXPECT_EQ(platforms(), "5|guest-1 4|me ");
    SignIn(both + "&aid=" + mine);
    // A third name reaches the same account through the platform they share, and the list below
    // must not change because of it.
    SignIn("&ps=5|guest-2@|@4|me&aid=-1");  // on another machine
    EXPECT_EQ(uid, mine);
    EXPECT_EQ(platforms(), "5|guest-1 4|me ");
}

TEST_F(GameServerTest, AnswersTheWholeRoadToARun) {
    Open();
    EXPECT_TRUE(Post("BUNDLE", "&build=1").Has("sv"));
    SignIn();
    EXPECT_GT(Post("PING")["_tm"].Int(), 1'700'000'000);
    EXPECT_EQ(Post("GAME_TUTORIAL_INIT", "&car=0")["stage"]["id"].Int(), 1);
    const JsonValue start = Post("GAME_STAGE_INIT", "&stage=1&retry=1");  // without boosters, as the retry popup asks
    EXPECT_EQ(start["boost"].Text(), "000");
    const JsonValue end = Post("GAME_STAGE_FAIL", "&tx=" + start["tx"].Text() + "&coin=12");
    EXPECT_EQ(end["account"]["coin"].Int(), 1012);
    EXPECT_EQ(end["account"]["stage"].Int(), 0);
    EXPECT_TRUE(end.Has("stage"));
}

TEST_F(GameServerTest, WhatCannotBeSavedHasNotHappened) {
    Open("returning");
    SignIn();
    engine::Database other;
    ASSERT_TRUE(other.Open(folder + "/players"));
    // Takes SQLite's write lock, so the server can't save until the COMMIT below.
    other.Execute("BEGIN IMMEDIATE");
    Post("GAME_STAGE_INIT", "&stage=2&boost=000", 7);
    EXPECT_EQ(error.substr(0, 3), "500");
    other.Execute("COMMIT");
    // The number is the one that failed. It must be carried out now instead of being taken for a
    // repetition, and just one key may be gone.
    EXPECT_EQ(Post("GAME_STAGE_INIT", "&stage=2&boost=000", 7)["account"]["key1"]["cnt"].Int(), 4);
}

/// Oversized requests and silent connections must not block other clients.
TEST_F(GameServerTest, HugeBodiesAndSilentLinesAreNobodysTrouble) {
    Open();
    WebForm huge;
    // 9 << 20 is 9 MiB, or 9,437,184 bytes.
    huge.AddFile("ghost", std::string(9 << 20, 'x'), "a", "text/plain");
    auto refused = WebRequest::Post(address + "/api/check.php", huge);
    WebRequest::PollToEnd();
    EXPECT_NE(refused->Error(), "");

    std::vector<int> lines(20);
    sockaddr_in here{.sin_family = AF_INET, .sin_port = htons(std::uint16_t(std::stoi(address.substr(address.rfind(':') + 1))))};
    here.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    // These lines connect and then never send a byte.
    for (int& line : lines) {
        line = socket(AF_INET, SOCK_STREAM, 0);
        ASSERT_EQ(connect(line, reinterpret_cast<sockaddr*>(&here), sizeof here), 0);
    }
    const auto before = std::chrono::steady_clock::now();
    EXPECT_TRUE(SignIn().Has("uid"));
    // The limit is shorter than that, so the sign-in can't succeed merely by waiting until the
    // silent lines are gone.
    EXPECT_LT(std::chrono::steady_clock::now() - before, std::chrono::seconds(4));  // a silent connection is dropped after five
    for (int line : lines) close(line);
}

/// Web pages that are open in the player's browser must not control the server.
TEST_F(GameServerTest, APageFromElsewhereCannotCloseTheGame) {
    Open();
    httplib::Client browser(address);
    // Browsers set Origin and Sec-Fetch-Site themselves and don't let a page's script change them,
    // so the server can tell by them where a request comes from.
    const auto form = browser.Post("/service", {{"Origin", "http://elsewhere.example"}}, httplib::Params{{"state", "maintenance"}});
    const auto picture = browser.Get("/games/score?token=somebody&score=1", {{"Sec-Fetch-Site", "cross-site"}});
    const auto opened = browser.Get("/zqv/list.php", {{"Sec-Fetch-Site", "none"}});  // by the player
    // Without a response the results are empty, and reading a status from them would be undefined.
    ASSERT_TRUE(form && picture && opened);
    EXPECT_EQ(form->status, 403);
    EXPECT_EQ(picture->status, 403);
    EXPECT_EQ(opened->status, 200);
}

TEST_F(GameServerTest, HandsOutTablesAndTexts) {
    Open();
    auto fetch = [&](const char* path) {
        auto request = WebRequest::Get(address + path);
        WebRequest::PollToEnd();
        return request->Body();
    };
    EXPECT_EQ(fetch("/cdn/ldb/3.png"), engine::Files::ReadShipped("kiva7"));
    const auto texts = engine::ReadZip(fetch("/cdn/loc/3.zip"));
    ASSERT_TRUE(texts && texts->size() == 1);
    EXPECT_EQ(texts->front().bytes, engine::Files::ReadShipped("l10n"));
}

TEST_F(GameServerTest, FailsInEveryWayThatIsOrdered) {
    Open();
    struct {
        const char* fault;
        const char* error;  // how it begins; "*" is any
        const char* reply;  // a key that the reply has
    } const cases[]{
        {"dropped", "*", ""},
        {"cut", "*", ""},
        {"unheard", "*", ""},
        {"empty", "", ""},
        {"page", "", ""},
        {"garbled", "", ""},
        {"broken", "", ""},
        {"wrongValue", "", "_tm"},
        {"missing", "404", ""},
        {"failing", "500", ""},
        {"unauthorized", "401", ""},
        {"forbidden", "403", ""},
        {"refused", "", "error"},
        {"kicked", "", "kick"},
        {"maintenance", "", "status"},
        {"none", "", "accounts"},
    };
    // Orders a fault for the check command, then sends that command to see it. The order itself
    // must succeed, or the row would test nothing. The last row, "none", has to bring the usual
    // reply back after all the faults before it.
    for (const auto& item : cases) {
        SCOPED_TRACE(item.fault);
        WebForm order;
        order.Add("fault", item.fault);
        order.Add("address", "check");
        auto request = WebRequest::Post(address + "/faults", order);
        WebRequest::PollToEnd();
        ASSERT_EQ(request->Error(), "");
        JsonValue reply = Post("CHECK", "&ps=");
        if (std::string(item.error) == "*")
            EXPECT_NE(error, "");
        else
            EXPECT_EQ(error.substr(0, 3), item.error);
        EXPECT_EQ(reply.Has(item.reply), *item.reply != 0);
    }
}

}  // namespace pimlo::server
