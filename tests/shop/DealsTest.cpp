#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>
#include <algorithm>
#include <chrono>
#include <ctime>
#include <filesystem>
#include <map>
#include <random>
#include <set>
#include <thread>
#include "../Places.h"
#include "../app/PlayedGame.h"
#include "core/G.h"
#include "core/cipher/ConvertUtil.h"
#include "core/config/CDSettings.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/AdService.h"
#include "core/services/Upstairs.h"
#include "engine/draw/Camera.h"
#include "engine/files/Database.h"
#include "engine/platform/Clock.h"
#include "engine/platform/Input.h"
#include "engine/scene/World.h"
#include "engine/web/WebRequest.h"
#include "lobby/SceneLobby.h"
#include "localserver/Desk.h"
#include "localserver/web/Request.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/records/goods/DMoney.h"
#include "startup/scenes/ShortRoad.h"
#include "ui/PopupControl.h"
#include "ui/notices/CommonErrorPanel.h"

extern char** environ;

namespace pimlo {

using engine::JsonValue;
using engine::WebRequest;

/// Runs the server as a process of its own, which can be killed at any moment.
class MortalServer {
public:
    explicit MortalServer(std::string file) : file(std::move(file)) { Start(); }
    ~MortalServer() { Kill(); }

    /// Starts the server, at the same address as before.
    void Start() {
        if (process) return;
        int line[2];
        ASSERT_EQ(pipe2(line, O_CLOEXEC), 0);
        posix_spawn_file_actions_t files;
        posix_spawn_file_actions_init(&files);
        posix_spawn_file_actions_adddup2(&files, line[1], STDOUT_FILENO);
        const std::string program = BuildFolder() + "/pimlo-server", content = BuildFolder() + "/content", wanted = std::to_string(port);
        const char* words[]{program.c_str(), "--port",        wanted.c_str(), "--file", file.c_str(),
                            "--content",     content.c_str(), "--beginner",   "middle", nullptr};
        ASSERT_EQ(posix_spawn(&process, program.c_str(), &files, nullptr, const_cast<char**>(words), environ), 0);
        posix_spawn_file_actions_destroy(&files);
        close(line[1]);
        std::string said;
        for (char c; read(line[0], &c, 1) == 1 && c != '\n';) said += c;  // "listening on 127.0.0.1:4711"
        close(line[0]);
        port = std::atoi(said.c_str() + said.rfind(':') + 1);
        ASSERT_GT(port, 0) << said;
    }
    void Kill() {
        if (!process) return;
        kill(process, SIGKILL);
        waitpid(std::exchange(process, 0), nullptr, 0);
    }
    std::string Address() const { return "http://127.0.0.1:" + std::to_string(port); }
    /// Makes the next command fail in a certain way.
    void Order(const char* fault) const {
        engine::WebForm order;
        order.Add("fault", fault);
        order.Add("address", "/api/");
        auto request = WebRequest::Post(Address() + "/faults", order);
        WebRequest::PollToEnd();
    }

    const std::string file;

private:
    pid_t process = 0;
    int port = 20000 + getpid() % 10000;  // below the ports that the system assigns, so nobody else gets it while the server is down
};

/// The same player on a server without failures. It gets each command that took effect exactly once, so both must own the same.
class Twin {
public:
    explicit Twin(const std::string& file) : file(file), desk({file, BuildFolder() + "/content", "middle"}) { desk.Open(); }
    void Do(const std::string& key, const std::string& pairs) {
        const std::string client = "@@@@@@@@@@1@guest@" + token + "@1";
        const std::string text = "ccv=1&cui=" + client + "&uid=" + uid + pairs;
        const auto request = server::Request::Read(ConvertUtil::Encode(text), {{"ZRI", std::to_string(++requests)}});
        desk.ahead = std::time(nullptr) - engine::Clock::Utc();  // another test may have set this process's clock
        const JsonValue reply = *JsonValue::Parse(desk.Answer(key, *request).text);
        EXPECT_FALSE(reply.Has("error")) << key << pairs << ": the other server has done it";
        if (key != "INIT") return;
        uid = reply["uid"].Text();
        token = reply["tk"].Text().substr(0, reply["tk"].Text().find('|'));
    }
    const std::string file;

private:
    server::Desk desk;
    std::string uid, token;
    int requests = 0;
};

/// Records the commands that the game sends, and repeats those that succeed at the twin.
struct Ledger : GSApiOvix {
    explicit Ledger(Twin& twin) : twin(twin) {}

