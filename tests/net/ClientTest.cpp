/*
 * Runs the game's network client against two servers in the same process. ClientTest uses the real
 * game server, which can be told to spoil an answer, and checks what the player sees, what the
 * callbacks hear and what reaches the records. Scribe only writes down what the client sends, for
 * the tests of the requests themselves. Servers answer on threads of their own, while the client
 * advances only when a test runs frames, mostly through Await. The last test needs no server and
 * checks the ranking text sent after a race.
 */
#include <unistd.h>
#include <algorithm>
#include <atomic>
#include <filesystem>
#include <mutex>
#include "Client.h"
#include "Services.h"
#include "core/Game.h"
#include "core/cipher/ConvertUtil.h"
#include "core/config/CDSettings.h"
#include "data/storage/UserStorage.h"
#include "engine/files/Files.h"
#include "engine/platform/Application.h"
#include "engine/platform/Clock.h"
#include "localserver/rules/Economy.h"
#include "localserver/web/GameServer.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/Request.h"
#include "net/RequestUtil.h"
#include "net/records/DServerTime.h"
#include "net/records/ReplyReader.h"
#include "net/records/goods/DMoney.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DGameResult.h"
#include "net/records/runs/DRaceLobby.h"
#include "results/EndOfGame.h"

namespace pimlo {

using engine::JsonValue;
using engine::WebRequest;

/// The client with a local game server.
struct ClientTest : Client {
    ClientTest() {
        std::filesystem::create_directories(folder);
        // Port 0 lets the system choose a free one. Start returns it, so the address is known
        // before the thread begins to serve.
        server =
            std::make_unique<server::GameServer>(server::GameServer::Options{folder + "/players", engine::Files::ShippedFolder(), 0, ""});
        address = "http://127.0.0.1:" + std::to_string(server->Start());
        thread = std::thread([this] { server->Run(); });
        G::API_HOST = address + "/api/";
        G::SERVER_TIME = std::make_shared<DServerTime>();
        G::MONEY = std::make_shared<DMoney>();
    }
    ~ClientTest() override {
        // The server must be stopped and its thread joined before the folder with its players is
        // removed. A thread that is still joinable when destroyed would end the whole program.
        server->Stop();
        thread.join();
        G::SERVER_TIME = std::make_shared<DServerTime>();
        G::MONEY.reset();
        G::ME.reset();
        G::LOBBY_ADV.reset();
        std::filesystem::remove_all(folder);
    }
    // Makes the server spoil its answer to a command. The fault is used up by one request, so a
    // second try gets the proper reply. It is sent past the game's own request code, and PollToEnd
    // returns only when it is done, so the fault is in place for the next request.
    void Order(const std::string& fault, const std::string& command) {
        engine::WebForm order;
        order.Add("fault", fault);
        order.Add("address", command);
        auto request = WebRequest::Post(address + "/faults", order);
        WebRequest::PollToEnd();
        ASSERT_EQ(request->Error(), "");
    }
    void SignIn() {
        DRequestParam rp;
        rp.Add("ps", "5|guest-1");
        rp.Add("aid", "-1");
        // The name contains the very signs that separate fields. Unescaped, it would end at the
        // first & and bring in a second aid.
        rp.AddEscaped("name", "Mo & mo=1&aid=7");
        bool isIn = false;
        GSApi::impl->InitAccount(
            rp, [&](const JsonValue&) { isIn = true; }, nullptr);
        // The callback writes to a local variable, so the wait must not be left out. A failed
        // ASSERT leaves only this function, not the test that called it.
        ASSERT_TRUE(Await([&] { return isIn; }));
    }

    /// Sends a request as screens do, behind the small loading popup, which both outcomes close.
    void Ask() {
        heard.clear();
        G::API_HOST = address + "/api/";  // cleared by the title
        PopupControl::ToggleMiniLoadingPopup(true);
        DRequestParam rp;
        rp.Add("ps", "5|guest-1");
        // Captures nothing but the fixture, and the callbacks keep copies of it, because they are
        // called long after Ask has returned.
        auto hear = [this](const char* what) {
            heard = what;
            PopupControl::ToggleMiniLoadingPopup(false);
        };
        GSApi::impl->CheckAccounts(
            rp, [=](const JsonValue&) { hear("reply"); }, [=](TYPE_ERROR_MSG) { hear("failure"); });
    }

