#include <gtest/gtest.h>
#include <unistd.h>
#include <filesystem>
#include <thread>
#include "../ui/GameDesk.h"
#include "app/House.h"
#include "core/Game.h"
#include "data/tables/SQLiteManager.h"
#include "engine/files/Files.h"
#include "engine/web/WebRequest.h"
#include "localserver/GameServer.h"
#include "net/DRequestParam.h"
#include "net/EndOfGame.h"
#include "net/GSApi.h"
#include "net/records/DAdventureLobby.h"
#include "net/records/DGameResult.h"
#include "net/records/DMoney.h"
#include "net/records/DRaceLobby.h"
#include "net/records/DServerTime.h"
#include "net/records/DUserMe.h"
#include "ui/common/CommonErrorPanel.h"

namespace pimlo {

using engine::JsonValue;
using engine::WebRequest;

/// The game's own client, with its popups, against a server of this machine.
struct ClientTest : GameDesk {
    ClientTest() {
        std::filesystem::create_directories(folder);
        House().ConnectDatabase([] {});
        Await([] { return SQLiteManager::instance().connected(); });
        server =
            std::make_unique<server::GameServer>(server::GameServer::Options{folder + "/players", engine::Files::ShippedFolder(), 0, ""});
        address = "http://127.0.0.1:" + std::to_string(server->Start());
        thread = std::thread([this] { server->Run(); });
        G::API_HOST = address + "/api/";
        G::SERVER_TIME = std::make_shared<DServerTime>();
        G::MONEY = std::make_shared<DMoney>();
    }
    ~ClientTest() override {
        PopupControl::CloseErrorPopups();
        server->Stop();
        thread.join();
        G::API_HOST.clear();
        G::SERVER_TIME.reset();
        G::MONEY.reset();
        G::ME.reset();
        G::LOBBY_ADV.reset();
        std::filesystem::remove_all(folder);
    }
    void Order(const std::string& fault, const std::string& command) {
        engine::WebForm order;
        order.Add("fault", fault);
        order.Add("address", command);
        auto request = WebRequest::Post(address + "/faults", order);
        WebRequest::PollToEnd();
        ASSERT_EQ(request->Error(), "");
    }
    /// Frames until something is so, for five seconds at most.
    template <class IsSo>
    static bool Await(IsSo isSo) {
        for (int i = 0; i < 1000 && !isSo(); i++) {
            WebRequest::Poll();
            engine::world.Frame(0.02f);
            std::this_thread::sleep_for(std::chrono::milliseconds(isSo() ? 0 : 5));
        }
        return isSo();
    }
    void SignIn() {
        DRequestParam rp;
        rp.Add("ps", "5|guest-1");
        rp.Add("aid", "-1");
        rp.Add("name", "Momo");
        bool isIn = false;
        GSApi::impl->InitAccount(
            rp, [&](const JsonValue&) { isIn = true; }, nullptr);
        ASSERT_TRUE(Await([&] { return isIn; }));
    }

    const std::string folder = testing::TempDir() + "client-" + std::to_string(getpid());
    std::unique_ptr<server::GameServer> server;
    std::thread thread;
    std::string address;
};

TEST_F(ClientTest, ARepliesNewsReachesTheRecordsBeforeTheCaller) {
    SignIn();
    ASSERT_TRUE(G::ME);
    EXPECT_EQ(G::ME->name, "Momo");
    EXPECT_EQ(G::MONEY->coin, 1000);
    EXPECT_GT(G::SERVER_TIME->Now(), 1'700'000'000);
}

TEST_F(ClientTest, EveryFailureIsToldInItsOwnWay) {
    struct {
        const char* fault;
        const char* told;  // "retry": the player is asked
        TYPE_ERROR_MSG kind;
    } const cases[]{
        {"none", "reply", {}},
        {"dropped", "retry", TYPE_ERROR_MSG::server},
        {"cut", "retry", TYPE_ERROR_MSG::server},
        {"empty", "retry", TYPE_ERROR_MSG::server},
        {"page", "error", TYPE_ERROR_MSG::server},
        {"garbled", "error", TYPE_ERROR_MSG::server},
        {"failing", "retry", TYPE_ERROR_MSG::server},
        {"unauthorized", "error", TYPE_ERROR_MSG::unauthorized},
        {"forbidden", "error", TYPE_ERROR_MSG::badRequest},
        {"wrongValue", "error", TYPE_ERROR_MSG::server},
        {"refused", "error", TYPE_ERROR_MSG::server},
        {"kicked", "error", TYPE_ERROR_MSG::restart},
        {"maintenance", "error", TYPE_ERROR_MSG::maintenance},
    };
    for (const auto& item : cases) {
        SCOPED_TRACE(item.fault);
        Order(item.fault, "check");
        bool hasReply = false;
        DRequestParam rp;
        rp.Add("ps", "5|guest-1");
        GSApi::impl->CheckAccounts(
            rp, [&](const JsonValue&) { hasReply = true; }, [](TYPE_ERROR_MSG) {});
        Await([&] { return hasReply || PopupControl::GetTopErrorPopup(); });
        const CommonErrorPanel* panel = PopupControl::GetTopErrorPopup();
        EXPECT_EQ(std::string(hasReply ? "reply" : !panel ? "nothing" : panel->isConfirmPopup ? "retry" : "error"), item.told);
        EXPECT_EQ(int(panel ? panel->currErrorType : TYPE_ERROR_MSG{}), int(item.kind));
        if (panel && panel->isConfirmPopup) {  // and the next attempt succeeds
            PopupControl::GetTopErrorPopup()->OnClick_Yes();
            EXPECT_TRUE(Await([&] { return hasReply; }));
        }
        PopupControl::CloseErrorPopups();
        Await([] { return !PopupControl::GetTopErrorPopup(); });
    }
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
        Game::InitData(nullptr, 3, reply);
        hasStarted = true;
    };
    GSApi::impl->StartAdventureMode(false, rp, onStart, nullptr);
    ASSERT_TRUE(Await([&] { return hasStarted; }));

    Game::result->time = 40.5f;
    Game::result->coin = 63;
    Game::result->star = 2;
    RequestAdventureClear::Request();
    EXPECT_TRUE(G::isNewAdvStageOpen);
    EXPECT_FALSE(G::isNewAdvChapterOpen);
    EXPECT_TRUE(PopupControl::IsMiniLoadingOpened());
    ASSERT_TRUE(Await([] { return RequestAdventureClear::response != nullptr; }));
    EXPECT_FALSE(PopupControl::IsMiniLoadingOpened());
    EXPECT_EQ((*RequestAdventureClear::response)["stage"]["star"].Int(), 2);
    EXPECT_EQ(G::MONEY->coin, 1063);
    EXPECT_EQ(G::ME->lastUnlockStageID(), 2);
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
        race.ghostUsers.back()->time = 10.f - float(race.ghostUsers.size());
        race.ghostUsers.back()->filename = "f";
    }
    race.ghostMax = 4;  // one more than came
    Game::result->rank = 3;
    EXPECT_EQ(RequestRace5Clear::GetRankResult_race5(), "a,0,9.000,f|b,0,8.000,f|me,1,12.500,-|c,0,7.000,f");
    race.ghostUsers[1]->finished = true;
    Game::result->rank = 5;
    EXPECT_EQ(RequestRace2Clear::GetRankResult(), "b,1,8.000,f|c,0,7.000,f|a,0,9.000,f|me,1,12.500,-");
    G::LOBBY_RAC.reset();
    G::ME.reset();
}

}  // namespace pimlo