    struct Order {
        std::string key, pairs;
    };
    std::map<int, Order> open;            // still without an answer, by number
    std::map<std::string, int> done;      // how many have succeeded, by key
    std::multiset<std::string> sinceTap;  // keys of the commands sent since the last tap

protected:
    void Send(const std::string& key, const DRequestParam* rp, const Success& ok, const Failure& no) override {
        const int number = ++orders;
        open[number] = {key, rp ? rp->Text().substr(DRequestParam().Text().size()) : ""};
        sinceTap.insert(key);
        const auto onReply = [=, this](const JsonValue& reply) {
            twin.Do(key, open[number].pairs);
            open.erase(number);
            done[key]++;
            if (ok) ok(reply);
        };
        const auto onRefused = [=, this](TYPE_ERROR_MSG error) {
            open.erase(number);
            no(error);
        };
        GSApiOvix::Send(key, rp, onReply, no ? Failure(onRefused) : nullptr);
    }

private:
    Twin& twin;
    int orders = 0;
};

/// A player who buys, draws and takes whatever there is, with hasty taps and a bad connection.
struct DealsTest : PlayedGame, testing::WithParamInterface<int> {
    struct QuickFilms : AdServiceImpl {
        bool Available() const override { return true; }
        void WatchAd(OnWatched onComplete) override { onComplete(AdResultType::Success); }
    };
    static constexpr const char* deals[]{"BUY_COIN", "BUY_COIN_AMOUNT", "BUY_GATCHA", "BUY_EVENT",      "SPIN_GET",
                                         "WATCH_AD", "QUEST_GET",       "MAIL_READ",  "COLLECTION_GET", "POT_GET"};

    DealsTest() : PlayedGame("middle") {
        CDSettings::config().disableFlowTutorial = CDSettings::config().disableStageTutorial = true;
        GSApi::impl = std::make_unique<Ledger>(twin);
        BeginGame();
    }
    ~DealsTest() override {
        Leave();
        GSApi::impl = std::make_unique<GSApiOvix>();
        AdService::impl = std::make_unique<AdServiceImpl>();
        for (const char* end : {"", "-wal", "-shm"})
            for (const std::string& file : {mortal.file, twin.file}) std::filesystem::remove(file + end);
    }
    static Ledger& Book() { return static_cast<Ledger&>(*GSApi::impl); }
    int Chance(int below) { return int(chance() % unsigned(below)); }
    int Deals() const {
        int all = 0;
        for (const char* deal : deals) all += Book().done[deal];
        return all;
    }

    void BeginGame() {
        mortal.Start();
        setenv("PIMLO_SERVER", mortal.Address().c_str(), 1);
        Upstairs::impl->ResetServiceStatus();
        G::API_HOST.clear();
        ShortRoad::isSignedIn = false;
        engine::world.LoadScene("ShortRoad");
        for (int frame = 0; frame < 600 && !ShortRoad::isSignedIn; ++frame) visitor.Step();
        AdService::impl = std::make_unique<QuickFilms>();
        SceneChanger::ChangeIntoLobby(LobbySceneType::Home);
        visitor.Step(2);
        visitor.ReadNews();
    }
    static void Leave() {
        PopupControl::Clear();
        engine::world.Clear();
    }
    /// As when the phone runs out of power.
    void KillGame() {
        Leave();
        BeginGame();
    }