    std::string heard;
    // The process number keeps test runs at the same time out of each other's folders.
    const std::string folder = testing::TempDir() + "client-" + std::to_string(getpid());
    std::unique_ptr<server::GameServer> server;
    std::thread thread;
    std::string address;
};

TEST_F(ClientTest, ARepliesNewsReachesTheRecordsBeforeTheCaller) {
    constexpr std::int64_t someDayIn2096 = 4'000'000'000;  // or a machine's clock is wrong
    engine::Clock::Script(someDayIn2096, 0);
    // Returns as soon as the caller's callback has run. The records checked below must have been
    // filled by then, as nothing else fills them.
    SignIn();
    StartOnAGoodDay();
    ASSERT_TRUE(G::ME);
    EXPECT_EQ(G::ME->name, "Mo & mo=1&aid=7");
    EXPECT_EQ(G::MONEY->coin, 1000);
    EXPECT_GE(G::SERVER_TIME->Now(), someDayIn2096);
}

/// Each failure must show its own message and a way to go on, and leave no loading popup behind.
TEST_F(ClientTest, EveryFailureIsToldInItsOwnWay) {
    // The cases fall into four groups. Lost or failed answers are worth another try, which
    // succeeds. Answers that arrive but make no sense, or refuse, end in the failure callback.
    // Some errors lead to the splash or title scene without calling back. Maintenance ends the
    // game.
    struct {
        const char* fault;
        TYPE_ERROR_MSG told;
        const char* then;  // what follows after OK, or after Yes if the player is asked
    } const cases[]{
        {"none", {}, "reply"},
        {"offline", TYPE_ERROR_MSG::offline, "reply"},
        {"silent", TYPE_ERROR_MSG::reqTimeout, "reply"},
        {"dropped", TYPE_ERROR_MSG::server, "reply"},
        {"cut", TYPE_ERROR_MSG::server, "reply"},
        {"empty", TYPE_ERROR_MSG::server, "reply"},
        {"missing", TYPE_ERROR_MSG::server, "reply"},
        {"failing", TYPE_ERROR_MSG::server, "reply"},
        {"page", TYPE_ERROR_MSG::server, "failure"},
        {"garbled", TYPE_ERROR_MSG::server, "failure"},
        {"broken", TYPE_ERROR_MSG::server, "failure"},
        {"wrongValue", TYPE_ERROR_MSG::server, "failure"},
        {"refused", TYPE_ERROR_MSG::server, "failure"},
        {"unauthorized", TYPE_ERROR_MSG::unauthorized, "EmptySplash"},
        {"forbidden", TYPE_ERROR_MSG::badRequest, "EmptyTitle"},
        {"kicked", TYPE_ERROR_MSG::restart, "EmptySplash"},
        {"maintenance", TYPE_ERROR_MSG::maintenance, "the end"},
    };
    for (const auto& item : cases) {
        SCOPED_TRACE(item.fault);
        const std::string fault = item.fault;
        WebRequest::PretendOffline(fault == "offline");
        // No order is needed for this fault, and none would get through, as it travels by the same
        // web requests that now pretend to be offline.
        if (fault != "offline") Order(fault, "check");
        Ask();
        // A silent server is noticed only after a timeout. Frames of half a second let game time
        // pass 25 times faster than usual, so that the test need not sit through it.
        Await([&] { return !heard.empty() || Popup(); }, fault == "silent" ? 0.5f : 0.02f);
        EXPECT_EQ(int(Popup() ? Popup()->currErrorType : TYPE_ERROR_MSG()), int(item.told));
        // Back online before the button is pressed, or the second try would fail as well.
        WebRequest::PretendOffline(false);
        if (Popup()) Popup()->OnClick_OK();
        // Waits for any of the three ways out, not just the expected one, so that a wrong one
        // shows up in the comparison instead of as a mere timeout.
        Await([&] { return !heard.empty() || engine::world.ActiveScene() == item.then || engine::Application::IsQuitting(); });
        EXPECT_EQ(!heard.empty() ? heard : engine::Application::IsQuitting() ? "the end" : engine::world.ActiveScene(), item.then);
        EXPECT_TRUE(engine::Application::IsQuitting() || !PopupControl::IsMiniLoadingOpened());
        PopupControl::CloseErrorPopups();
        // The popup has to be gone before the next case, whose first wait would otherwise be
        // satisfied by it at once.
        Await([] { return !Popup(); });
    }
}

TEST_F(ClientTest, WhoeverDoesNotWantToTryAgainGoesToTheTitle) {
    Order("failing", "check");
    Ask();
    ASSERT_TRUE(Await([] { return Popup(); }));
    // Refusing calls neither callback, as the empty text at the end shows. So the loading popup
    // must be closed and the request removed by the way to the title, not by the caller.
    Popup()->OnClick_No();
    EXPECT_TRUE(Await([] { return engine::world.ActiveScene() == "EmptyTitle"; }));
    EXPECT_FALSE(PopupControl::IsMiniLoadingOpened());
    EXPECT_EQ(engine::world.FindComponents<Request>().size(), 0u);
    EXPECT_EQ(heard, "");
}

/// A long absence leads to the title and removes the open question. Its request must end as well.
TEST_F(ClientTest, AQuestionThatNobodyCanAnswerTakesItsRequestAlong) {
    Order("failing", "check");
    Ask();
    ASSERT_TRUE(Await([] { return Popup(); }));
    // Removes the popup without any button being pressed, so its answer never comes. The request
    // must notice that by itself.
    engine::world.DestroyNow(Popup()->Owner());
    EXPECT_TRUE(Await([] { return engine::world.FindComponents<Request>().empty(); }));
    EXPECT_EQ(heard, "");
}

/// If the caller can't read a reply, its failure callback is not called as well; the game returns to the title. Failures of background
/// requests are not shown.
TEST_F(ClientTest, AReplyThatItsCallerCannotReadLeadsToTheTitle) {
    // Two ways of failing while reading: a value asked for as a number that the reader cannot take
    // as one, and an ordinary exception from the caller's own code. Both must be caught and end
    // alike.
    const std::function<void(const JsonValue&)> readers[]{[](const JsonValue& reply) {
                                                              int number = 0;
                                                              ReplyReader(reply).Need("accounts", number);
                                                          },
                                                          [](const JsonValue&) { throw std::out_of_range("no such row"); }};
    for (const auto& read : readers) {
        // The title clears the host, so it is set anew in each round.
        G::API_HOST = address + "/api/";
        DRequestParam rp;
        rp.Add("ps", "5|guest-1");
        GSApi::impl->CheckAccounts(rp, read, [](TYPE_ERROR_MSG) { ADD_FAILURE() << "heard of both"; });
        ASSERT_TRUE(Await([] { return Popup(); }));
        Popup()->OnClick_OK();
        EXPECT_TRUE(Await([] { return engine::world.ActiveScene() == "EmptyTitle"; }));
        // Leaves the title, so that the next round cannot find it already active and pass without
        // having gone there.
        engine::world.LoadScene("EmptySplash");
        PopupControl::CloseErrorPopups();  // this fixture keeps the UI root; in the game the popup goes with its scene
    }

    G::API_HOST = address + "/api/";
    SignIn();
    for (const char* fault : {"page", "wrongValue", "failing", "refused"}) {
        Order(fault, "ping");
        GSApi::impl->Ping();
        // A ping has no callback to wait for. The request's own component disappearing tells that
        // it is over.
        Await([] { return engine::world.FindComponents<Request>().empty(); });
        EXPECT_FALSE(Popup()) << fault;
    }
}

/// The first answer is lost. The retry of the same report gets it, and the coins are counted once.
TEST_F(ClientTest, AReportThatWasHeardButNotAnsweredTakesEffectOnce) {
    SignIn();
    // The whole reply is kept, because the report must quote the tx that the server gave to this
    // start.
    JsonValue start;
    DRequestParam stage;
    stage.Add("stage", 1);
    GSApi::impl->StartAdventureMode(
        false, stage, [&](const JsonValue& reply) { start = reply; }, nullptr);
    ASSERT_TRUE(Await([&] { return !start.IsNull(); }));

    Order("unheard", "clear");
    DRequestParam report;
    report.Add("tx", start["tx"].Text());
    report.Add("coin", 50);
    bool isTaken = false;
    GSApi::impl->ReportAdventureModeResult(
        true, report, [&](const JsonValue&) { isTaken = true; }, nullptr);
    ASSERT_TRUE(Await([] { return Popup(); }));
    // Sends the same report again, with the same tx. The server has already counted the first one
    // and must recognise this.
    Popup()->OnClick_Yes();
    EXPECT_TRUE(Await([&] { return isTaken; }));
    // 1000 from the new account, 50 collected and one reward. Counted twice, it would be 1100 and
    // two rewards.
    EXPECT_EQ(G::MONEY->coin, 1050 + server::economy::coinsForClear);
}

TEST_F(ClientTest, AStageIsStartedAndItsEndReported) {
    SignIn();
    G::LOBBY_ADV = std::make_shared<DAdventureLobby>();
    G::LOBBY_ADV->InitStage(1);
    G::LOBBY_ADV->chapterLimit = 3;
    G::stageId = 1;
    bool hasStarted = false;
    DRequestParam rp;
    rp.Add("stage", 1);
    rp.Add("boost", "000");
    auto onStart = [&](const JsonValue& reply) {
        // The run is set up from the server's reply, which must be there before the result can be
        // filled in and reported.
        Game::InitData(nullptr, 3, reply);
        hasStarted = true;
    };
    GSApi::impl->StartAdventureMode(false, rp, onStart, nullptr);
    ASSERT_TRUE(Await([&] { return hasStarted; }));

    // Request takes no arguments, so the figures of the run are put where it finds them.
    Game::result->time = 40.5f;
    Game::result->coin = 63;
    Game::result->star = 2;
    Game::result->mission = "1";
    RequestAdventureClear::Request();
    EXPECT_FALSE(G::isNewAdvStageOpen) << "nobody has taken the report yet";
    EXPECT_TRUE(PopupControl::IsMiniLoadingOpened());
    ASSERT_TRUE(Await([] { return RequestAdventureClear::response != nullptr; }));
    EXPECT_TRUE(G::isNewAdvStageOpen);
    EXPECT_FALSE(G::isNewAdvChapterOpen);
    EXPECT_FALSE(PopupControl::IsMiniLoadingOpened());
    EXPECT_EQ((*RequestAdventureClear::response)["stage"]["star"].Int(), 2);
    // The result names one mission, so there is one reward for it.
    EXPECT_EQ((*RequestAdventureClear::response)["rewardMission"].Size(), 1u);
    // 1000 from the new account, the 63 collected and the reward that this reply names. The reply
    // must have reached the records for this to hold.
    EXPECT_EQ(G::MONEY->coin, 1063 + (*RequestAdventureClear::response)["rewardGame"][0]["ra"].Int());
    EXPECT_EQ(G::ME->lastUnlockStageID(), 2);
}

/// Server that records the client's requests and gives each the same short answer.
struct Scribe {
    using Form = std::map<std::string, std::string>;
    Scribe() {
        host.http.Post("/.*", [this](const httplib::Request& request, httplib::Response& response) {
            // If a name is sent twice, the map keeps its first value.
            Form form(request.params.begin(), request.params.end());
            // Content and file name are joined into one text so that a single comparison covers
            // both: "run" and ".txt" become "run.txt".
            for (const auto& [name, file] : request.files) form[name] = file.content + file.filename;
            std::string text = ConvertUtil::Decode(form["_p"]).value_or("");
            // Whatever follows the first zero byte is cut off. Without a zero byte the text stays
            // whole, and one that cannot be decoded is empty.
            form["_p"] = text.substr(0, text.find('\0'));
            {
                // Requests are handled on the server's threads, so the list is locked while it
                // grows. The block ends before the wait below, or a silent request would shut out
                // all others.
                std::lock_guard lock(guard);
                forms.push_back(form);
            }
            // The exchange lets only one request fall silent; the one after it is answered again.
            // The silent one hangs until the scribe is destroyed.
            for (const bool isSilent = silent.exchange(false); isSilent && !isOver;) {
                std::this_thread::sleep_for(std::chrono::milliseconds(5));
            }
            response.set_content(ConvertUtil::Encode(R"({"_tm": 4000000000, "uid": "1001"})"), "text/plain");
        });
        G::API_HOST = host.Start() + "/";
    }
    ~Scribe() {
        // Must come before Stop, which waits for the server's threads. A silent request would
        // otherwise hold it up forever.
        isOver = true;
        host.Stop();
    }
    std::mutex guard;
    std::vector<Form> forms;
    std::atomic<bool> silent = false, isOver = false;
    // Declared last and therefore destroyed first, while the list and the flags that its handler
    // uses still exist.
    Host host;
};

TEST_F(ClientTest, ACommandSaysWhoAsksAndATryAgainSaysSo) {
    Scribe scribe;
    UserStorage::User::userId = std::string("1001");
    DRequestDefaultParam::TOKEN = "token";
    DRequestDefaultParam::NONCE = 5;
    // Makes the client put its default parameters together again with the user, token and nonce
    // set above.
    DRequestParam::defaultParam.isDirty = true;
    int replies = 0;
    // Returns on a reply as well as on a popup, so true alone does not mean success. The count is
    // compared with its value before the command, so replies to earlier ones do not matter.
    auto send = [&](auto command) {
        const int before = replies;
        command();
        return Await([&] { return replies > before || Popup(); }, scribe.silent ? 0.5f : 0.02f);
    };
    auto count = [&](const JsonValue&) { replies++; };
    for (int i = 0; i < 8; i++) send([&] { GSApi::impl->GetMailList(count, nullptr); });
    Scribe::Form form = scribe.forms.back();
    EXPECT_EQ(std::ranges::count(form["ZRF"], ','), 6);
    EXPECT_TRUE(form["ZRF"].ends_with(":MAIL"));
    EXPECT_EQ(form["_p"], "ccv=" + CDSettings::instance().version + "&cui=@@@@@@@|@@@@@token@5&uid=1001");

    DRequestParam rp("stage", 3, "league", 1);
    rp.form.Add("al", "log");
    rp.form.AddFile("ghost", "run", ".txt", "text/plain");
    scribe.silent = true;
    send([&] { GSApi::impl->ReportRace5ModeResult(rp, count, nullptr); });
    ASSERT_TRUE(Popup());
    EXPECT_TRUE(send([] { Popup()->OnClick_Yes(); }));
    // The eight mail requests fill places 0 to 7, so the report and its second try are 8 and 9.
    const Scribe::Form first = scribe.forms[8], second = scribe.forms[9];
    EXPECT_TRUE(first.at("_p").ends_with("&stage=3&league=1"));
    EXPECT_EQ(first.at("al") + first.at("ghost"), "logrun.txt");
    EXPECT_FALSE(first.contains("FZE"));
    // The second try is marked as one but keeps the ZRI of the first, which shows that both are
    // the same command.
    EXPECT_EQ(second.at("FZE"), "1");
    EXPECT_TRUE(second.contains("FZERT") && second.contains("FZEUT"));
    EXPECT_EQ(first.at("ZRI"), second.at("ZRI"));

    send([&] { GSApi::impl->CheckAccounts(rp, count, nullptr); });
    // The times of one request travel with a later one, so the account request carries those of
    // the check before it. 4000000000 is the time in the scribe's own answer.
    send([&] { GSApi::impl->InitAccount(rp, count, nullptr); });
    EXPECT_NE(scribe.forms.back()["rtt"].find(",4000000000,"), std::string::npos)
        << "how long the check took, and when, in the server's time";
    EXPECT_NE(scribe.forms.back()["rtt"].find(",check.php"), std::string::npos);

    replies = 0;
    // The scribe's host goes into the address and another takes its place as the API host. If the
    // client put that in front, or used it instead, the scribe would not be reached and the reply
    // not counted.
    const std::string address = std::exchange(G::API_HOST, "http://127.0.0.1:9/") + "other.php";
    send([&] { RequestUtil::Api(address, count, nullptr); });
    EXPECT_EQ(replies, 1) << "what is no command is the whole address";
}

TEST(EndOfGameTest, RanksPutThePlayerAmongTheirOpponents) {
    G::ME = std::make_shared<DUserMe>("me");
    G::LOBBY_RAC = std::make_shared<DRaceLobby>();
    G::LOBBY_RAC->stage = std::make_shared<DRaceStage>();
    DRaceStage& race = *G::LOBBY_RAC->stage;
    Game::result = std::make_shared<DGameResult>();
    Game::result->time = 12.5f;
    for (const char* uid : {"a", "b", "c"}) {
        race.ghostUsers.push_back(std::make_shared<DUserGhost>(uid));
        // The size already includes the ghost just added, so a, b and c get 9, 8 and 7 seconds.
        race.ghostUsers.back()->time = 10.f - float(race.ghostUsers.size());
        race.ghostUsers.back()->filename = "f";
    }
    race.ghostMax = 4;  // one more than came
    // The player takes third place and c moves down. The opponents keep the order of their list,
    // although c has the shortest time.
    Game::result->rank = 3;
    EXPECT_EQ(RequestRace5Clear::GetRankResult_race5(), "a,0,9.000,f|b,0,8.000,f|me,1,12.500,-|c,0,7.000,f");
    // In this ranking those who have finished come first, which puts b ahead, and the others
    // follow by time: c with 7, then a with 9. Rank 5 lies beyond the four entries, so the player
    // simply goes to the end.
    race.ghostUsers[1]->finished = true;
    Game::result->rank = 5;
    EXPECT_EQ(RequestRace2Clear::GetRankResult(), "b,1,8.000,f|c,0,7.000,f|a,0,9.000,f|me,1,12.500,-");
    G::LOBBY_RAC.reset();
    G::ME.reset();
}

}  // namespace pimlo