    // ---- what is owned, in the servers' files

    static JsonValue Player(const std::string& file) {
        engine::Database database;
        EXPECT_TRUE(database.Open(file));
        const auto rows = database.Query("SELECT data FROM players");
        EXPECT_TRUE(rows && rows->Read());
        return JsonValue::Parse(rows->GetString(0)).value_or(JsonValue());
    }
    static std::string Belongings(const JsonValue& player) {
        std::string all;
        for (const char* what : {"coin", "cube", "bube", "items", "cars", "pets", "pot", "quests", "boxes", "bought", "luck", "deeds"})
            all += what + (": " + player[what].Write()) + "\n";
        for (const auto& [type, refill] : player["refills"].Members()) all += "refill " + type + ": " + refill["count"].Text() + "\n";
        return all + "mails: " + std::to_string(player["mails"].Size());
    }
    /// Gives both players new money and makes everything available again.
    void Enrich() {
        const std::string coins = Chance(2) ? "60000" : "2000";  // sometimes too few for what the player wants
        for (const std::string& file : {mortal.file, twin.file}) {
            engine::Database database;
            ASSERT_TRUE(database.Open(file));
            ASSERT_TRUE(
                database.Execute("UPDATE players SET data = json_set(data, '$.coin', " + coins +
                                 ", '$.cube', 400, '$.bube', 90,"
                                 " '$.refills', json('{}'), '$.bought', json('{}'), '$.quests', json('{}'), '$.items', json('{\"63\":1}'),"
                                 " '$.cars', json('[1,2,3,5,6,9,16,17]'), '$.pets', json('[1,2,4,7]'), '$.car', 16, '$.pet', 2,"
                                 " '$.pot', json('{\"1\":240,\"2\":1}'), '$.finds', 2)"))
                << database.Error();
        }
        GSApi::impl->GetKeyStatus([](const JsonValue&) {}, [](TYPE_ERROR_MSG) {});  // makes the game read the new values
        Calm();
    }

    // ---- taps and failures

    /// Runs frames without waiting for answers.
    static void Frames(int count) {
        for (int i = 0; i < count; i++) {
            engine::world.Frame(1 / 60.f);
            WebRequest::Poll();
        }
    }
    void Touch(engine::Vec2 pixel) {
        using Phase = engine::Touch::Phase;
        for (const Phase phase : {Phase::Pressed, Phase::Released}) {
            engine::Input::Add({0, phase, pixel.x, pixel.y});
            Frames(1);
        }
    }
    void Tap(const Visitor::Place& place) {
        static constexpr const char* faults[]{"unheard", "dropped", "cut", "empty", "failing", "twice"};
        Book().sinceTap.clear();
        const int trouble = Chance(60);
        if (trouble > 45) mortal.Order(faults[Chance(int(std::size(faults)))]);
        for (int taps = 1 + Chance(3); taps > 0; taps--) Touch(place.pixel);
        Frames(Chance(6));
        if (trouble < 2) std::this_thread::sleep_for(std::chrono::microseconds(Chance(2000)));  // to hit the server at any moment
        if (trouble == 0) mortal.Kill();
        if (trouble == 1) KillGame();
        Calm();
        for (const char* deal : deals) ASSERT_LE(Book().sinceTap.count(deal), 1u) << deal << " by " << place.name;
    }
    /// Tries again whatever has failed, until the game accepts input.
    void Calm() {
        for (int attempt = 0; attempt < 20; attempt++) {
            const bool isFree = visitor.WaitUntilFree(5) && !PopupControl::GetTopErrorPopup();
            if (isFree && engine::world.FindComponent<SceneLobby>()) return;
            mortal.Start();
            isFree ? BeginGame() : PopupControl::PassErrorPopups();  // free, but not in the lobby: a failed retry has led to the title
        }
        FAIL() << "no way on from " << Visitor::Screen();
    }
    /// Expects that both players own the same. Commands without an answer have taken effect either once or not at all.
    void Compare() {
        const JsonValue player = Player(mortal.file);
        const std::string real = Belongings(player);
        if (real != Belongings(Player(twin.file))) {
            for (const auto& [number, order] : std::exchange(Book().open, {})) twin.Do(order.key, order.pairs);
        }
        Book().open.clear();
        ASSERT_EQ(real, Belongings(Player(twin.file)));
        ASSERT_EQ(G::MONEY->coin, player["coin"].Int());
        ASSERT_EQ(G::MONEY->cube, player["cube"].Int());
        ASSERT_EQ(G::MONEY->bube, player["bube"].Int());
    }
    /// What to press: in the lobby whatever leads to something to win, elsewhere mostly the buttons that buy or take.
    std::vector<Visitor::Place> Ways() {
        static constexpr const char* doors[]{"Coins/Touch",    "Cubes/Touch",  "Center/BtnShop", "BtnGacha", "BtnAchievement",
                                             "BtnDailyReward", "BtnCharacter", "BtnPet",         "BtnMail",  "Finds"};
        static constexpr const char* bargains[]{"/Buy", "/Ad", "/Draw", "/Spin", "/SpinAd", "/Take", "/Can", "/Yes", "/Skip", "/All"};
        std::vector<Visitor::Place> ways = Visitor::Places();
        if (PopupControl::Empty()) {
            const engine::SceneObject* finds = engine::world.Find("RewardItemPlace");
            ways.push_back({"Finds", engine::Vec2(engine::Camera::Main()->WorldToScreen(finds->Position() + engine::Vec3(0, 0.3f, 0)))});
        }
        const auto keep = [&](const auto& wanted) {
            std::erase_if(ways, [&](const Visitor::Place& place) {
                return std::ranges::none_of(wanted, [&](const char* end) { return place.name.ends_with(end); });
            });
        };
        if (Visitor::Screen() == "Lobby_Home") return keep(doors), ways;
        std::erase_if(ways, [](const Visitor::Place& place) { return place.name.ends_with("Photo") || place.name.ends_with("Close"); });
        const auto all = ways;
        if (Chance(8)) keep(bargains);
        return ways.empty() ? all : ways;
    }

    MortalServer mortal{folder + "-mortal"};
    Twin twin{folder + "-twin"};
    std::mt19937 chance{unsigned(GetParam())};
};

/// A thousand deals over all parameters, with some of each kind.
TEST_P(DealsTest, GiveWhatWasPaidForOnceWhateverHappens) {
#ifdef __SANITIZE_ADDRESS__
    constexpr int wanted = 40;  // the sanitizers slow everything down
#else
    constexpr int wanted = 250;
#endif
    for (int taps = 0; Deals() < wanted && taps < 20 * wanted; taps++) {
        if (taps % 100 == 0) Enrich();
        const auto ways = Ways();
        SCOPED_TRACE(Visitor::Screen() + ", tap " + std::to_string(taps));
        const bool leaves = !PopupControl::Empty() && (ways.empty() || Chance(5) == 0);
        leaves ? visitor.Back() : Tap(ways.at(std::size_t(Chance(int(ways.size())))));
        if (leaves) Calm();
        if (!Book().sinceTap.empty()) Compare();
        if (HasFatalFailure()) return;
    }
    EXPECT_GE(Deals(), wanted);
    if (wanted < 100) return;  // too few to include every kind
    for (const char* deal : {"BUY_COIN", "BUY_EVENT", "BUY_GATCHA", "QUEST_GET", "WATCH_AD"}) EXPECT_GT(Book().done[deal], 0) << deal;
}
INSTANTIATE_TEST_SUITE_P(Table, DealsTest, testing::Range(1, 5));

}  // namespace pimlo
