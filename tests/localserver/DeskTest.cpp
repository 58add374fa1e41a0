/*
 * Asks the local server all kinds of commands and reads the replies with the client's own records,
 * so that both sides are held to the same format. The Read functions parse one kind of reply each,
 * and the table of a typical visit pairs them with commands; one test walks through that table in
 * order, another picks from it at random and spoils the parameters. The remaining tests pin down
 * single rules about money, mails, races and events. Hours and weeks pass by raising the desk's
 * "ahead", so nothing has to wait for real time.
 */
#include <gmock/gmock.h>
#include <algorithm>
#include <functional>
#include <map>
#include <random>
#include <set>
#include "../data/GameFiles.h"
#include "../net/DeskServer.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "data/tables/SQLiteManager.h"
#include "engine/platform/Clock.h"
#include "engine/text/Split.h"
#include "engine/ui/TextTable.h"
#include "localserver/Commands.h"
#include "localserver/rules/News.h"
#include "net/records/DServerTime.h"
#include "net/records/ReplyReader.h"
#include "net/records/goods/DBattery.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/DProd.h"
#include "net/records/goods/DSpin.h"
#include "net/records/news/DBadge.h"
#include "net/records/news/DEventList.h"
#include "net/records/news/DMail.h"
#include "net/records/people/DAccount.h"
#include "net/records/people/DFriend.h"
#include "net/records/people/DUserMe.h"
#include "net/records/people/DVisit.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DCrazyLobby.h"
#include "net/records/runs/DGameResult.h"
#include "net/records/runs/DQuest.h"
#include "net/records/runs/DRaceLobby.h"

namespace pimlo {

using engine::JsonValue;
using server::hour, server::day, server::week;

/// Tests the local server's rules, with the game's real tables and texts on the client's side.
struct DeskTest : testing::Test {
    // The content has to be in place before the texts and tables are opened. Time, player and live
    // records are globals that replies write to, so each test starts with new ones.
    DeskTest() {
        files.ShipContent();
        engine::TextTable::SetLanguage("en");
        SQLiteManager::instance().Connect("kiva7");
        G::SERVER_TIME = std::make_shared<DServerTime>();
        G::ME = std::make_shared<DUserMe>("");
        MakeLiveRecords();
    }
    ~DeskTest() override {
        SQLiteManager::instance().Dispose();
        G::ME.reset();
    }
    GameFiles files;
};

// ---- how the client reads each reply

template <class Record>
void ReadAll(const JsonValue& list) {
    // An empty list would let the loop pass without reading anything, so it counts as a failure.
    // The assertion leaves only this function; the test that called it goes on.
    ASSERT_GT(list.Size(), 0u);
    for (const JsonValue& one : list.Items()) {
        Record record;
        // Some records are filled by Init and the others by UpdateByJson. The choice is made at
        // compile time, so a new record type needs one of the two to be usable here.
        if constexpr (requires { record.Init(one); })
            record.Init(one);
        else
            record.UpdateByJson(one);
        // Only records that have a name are checked. A name that still begins with "@" is a key
        // for which no text was found.
        if constexpr (requires { record.name; }) { EXPECT_FALSE(record.name.starts_with("@")) << "without a text: " << one.Write(); }
    }
}

// Makes a reader for the visit table from a record type and the field that holds the list. The key
// is kept as a bare pointer, so it has to outlive the reader, as a string literal does.
template <class Record>
auto Items(const char* key) {
    return [key](const JsonValue& reply) { ReadAll<Record>(reply[key]); };
}
void ReadMails(const JsonValue& reply) {
    ASSERT_GT(reply["items"].Size(), 4u);
    for (const JsonValue& one : reply["items"].Items()) {
        const DMail mail(one);
        EXPECT_EQ(mail.title.find_first_of("{@"), std::string::npos) << mail.title;
        // Works in both directions: a request for a key must carry no reward, and a mail of
        // another type must have one.
        EXPECT_EQ(mail.reward == nullptr, mail.type == MsgType::KeyRequest);
    }
}
void ReadNothing(const JsonValue&) {}
void ReadAccount(const JsonValue& reply) { EXPECT_TRUE(reply.Has("account")); }

void ReadStage(const JsonValue& reply) {
    DAdventureStage stage;
    stage.UpdateByJson(reply["stage"]);
    EXPECT_EQ(stage.starMission.size(), 3u);
    EXPECT_FALSE(stage.map->hash.empty());
}
void ReadStageBefore(const JsonValue& reply) {
    ReadStage(reply);
    DAdventureStage stage;
    stage.UpdateByJson(reply["stage"]);
    // The stars must be the number of marks that the score reaches: with marks at 100, 200 and
    // 300, a score of 250 means two stars. Replies after a run go through ReadStage alone and are
    // not held to this.
    EXPECT_EQ(stage.star, std::ranges::count_if(stage.starMission, [&](int mark) { return stage.score >= mark; }));
}
void ReadCrazy(const JsonValue& lobby) {
    DCrazyLobby crazy;
    crazy.UpdateByJson(lobby);
    EXPECT_EQ(crazy.stageLimit, 4);
    EXPECT_LT(crazy.stageToClear, 4);
    // The last digit of the id tells the place among the four stages. With stageToClear at 2, the
    // current stage's id has to end in 3.
    EXPECT_EQ(crazy.stage->id % 10, crazy.stageToClear + 1);
    EXPECT_EQ(crazy.crazyList.size(), 5u);
}
void ReadRace(const JsonValue& lobby, bool hasStage = true) {
    DRaceLobby race;
    race.UpdateByJson(lobby);
    EXPECT_GT(race.remainTime(), 0);
    EXPECT_EQ(race.ranks.size(), 3u);
    ASSERT_EQ(race.stage != nullptr, hasStage);
    // The assertion above returns on a mismatch, so hasStage tells reliably whether race.stage may
    // be followed. Without a stage both sides are 0.
    EXPECT_EQ(hasStage ? int(race.stage->ghostUsers.size()) : 0, hasStage ? race.stage->ghostMax : 0);
}
void ReadGame(const JsonValue& reply) {
    // InitData fills static members, so the checks below look at Game itself and not at a record
    // of their own.
    Game::InitData(nullptr, 6, reply);
    EXPECT_EQ(Game::scores.size(), 13u);
    EXPECT_GT(Game::fieldItemRatioMax, 0);
    EXPECT_FALSE(Game::txData.empty());
}
void ReadLobby(const JsonValue& reply) {
    DAdventureLobby adventure;
    adventure.UpdateByJson(reply["adv"]);
    EXPECT_EQ(adventure.openedChapterId, 3);
    EXPECT_EQ(adventure.stageLimit, 30);
    // Chapter 3 is the last open one, so these three sums have to make up the whole total. The
    // player's total is current, because HandleReply takes over the account before it calls a
    // reader.
    EXPECT_EQ(adventure.GetChapterStar(1) + adventure.GetChapterStar(2) + adventure.GetChapterStar(3), G::ME->totalStar);
    ReadCrazy(reply["cra"]);
    // The lobby describes the league without a race to drive, so here a stage would be wrong.
    ReadRace(reply["rac"], false);
    DVisit visit;
    visit.UpdateByJson(reply["visit"]);
    EXPECT_TRUE(visit.isFirstAccessDaily);
    // The single reward is wrapped in a list so that ReadAll can take it.
    ReadAll<DReward>(JsonValue::List{reply["aumr"]});
    G::FRIENDS->AddByServer(reply["friends"].Items());
    EXPECT_EQ(G::FRIENDS->GetGameUsers().size(), reply["friends"].Size());
    EXPECT_EQ(ReplyReader::Numbers(reply["rewardLeague"]["reward"], 3, "|").size(), 3u);
}
void ReadDuels(const JsonValue& reply) {
    ReadAll<DUserPvp>(reply["messages"]);
    EXPECT_GT(reply["wait"].Size(), 0u);
    ReadAll<DReward>(reply["lucky"]);
}
void ReadEvent(const JsonValue& reply) {
    DEventList event;
    event.UpdateByJson(reply["events"][0]);
    EXPECT_EQ(event.infos.size(), 7u);
    EXPECT_GT(event.remainTime(), 0);
}
void ReadEventShop(const JsonValue& reply) {
    EXPECT_GT(reply["remain"].Int(), 0);
    for (const JsonValue& item : reply["items"].Items()) {
        ReadAll<DReward>(item["packages"]);
        // The field "remain" and slot 1 belong together: an item in that slot must have it, and an
        // item in another slot must not.
        EXPECT_EQ(item["slot"].Int() == 1, item.Has("remain"));
        if (!item.Has("remain")) continue;
        // When an ad fails, the client waits until the offer is free again, and then asks anew.
        const std::vector<int> waits = ReplyReader::Numbers(item["remain"], 2, "|");
        // With a wait of 0 for an offer that isn't free, the client would ask again at once, over
        // and over. So the first number may be 0 only while the offer is free.
        EXPECT_TRUE(waits.size() == 2 && (item["mt"].Int() == int(TYPE_MONEY::free) || waits[0] > 0)) << item.Write();
    }
}
void ReadResult(const JsonValue& reply) {
    int coin = 0, rankO = 0, rankN = 0;
    // Need notes a missing field instead of stopping, and the test that called this reader asks
    // HasFailed afterwards.
    ReplyReader in(reply);
    in.Need("coin", coin);
    in.Need("resetPeriod");
    in.Need("rankO", rankO);
    in.Need("rankN", rankN);
    EXPECT_GT(rankN, 0);
    // A smaller number is a better rank. Who was ninth may stay ninth or become seventh by the
    // result, but not tenth.
    EXPECT_LE(rankN, rankO);
}

// A run as the client sends it in the "ghost" field. ARecordedRunIsRacedAgainstAndReplayed expects
// exactly two entries to be read from it, so a change here has to keep that count or adapt that
// test.
constexpr const char* recordedRun = "0|16|2|hash|0@1|9.8|1@e|AAAAA|31.5@";

/// Every command, in the order of a typical visit. "{tx}" is the id of the last run that was started, "{time}" that of the last recorded
/// race.
const struct {
    // The pairs begin with "&" unless they are empty. OddParametersHarmNobody splits them there
    // and keeps only the names.
    const char *key, *pairs;
    // A command without a reader still goes through HandleReply, so its reply must be readable
    // too; it just gets no checks of its own.
    std::function<void(const JsonValue&)> read = ReadNothing;
} visit[]{
    {"BUNDLE", "&build=1"},
    {"CHECK", "&ps=5|guest-1", [](const JsonValue& reply) { EXPECT_EQ(DAccount::Parse(reply["accounts"]).at(0).status, "N"); }},
    {"PING", ""},
    {"LOBBY_CHAPTER", "&chapter=3&crazy=0&fall=1", ReadLobby},
    {"LOBBY_CRAZY", "&crazy=1", [](const JsonValue& reply) { ReadCrazy(reply["cra"]); }},
    {"BATTREY_CHECK", "", ReadAccount},
    {"EVENT", "", ReadEvent},
    {"POT_GET", "", [](const JsonValue&) { EXPECT_TRUE(G::ME->pots.empty()); }},
    {"SPIN_GET", "",
     [](const JsonValue& reply) { EXPECT_EQ(G::SPIN->items.at(std::size_t(reply["rid"].Int())).type, DReward(reply["reward"][0]).type); }},
    {"QUEST", "&cq=1", Items<DQuest>("items")},
    {"QUEST_GET", "&quest=102", ReadAccount},
    {"COLLECTION_GET", "&cpe=1&gid=1", [](const JsonValue&) { EXPECT_EQ(G::ME->GetPimloCollectionLevel(1), 4); }},
    {"MAIL", "", ReadMails},
    {"MAIL_READ", "&mail=4", ReadAccount},
    {"FRIEND", "&friend=", Items<DUserFriend>("friends")},
    {"FRIEND_INVITE", "&friend=F-540,F-541,F-9", Items<DUserFriend>("result")},
    {"FRIEND_SEND_BATTERY", "&friend=501,502", Items<DUserFriend>("result")},
    {"FRIEND_REQUEST_BATTERY", "&friend=501", Items<DUserFriend>("result")},
    {"SHOP_COIN", "", Items<DProdCoin>("items")},
    {"SHOP_CUBE", "", Items<DProdCube>("items")},
    {"SHOP_GATCHA", "", Items<DProdGatcha>("items")},
    {"SHOP_EVENT", "", ReadEventShop},
    {"BUY_COIN", "&pcode=coin1", ReadAccount},
    {"BUY_COIN_AMOUNT", "&amount=61", ReadAccount},
    {"BUY_EVENT", "&pcode=box1", ReadAccount},
    {"BUY_GATCHA", "&gt=1", Items<DReward>("result")},
    {"GAME_TUTORIAL_INIT", "&car=0", ReadGame},
    {"GAME_STAGE_READY", "&stage=28", ReadStageBefore},
    {"GAME_STAGE_INIT", "&stage=28&boost=110", ReadGame},
    {"ITEM_BUY_RETRY_REVIVE", "&stage=28", ReadAccount},
    {"GAME_STAGE_CLEAR", "&tx={tx}&stage=28&score=1700&time=40.5&coin=63&star=2&mission=1", ReadStage},
    {"WATCH_AD", "&scene=10", ReadAccount},
    {"GAME_STAGE_INIT", "&stage=28&retry=1", ReadGame},
    {"GAME_STAGE_FAIL", "&tx={tx}&stage=28&coin=12", ReadStage},
    {"GAME_CRAZY_READY", "&crazy=2", [](const JsonValue& reply) { ReadCrazy(reply["stage"]); }},
    {"GAME_CRAZY_INIT", "&crazy=2&boost=000", ReadGame},
    {"GAME_CRAZY_CLEAR", "&tx={tx}&crazy=2&coin=10", [](const JsonValue& reply) { ReadCrazy(reply["stage"]); }},
    {"GAME_CRAZY_INIT", "&crazy=2&boost=000", ReadGame},
    {"GAME_CRAZY_FAIL", "&tx={tx}&crazy=2&coin=10", [](const JsonValue& reply) { ReadCrazy(reply["stage"]); }},
    {"ITEM_BUY_RETRY_CRAZY", "&crazy=2", ReadAccount},
    {"BUY_BATTERY", "&bt=2", [](const JsonValue&) { EXPECT_EQ(G::BATTERY->GetCount(TYPE_BATTERY::crazy), 5); }},
    // Locked in the lobby, but playable on a server that was started with a prepared player.
    {"GAME_CRAZY_INIT", "&crazy=5&boost=000", [](const JsonValue& reply) { EXPECT_EQ(reply["stage"]["curr"]["id"].Int(), 5); }},
    {"GAME_RACE5_READY", "", Items<DReward>("lucky")},
    {"GAME_RACE5_INIT", "&league=2&boost=000", [](const JsonValue& reply) { ReadGame(reply), ReadRace(reply["rac"]); }},
    {"GAME_RACE5_RESULT", "&tx={tx}&league=2&rank=2&time=55.250&coin=20", ReadResult},
    {"GAME_RACE2_READY", "", ReadDuels},
    {"GAME_RACE2_INIT", "&raceType=2&rtid=503&boost=000", [](const JsonValue& reply) { ReadGame(reply), ReadRace(reply["rac"]); }},
    {"GAME_RACE2_RESULT", "&tx={tx}&raceType=2&rtid=503&rank=1&time=54.5&coin=20", ReadResult},
    {"GAME_RACE_RANK", "", Items<DUser>("ranks")},
    {"GAME_RACE_RECORD", "", [](const JsonValue& reply) { EXPECT_EQ(DRaceRecord(reply["records"][0]).rank, 1); }},
    {"GAME_RACE_REPLAY", "&replayType=1&rtid={time}", [](const JsonValue& reply) { ReadRace(reply["rac"]); }},
    {"USER_CPE", "&nc=3", [](const JsonValue&) { EXPECT_EQ(G::ME->car->pid, 3); }},
    {"USER_ALARM", "&push=1", [](const JsonValue&) { EXPECT_EQ(G::ME->pushStatus, 1); }},
    {"USER_NICK", "&nick=Zig", [](const JsonValue& reply) { EXPECT_EQ(reply["nc"].Text() + G::ME->name, "1Zig"); }},
    {"COUPON", "&coupon=welcometothesky1", [](const JsonValue& reply) { EXPECT_EQ(reply["result"].Text(), "0"); }},
    {"X_PROMOTION", "&appid=1"},
    {"DEBUG_STAGE_OPEN", "", [](const JsonValue&) { EXPECT_EQ(G::ME->finalClearedStageId, 30); }},
    {"DEBUG_LOG", ""},
    {"REDIS_LOG", ""},
    {"EXIT", ""},
    {"USER_UNREG", ""},
    {"USER_UNREG_CANCEL", "&aid=1001"},
    {"INIT", "&ps=5|guest-1&aid=1001", ReadAccount},
};

// Replaces the first occurrence only, and returns the text unchanged if there is none, so calls
// can be chained for placeholders that a command may not have. With "{tx}" and "17",
// "&tx={tx}&crazy=2" becomes "&tx=17&crazy=2".
std::string Replaced(std::string text, std::string_view what, const std::string& by) {
    if (const std::size_t at = text.find(what); at != std::string::npos) text.replace(at, what.size(), by);
    return text;
}

TEST_F(DeskTest, TheClientReadsWhatEveryCommandAnswers) {
    DeskServer server("middle");
    // Starts with every command in the client's table, and each one visited is struck off. A
    // command that is added there without a line in the visit is therefore reported at the end.
    std::set<std::string_view> left;
    for (const auto& [key, file] : Constants::API) left.insert(key);
    left.erase("USER_SLEEP_CANCEL");  // tested below, with a sleeping account

    // Both are carried from reply to reply: GAME_STAGE_INIT brings a tx, and the GAME_STAGE_CLEAR
    // or GAME_STAGE_FAIL after it sends the same one back. This is why the order of the table
    // matters.
    std::string tx, time;
    for (const auto& [key, pairs, read] : visit) {
        SCOPED_TRACE(std::string(key) + pairs);
        left.erase(key);
        const JsonValue reply = server.Ask(key, Replaced(Replaced(pairs, "{tx}", tx), "{time}", time), {{"ghost", recordedRun}});
        // Later commands build on what earlier ones did, so the first refusal ends the test
        // instead of causing a row of further failures.
        ASSERT_FALSE(reply.Has("error")) << reply.Write();
        if (reply.Has("tx")) tx = reply["tx"].Text();
        if (reply.Has("records")) time = reply["records"][0]["recorded"].Text();
        ReplyReader all(reply);  // notes the fields that can't be read
        // Without this flag, a reply that HandleReply turned down would go unnoticed, since none
        // of the reader's checks would have run.
        bool isRead = false;
        RequestUtil::HandleReply(
            key, reply, [&](const JsonValue& news) { read(news), isRead = true; }, nullptr);
        EXPECT_TRUE(isRead && !ReplyReader::HasFailed());
    }
    // The name is read only when the check fails, and then the set has a first element.
    EXPECT_TRUE(left.empty()) << *left.begin();
}

TEST_F(DeskTest, WhoIsShutOutHearsWhyAndMayComeBack) {
    const struct {
        const char *beginner, *status, *wake;  // the command that unlocks the account
    } cases[]{{"leaving", "U", "USER_UNREG_CANCEL"}, {"sleeping", "S", "USER_SLEEP_CANCEL"}, {"banned", "B", ""}, {"barred", "E", ""}};
    for (const auto& item : cases) {
        SCOPED_TRACE(item.beginner);
        DeskServer server(item.beginner);
        // Asks the server on each call, because the status is compared before and after the
        // account is woken.
        auto account = [&] { return DAccount(server.Ask("CHECK", "&ps=5|guest-1")["accounts"][0]); };
        const DAccount before = account();
        EXPECT_EQ(before.status, item.status);
        // All four kinds of locked account are refused with the same error; only CHECK tells them
        // apart by their status.
        EXPECT_EQ(server.Ask("INIT", "&ps=5|guest-1&aid=-1")["error"].Text(), "1");
        // An empty command marks an account that the player can't unlock, so there is nothing more
        // to try.
        if (!*item.wake) continue;
        server.Ask(item.wake, "&aid=" + std::to_string(before.uid));
        EXPECT_EQ(account().status, "N");
    }
}

// ---- money and goods

/// Amounts of everything that a player can own or spend, without zeros.
std::map<std::string, int> Goods(const JsonValue& account) {
    // One flat map holds everything, so two states of a player can be compared as a whole with a
    // single ==.
    std::map<std::string, int> goods;
    for (const char* purse : {"coin", "cube", "bube"}) goods[purse] = account[purse].Int();
    for (const char* keys : {"key1", "key2", "key3"}) goods[keys] = account[keys]["cnt"].Int();
    for (const auto& [type, count] : account["item"].Members()) goods[type] = count.Int();
    // The "r" keeps tickets that grow back apart from items with the same type: type 2 is stored
    // as "r2" here, but as "2" in the line above.
    for (const auto& [type, ticket] : account["regen"].Members()) goods["r" + type] = ticket["cnt"].Int();
    for (const char* owned : {"cars", "pets"}) goods[owned] = int(account[owned].Size());
    // Without zeros, an amount that is missing and one that is 0 compare as equal. What stays is
    // above or below zero, so the callers' check for more than 0 fails just for negative amounts.
    std::erase_if(goods, [](const auto& entry) { return entry.second == 0; });
    return goods;
}

/// Code of the package with this week's pet.
static std::string GuestOfTheWeek(DeskServer& server) { return server.Ask("SHOP_EVENT")["items"].Items().back()["id"].Text(); }

TEST_F(DeskTest, WhoStillSeesLastWeeksPetDoesNotPayForThisWeeks) {
    DeskServer server("middle");
    const std::string seen = GuestOfTheWeek(server);
    // From here on the remembered code belongs to last week's pet. It must be refused, while the
    // code that is asked for afterwards must still be accepted.
    server.desk.ahead += week;
    EXPECT_TRUE(server.Ask("BUY_EVENT", "&pcode=" + seen).Has("error"));
    EXPECT_FALSE(server.Ask("BUY_EVENT", "&pcode=" + GuestOfTheWeek(server)).Has("error"));
}

/// Who had drawn the prize of a team would get nothing for completing that team.
TEST_F(DeskTest, TheCardMachineHoldsNoPrizesOfTeams) {
    // The list of what can be drawn is examined directly, since even a great many draws could miss
    // a prize by chance.
    const server::Tables tables(BuildFolder() + "/content");
    for (const server::Tables::Units& units : {tables.cars, tables.pets})
        for (const auto& [id, team] : units.collections) EXPECT_THAT(units.drawn, testing::Not(testing::Contains(team.prize)));
}

/// Sends random commands in random order. Refused and repeated ones must change nothing, and no amount may become negative.
TEST_F(DeskTest, NothingIsPaidOrGivenTwice) {
    // Each order is a command with its parameters. Among them are a negative amount, the largest
    // int and a friend who is named twice; "{tx}" and "{guest}" are filled in just before sending.
    const std::vector<const char*> orders{
        "BUY_COIN&pcode=coin3",
        "BUY_COIN&pcode=cube3",
        "BUY_COIN&pcode=cube0",
        "BUY_COIN&pcode=pack1",
        "BUY_COIN_AMOUNT&amount=1",
        "BUY_COIN_AMOUNT&amount=-60",
        "BUY_COIN_AMOUNT&amount=2147483647",
        "BUY_BATTERY&bt=1",
        "BUY_BATTERY&bt=4",
        "BUY_GATCHA&gt=1",
        "BUY_GATCHA&gt=2",
        "BUY_EVENT&pcode=pack4",
        "BUY_EVENT&pcode={guest}",
        "BUY_EVENT&pcode=box1",
        "BUY_EVENT&pcode=coin1",
        "SPIN_GET",
        "POT_GET",
        "QUEST_GET&quest=102",
        "COLLECTION_GET&cpe=1&gid=1",
        "MAIL_READ&mail=4",
        "COUPON&coupon=WELCOMETOTHESKY1",
        "WATCH_AD&scene=5",
        "WATCH_AD&scene=7&pcode=cube0",
        "WATCH_AD&scene=4&pcode=box2",
        "WATCH_AD&scene=8",
        "WATCH_AD&scene=99",
        "GAME_STAGE_INIT&stage=5&boost=111",
        "GAME_STAGE_CLEAR&tx={tx}&coin=80&star=3&mission=1",
        "GAME_STAGE_FAIL&tx={tx}&coin=99999999",
        "GAME_CRAZY_INIT&crazy=1&boost=100",
        "GAME_CRAZY_CLEAR&tx={tx}&coin=9",
        "GAME_CRAZY_FAIL&tx={tx}&coin=9",
        "ITEM_BUY_RETRY_CRAZY&crazy=1",
        "ITEM_BUY_RETRY_REVIVE&stage=5",
        "GAME_RACE5_INIT&league=1&boost=000",
        "GAME_RACE5_RESULT&tx={tx}&rank=1&time=50",
        "FRIEND_SEND_BATTERY&friend=501,501,502",
        "LOBBY_CHAPTER&chapter=1",
    };
    DeskServer server("middle");
    // The fixed seed gives the same sequence in each run of the test, so a failure can be
    // repeated.
    std::mt19937 chance(7);
    std::string tx;
    // Each order gets the next number, beginning with 101, and its repetition is sent with the
    // same one. This is what marks it as a repetition and not as a second purchase.
    int number = 100, taken = 0;
    auto goods = [&] { return Goods(server.Ask("BATTREY_CHECK")["account"]); };
    for (int i = 0; i < 1500; i++) {
        // About one order in twenty comes after a jump of less than a day, so that limits bound to
        // time are crossed at odd moments.
        if (chance() % 20 == 0) server.desk.ahead += chance() % day;
        // For an order without "&", such as SPIN_GET, find returns npos: the key is then the whole
        // order, and the parameters are empty.
        const std::string order = orders[chance() % orders.size()], key = order.substr(0, order.find('&'));
        const std::string pairs = Replaced(Replaced(order.substr(key.size()), "{tx}", tx), "{guest}", GuestOfTheWeek(server));
        SCOPED_TRACE(order);
        const auto before = goods();
        const JsonValue reply = server.Ask(key, pairs, {}, ++number);
        const auto after = goods();
        if (reply.Has("error")) {
            // All goods are compared, so a refused order may not keep even a part of its price.
            ASSERT_EQ(after, before);
            continue;
        }
        taken++;
        // The id stays after its run has ended, so later orders also try to end a finished run, or
        // to end a stage as if it were a crazy run.
        if (reply.Has("tx")) tx = reply["tx"].Text();
        for (const auto& [what, count] : after) ASSERT_GT(count, 0) << what;
        // As if the answer had been lost, the client repeats the request, perhaps after another one.
        if (chance() % 2) server.Ask("PING");
        // The repetition must bring the very same reply. The goods are compared as well, because
        // an equal reply alone would not show that nothing was booked again.
        ASSERT_EQ(server.Ask(key, pairs, {}, number), reply);
        ASSERT_EQ(goods(), after);
    }
    // If nearly all orders were refused, the checks above would prove little, so a fair share of
    // the 1500 has to succeed.
    EXPECT_GT(taken, 300);
}

/// Whatever the parameters, the client must be able to read the reply, and no amount may become negative.
TEST_F(DeskTest, OddParametersHarmNobody) {
    // These go beyond what an int or a float can hold, leave the number out, or mix it with
    // separators. The last one is 100,000 digits long.
    const std::string values[]{"",       "0",        "-1",       "2147483647", "99999999999", "1e300", "nan", "|@,",
                               "%00%FF", "501,,501", "[FF0000]", "box1",       "1",           "30",    "111", std::string(100'000, '9')};
    DeskServer server("middle");
    std::mt19937 chance(7);
    for (int i = 0; i < 1000; i++) {
        const auto& [key, pairs, read] = visit[chance() % std::size(visit)];
        if (std::string_view(key) == "INIT") continue;  // would sign in anew
        std::string odd;
        // Keeps the names and draws a new value for each, so "&crazy=2&coin=10" may be sent as
        // "&crazy=-1&coin=nan".
        for (std::string_view pair : engine::Split(pairs, "&")) {
            const std::string_view name = pair.substr(0, pair.find('='));
            // A piece without a name, like the one in front of the leading "&", is dropped.
            if (!name.empty()) odd += "&" + std::string(name) + "=" + values[chance() % std::size(values)];
        }
        // The trace is cut off at 200 characters, since a single value can be far longer.
        SCOPED_TRACE(key + odd.substr(0, 200));
        const JsonValue reply = server.Ask(key, odd, {{"ghost", values[chance() % std::size(values)]}});
        // Refusing odd values is a fine answer. Only a reply that reports success has to be
        // readable and leave sound amounts behind.
        if (reply.Has("error")) continue;
        ReplyReader all(reply);
        RequestUtil::HandleReply(key, reply, ReadNothing, nullptr);
        ASSERT_FALSE(ReplyReader::HasFailed()) << reply.Write();
        for (const auto& [what, count] : Goods(server.Ask("BATTREY_CHECK")["account"])) ASSERT_GT(count, 0) << what;
    }
}

TEST_F(DeskTest, ARetryIsFreeOnceAfterItWasOffered) {
    DeskServer server;
    JsonValue reply = server.Ask("GAME_STAGE_INIT", "&stage=1");
    reply = server.Ask("GAME_STAGE_CLEAR", "&star=1&tx=" + reply["tx"].Text());
    // These are the keys left after each of three starts with retry=1. The second start follows a
    // lost run and is free, so 4 stays 4. The third costs one and leaves 3, because losing the
    // free run does not bring another free one.
    for (const int keys : {4, 4, 3}) {
        reply = server.Ask("GAME_STAGE_INIT", "&stage=2&retry=1");
        EXPECT_EQ(reply["account"]["key1"]["cnt"].Int(), keys);
        reply = server.Ask("GAME_STAGE_FAIL", "&tx=" + reply["tx"].Text());
    }
}

/// Stage 6 has a gem. Who finds it again gets more coins. Who has found it on a lost run can still take it home.
TEST_F(DeskTest, WhatLiesOnATrackIsTakenHomeOnce) {
    DeskServer server("6");
    // Plays one run of stage 6 and returns its gifts as pairs of type and amount. The command in
    // "end" decides whether the run is cleared or lost, and "picked" is put at the end of its play
    // log.
    const auto rewards = [&](const char* end, const std::string& picked) {
        const std::string run = server.Ask("GAME_STAGE_INIT", "&stage=6")["tx"].Text();
        const auto report = [&] { return server.Ask(end, "&tx=" + run, {{"al", "11[+]6[+]1[+]log[+]11|6|1|1|1|1@" + picked}}); };
        const JsonValue reply = report();
        EXPECT_TRUE(report().Has("error")) << "a run ends once";
        std::vector<std::pair<TYPE_REWARD, int>> gifts;
        for (const JsonValue& one : reply["rewardGame"].Items()) gifts.emplace_back(TYPE_REWARD(one["rt"].Int()), one["ra"].Int());
        if (!gifts.empty()) { EXPECT_EQ(reply["lucky"], reply["rewardGame"]) << "a film doubles all that the player sees"; }
        return gifts;
    };
    using enum TYPE_REWARD;
    using testing::Pair;
    // The four runs build on each other, so their order must stay. The lost run gives nothing by
    // itself, but the clear after it brings 30 coins and the gem. When the gem is picked up once
    // more, there are 60 coins instead and no second gem.
    EXPECT_THAT(rewards("GAME_STAGE_CLEAR", "6|1203|40"), testing::ElementsAre(Pair(coin, 30)));
    EXPECT_THAT(rewards("GAME_STAGE_FAIL", "6|2001|1"), testing::IsEmpty());
    EXPECT_THAT(rewards("GAME_STAGE_CLEAR", "6|2001|1"), testing::ElementsAre(Pair(coin, 30), Pair(cube, 1)));
    EXPECT_THAT(rewards("GAME_STAGE_CLEAR", "6|2001|1"), testing::ElementsAre(Pair(coin, 60)));
}

/// The client's request numbers start again after 1000, and some requests never reach the server.
TEST_F(DeskTest, TheSamePurchaseAThousandRequestsLaterIsAnotherOne) {
    DeskServer server("middle");
    const auto cubes = [](const JsonValue& reply) { return reply["account"]["cube"].Int(); };
    const int first = cubes(server.Ask("BUY_COIN", "&pcode=coin1", {}, 5));
    // Fifty other requests lead from number 20 to 1000, so the next purchase with number 5 belongs
    // to a new round and is not a repetition of the first.
    for (int number = 20; number <= 1000; number += 20) server.Ask("COUPON", "&coupon=nothing", {}, number);
    // This purchase has to be carried out and costs 5 cubes. The one below repeats it at once, so
    // the balance must stay at first - 5 and not fall to first - 10.
    EXPECT_EQ(cubes(server.Ask("BUY_COIN", "&pcode=coin1", {}, 5)), first - 5);
    EXPECT_EQ(cubes(server.Ask("BUY_COIN", "&pcode=coin1", {}, 5)), first - 5);
}

/// Neighbours race with runs recorded by the scripted player. The player's own run is stored and can be replayed with theirs.
TEST_F(DeskTest, ARecordedRunIsRacedAgainstAndReplayed) {
    DeskServer server("middle");
    auto read = [](const JsonValue& reply) {
        DRaceLobby race;
        race.UpdateByJson(reply["rac"]);
        return race.stage->ghostUsers;
    };
    auto race = [&](int uid) { return server.Ask("GAME_RACE2_INIT", "&boost=000&raceType=2&rtid=-" + std::to_string(uid)); };
    // A set, so that three entries at the end prove that each of the three rivals has a run of its
    // own.
    std::set<std::string> runs;
    for (int uid = 501; uid <= 503; uid++) {
        const auto rival = read(race(uid)).front();
        EXPECT_GT(rival->ghostData.size(), 10u);
        runs.insert(rival->filename);
    }
    EXPECT_EQ(runs.size(), 3u);
    EXPECT_TRUE(read(race(504)).front()->ghostData.empty()) << "has not driven yet";

    // Only the last of these can be read as a run. The other two still count as races with their
    // time of 31.5, but their ghost has 0 entries instead of 2.
    for (const std::string run : {"no run at all", "", recordedRun}) {
        server.Ask("GAME_RACE2_RESULT", "&rank=1&time=31.5&tx=" + race(501)["tx"].Text(), {{"ghost", run}});
        // Records begin with the newest, so the first one is the race that has just been reported.
        const std::string record = server.Ask("GAME_RACE_RECORD")["records"][0]["recorded"].Text();
        const auto all = read(server.Ask("GAME_RACE_REPLAY", "&replayType=1&rtid=" + record));
        ASSERT_EQ(all.size(), 2u);
        const auto mine = std::ranges::find(all, "1001", [](const auto& one) { return one->uid; });
        EXPECT_EQ((*mine)->ghostData.size(), run == recordedRun ? 2u : 0u);
        EXPECT_EQ((*mine)->time, 31.5f);
    }
    // Hours later the rival has answered the challenge, and that race can be replayed as well.
    server.desk.ahead += 7 * hour;
    const JsonValue message = server.Ask("GAME_RACE2_READY")["messages"][1];
    // Makes sure that this message comes from the challenged rival before its id is used for the
    // replay.
    ASSERT_EQ(message["uid"].Text(), "501");
    EXPECT_EQ(read(server.Ask("GAME_RACE_REPLAY", "&replayType=2&rtid=" + message["id"].Text())).size(), 2u);
}

TEST_F(DeskTest, NoTwoOpponentsAreEquallyFast) {
    DeskServer server("30");
    for (const char* league : {"1", "1", "2", "2", "3"}) {  // one for each of the five keys
        const JsonValue reply = server.Ask("GAME_RACE5_INIT", "&boost=000&league=" + std::string(league));
        // The last character of a ghost's file tells its pace. If two of four opponents had the
        // same one, the set would hold only 3.
        std::set<char> paces;
        for (const JsonValue& ghost : reply["rac"]["stage"]["ghosts"].Items()) paces.insert(ghost["file"].Text().back());
        EXPECT_EQ(paces.size(), 4u) << reply["rac"]["stage"]["gfiles"].Text();
    }
}

/// The list of past races has buttons to watch each one and to race again.
TEST_F(DeskTest, ADuelThatWasGivenUpHasNoTimeAndIsADuelOnceMore) {
    DeskServer server("middle");
    const std::size_t before = server.Ask("GAME_RACE_RECORD")["records"].Size();
    for (const char* rival : {"504", "501"}) {  // 504 has no recorded run yet, 501 has
        const std::string tx = server.Ask("GAME_RACE2_INIT", "&boost=000&raceType=2&rtid=" + std::string(rival))["tx"].Text();
        // The result is sent without a recorded run, as when a duel is given up, so the 6.5
        // seconds must not turn up as a lap time.
        server.Ask("GAME_RACE2_RESULT", "&rank=2&time=6.5&tx=" + tx);
    }
    const JsonValue records = server.Ask("GAME_RACE_RECORD")["records"];
    ASSERT_EQ(records.Size(), before + 1) << "where nobody has driven there is nothing to see";
    EXPECT_EQ(records[0]["laptime"].Int(), 0);
    // With raceType=1 the rtid names a past race, while the duels above name a rival with
    // raceType=2. The rematch must come out as a challenge all the same.
    const std::string again = "&boost=000&raceType=1&rtid=" + records[0]["recorded"].Text();
    EXPECT_EQ(server.Ask("GAME_RACE2_INIT", again)["rac"]["stage"]["type"].Int(), int(TYPE_PVP::challenge));
}

/// The client shows how far the player has climbed if the two ranks differ.
TEST_F(DeskTest, AChallengeToSomebodyWithoutARunChangesNoRank) {
    DeskServer server("20");
    const std::string tx = server.Ask("GAME_RACE2_INIT", "&boost=000&raceType=2&rtid=504")["tx"].Text();
    const JsonValue reply = server.Ask("GAME_RACE2_RESULT", "&rank=1&time=54&tx=" + tx, {{"ghost", recordedRun}});
    // Even a win with a readable run of one's own may not move the player here, since 504 has no
    // run to be beaten.
    EXPECT_EQ(reply["rankN"].Int(), reply["rankO"].Int());
}

/// The league's list shows the player's rank twice: above it and in it.
TEST_F(DeskTest, FriendsWithTheSamePointsShareTheirRank) {
    DeskServer server("middle");
    // A second guest makes two real players. Their uids lie above 1000 and those of the
    // neighbours, such as 501, below, which is how the loop picks them out.
    server.SignIn("guest-2");
    const JsonValue reply = server.Ask("GAME_RACE_RANK");
    std::vector<int> ranks;
    for (const JsonValue& user : reply["ranks"].Items()) {
        if (user["uid"].Int() > 1000) ranks.push_back(user["rac_rank"].Int());
    }
    // The vector holds the rank shown above the list twice: if that is 4, the two guests must both
    // stand at 4.
    EXPECT_EQ(ranks, std::vector(2, reply["rac"]["rank"].Int()));
}

TEST_F(DeskTest, OpponentsHaveTheSameRankBeforeARaceAsInTheList) {
    DeskServer server("middle");
    server.desk.ahead += 2 * day;  // until the others have points as well
    const JsonValue list = server.Ask("GAME_RACE_RANK"), race = server.Ask("GAME_RACE5_INIT", "&league=1&boost=000");
    // An opponent who is missing from the list gets rank 0 from the lookup below, which then
    // differs from any real rank.
    std::map<std::string, int> ranks;
    for (const JsonValue& user : list["ranks"].Items()) ranks[user["uid"].Text()] = user["rac_rank"].Int();
    for (const JsonValue& ghost : race["rac"]["stage"]["ghosts"].Items())
        EXPECT_EQ(ghost["rac_rank"].Int(), ranks[ghost["uid"].Text()]) << ghost["nick"].Text();
}

TEST_F(DeskTest, ARaceOfOldHasTheSameTimeAndPlaceInItsReplay) {
    DeskServer server("middle");
    const JsonValue list = server.Ask("GAME_RACE_RECORD");
    // With no records the loop would check nothing, and the test would pass for the wrong reason.
    ASSERT_FALSE(list["records"].Items().empty());
    for (const JsonValue& one : list["records"].Items()) {
        const DRaceRecord record(one);
        DRaceLobby race;
        race.UpdateByJson(server.Ask("GAME_RACE_REPLAY", "&replayType=1&rtid=" + one["recorded"].Text())["rac"]);
        const auto& all = race.stage->ghostUsers;
        const auto mine = std::ranges::find(all, "1001", [](const auto& racer) { return racer->uid; });
        EXPECT_EQ((*mine)->time, record.laptime);
        // The rank is one more than the number of faster racers: who came third must have two of
        // them in the replay. Equal times do not count as faster.
        EXPECT_EQ(std::ranges::count_if(all, [&](const auto& racer) { return racer->time < record.laptime; }), record.rank - 1);
    }
}

/// The client shows the first three of a race, and the winner of a duel, with a gift each. Others are offered an ad or a lucky draw.
TEST_F(DeskTest, EveryPlaceOfARaceHasItsGifts) {
    DeskServer server("middle");
    // Drives one race from start to result and returns the last reply. League and duel need
    // different parameters at the start, so the caller passes them.
    auto race = [&](const std::string& mode, const std::string& start, int rank) {
        const std::string tx = server.Ask("GAME_" + mode + "_INIT", start + "&boost=000")["tx"].Text();
        return server.Ask("GAME_" + mode + "_RESULT", "&time=60&tx=" + tx + "&rank=" + std::to_string(rank));
    };
    for (int rank = 1; rank <= 5; rank++) {
        const JsonValue reply = race("RACE5", "&league=1", rank);
        // Exactly one of the two lists is filled for each place: a single gift for the first
        // three, or two lucky entries for the fourth and fifth.
        EXPECT_EQ(reply["rewardGame"].Size(), rank <= 3 ? 1u : 0u);
        EXPECT_EQ(reply["lucky"].Size(), rank <= 3 ? 0u : 2u);
    }
    // In a duel the loser has a gift as well, so both places expect one.
    for (int rank : {1, 2}) EXPECT_EQ(race("RACE2", "&raceType=2&rtid=501", rank)["rewardGame"].Size(), 1u);
    // A rematch with the opponents of an earlier league race is a league race for the client.
    const std::string record = server.Ask("GAME_RACE_RECORD")["records"][2]["recorded"].Text();
    // Counted from the newest, record 2 lies just behind the two duels and is the league race that
    // ended at rank 5. Its rematch is sent as a duel but must give the lucky entries of the
    // league.
    EXPECT_EQ(race("RACE2", "&raceType=1&rtid=" + record, 5)["lucky"].Size(), 2u);
}

TEST_F(DeskTest, EveryEventCountsSomethingThatThePlayerCanDo) {
    using enum TYPE_EVENT;
    // The events that each of the three players below can get. The wider sets add those that need
    // more open modes, or friends in a network.
    const std::set<TYPE_EVENT> forAll{attend, star, use_spin, use_key1, send_key, use_coin, use_cube, revive};
    std::set<TYPE_EVENT> forMany = forAll;
    forMany.insert({use_key2, use_key3, win_rac5, play_rac2, use_bube, complete_crazy, retry_crazy});
    std::set<TYPE_EVENT> forSociable = forAll;
    forSociable.insert(invite);
    // The first entry names its type, so that the plain braces after it are taken as tuples too.
    for (const auto& [who, network, expected] :
         {std::tuple("returning", "", forAll), {"middle", "", forMany}, {"returning", "@4|F-1", forSociable}}) {
        DeskServer server(who);
        server.Ask("INIT", std::string("&aid=-1&ps=5|guest-1") + network);
        std::set<TYPE_EVENT> seen;
        // Twenty weeks have to be enough to meet every event in the largest set, which has 15.
        for (int i = 0; i < 20; i++) {
            seen.insert(TYPE_EVENT(server.Ask("EVENT")["events"][0]["et"].Int()));
            server.desk.ahead += week;
        }
        // Equality works both ways: it fails for an event that never came, and also for one that
        // this player could do nothing for.
        EXPECT_EQ(seen, expected) << who;
    }
}

/// The pet's revivals are only in the play log. Those that cost a heart do not count.
TEST_F(DeskTest, EachRevivalCountsOnceForItsEvent) {
    DeskServer server("middle");
    // Asks anew on each call, since both the running event and its score change during the test.
    const auto running = [&] { return server.Ask("EVENT")["events"][0]; };
    while (TYPE_EVENT(running()["et"].Int()) != TYPE_EVENT::revive) server.desk.ahead += day;
    server.desk.ahead += 5 * day;  // one for each day
    const std::string run = server.Ask("GAME_STAGE_INIT", "&stage=6")["tx"].Text();
    server.Ask("ITEM_BUY_RETRY_REVIVE", "&stage=6");
    server.Ask("WATCH_AD", "&scene=2&pcode=6");
    // The purchase and the ad were reported when they happened, and the play log arrives only now,
    // with the end of the run. Nothing that was already counted may be added from it again.
    server.Ask("GAME_STAGE_FAIL", "&tx=" + run, {{"al", "11[+]6[+]0[+]log[+]11|6|0|1|1|1@5|1001|2@5|1002|1@5|1003|1@5|1004|1"}});
    EXPECT_EQ(running()["score"].Int(), 3);
}

/// The list of events had nine entries when they were saved without their type. The tenth was the first one again; today it counts gems
/// that were spent. Visits must not count as gems.
TEST_F(DeskTest, AnEventOfAnOlderVersionGoesOnOrEndsEarly) {
    // Uses the server's parts directly instead of a DeskServer, because an event in the old form
    // has to be put into the player before Wake sees it.
    server::Store store;
    ASSERT_TRUE(store.Open(":memory:"));
    const server::Levels levels(BuildFolder() + "/content");
    const server::Tables tables(BuildFolder() + "/content");
    const server::Request request{};
    const std::string none;
    // Number 5 still means the same event: of 50 spent coins, the 2 from before it began are taken
    // off, which leaves 48. Number 9 is the tenth entry, counted from 0, whose meaning has
    // changed, so its old progress must show as 0.
    for (const auto& [number, counted, score] : {std::tuple(5, TYPE_EVENT::use_coin, 48), {9, TYPE_EVENT::use_cube, 0}}) {
        server::Call call{request, store, levels, tables, none, none, engine::Clock::Utc(), 0, "1"};
        call.player = server::Player::New("Momo");
        call.player.Count(counted, 50);
        call.player.Set("event", JsonValue::Object{{"number", number}, {"began", call.now}, {"before", 2}});
        server::Wake(call);
        EXPECT_EQ(server::DescribeEvent(call, {})["score"].Int(), score);
    }
}

/// The clock is set months ahead and back again. That must not delay keys, mails or events, and no day may begin twice.
TEST_F(DeskTest, AClockThatIsPutBackHoldsNothingUp) {
    DeskServer server("middle");
    // Everything up to the reset of the clock happens 300 days ahead: a day begins, the crazy keys
    // are spent, and a friend is asked for one.
    server.desk.ahead = 300 * day;
    server.Ask("LOBBY_CHAPTER", "&chapter=1");
    for (int i = 0; i < 5; i++) server.Ask("GAME_CRAZY_INIT", "&crazy=1&boost=000");
    server.Ask("FRIEND_REQUEST_BATTERY", "&friend=504");
    server.desk.ahead = 0;
    const JsonValue lobby = server.Ask("LOBBY_CHAPTER", "&chapter=1");
    // The date is another one now, but it lies before the last visit, so it must not count as the
    // first visit of a new day.
    EXPECT_EQ(lobby["visit"]["first"].Text(), "0");
    EXPECT_EQ(lobby["account"]["key2"]["cnt"].Int(), 0);
    // Were the event still tied to the far date, it would have some 300 days left.
    EXPECT_LE(server.Ask("EVENT")["events"][0]["remain"].Int(), week);
    const std::size_t mails = server.Ask("MAIL")["items"].Size();
    server.desk.ahead = hour;
    // Three keys have grown back after one hour, so the waiting time runs from the corrected clock
    // and not from the date months ahead.
    EXPECT_EQ(server.Ask("BATTREY_CHECK")["account"]["key2"]["cnt"].Int(), 3);
    // The key that was requested on the far date arrives within this hour as well.
    EXPECT_EQ(server.Ask("MAIL")["items"].Size(), mails + 1);
}

/// Most invited friends join within two days, each with a key, and neighbours overtake a player who doesn't play.
TEST_F(DeskTest, NeighboursLiveOn) {
    DeskServer server("returning");
    // Maps the uid of each friend to the stage that this friend has reached.
    auto friends = [&] {
        std::map<std::string, int> stages;
        const JsonValue reply = server.Ask("FRIEND");
        for (const JsonValue& one : reply["friends"].Items()) stages[one["uid"].Text()] = one["stage"].Int();
        return stages;
    };
    const std::size_t mails = server.Ask("MAIL")["items"].Size();
    const auto before = friends();
    server.Ask("FRIEND_INVITE", "&friend=F-530,F-531,F-532,F-533,F-534,F-535");
    // The invitations alone add nobody; friends may join only as time passes.
    EXPECT_EQ(friends().size(), before.size());
    server.desk.ahead += 2 * day;
    const auto after = friends();
    const std::size_t guests = after.size() - before.size();
    EXPECT_GE(guests, 3u);
    // Each new friend brings exactly one mail. With 4 guests the box has to grow by 4, and nothing
    // else may arrive during these two days.
    EXPECT_EQ(server.Ask("MAIL")["items"].Size(), mails + guests);
    // Counts the friends who are further than 503 was at the beginning. The bar stays fixed, so
    // the counts before and after can be compared although 503 moves on as well.
    auto ahead = [&](const auto& now) {
        return std::ranges::count_if(now, [&](const auto& one) { return one.second > before.at("503"); });
    };
    EXPECT_GT(after.at("503"), before.at("503"));
    EXPECT_GT(ahead(after), ahead(before));
}

/// A key requested from a real player on another phone comes only when that player answers, and only once.
TEST_F(DeskTest, WhoIsAskedForAKeyMaySendOne) {
    DeskServer server("middle");
    // Returns the id of the first mail with this type and sender, or an empty text if there is
    // none. "R" is the request for a key, and "S" is the key that was sent.
    auto letter = [&](const char* type, const char* from) {
        const JsonValue mails = server.Ask("MAIL")["items"];
        const auto found = std::ranges::find_if(
            mails.Items(), [&](const JsonValue& mail) { return mail["type"].Text() == type && mail["uid"].Text() == from; });
        return found == mails.Items().end() ? "" : (*found)["id"].Text();
    };
    server.SignIn("guest-2");
    // Asks twice, but a single mail may come of it: after one answer, no request from 1002 may be
    // left in the box.
    for (int i = 0; i < 2; i++) server.Ask("FRIEND_REQUEST_BATTERY", "&friend=1001");
    server.SignIn("guest-1");
    const std::string wish = letter("R", "1002");
    ASSERT_NE(wish, "");
    EXPECT_FALSE(server.Ask("MAIL_READ", "&mail=" + wish).Has("error"));
    EXPECT_EQ(letter("R", "1002"), "");
    server.SignIn("guest-2");
    EXPECT_NE(letter("S", "1001"), "");
}

/// What one player sends appears in the replies to all others, so extreme values must stay readable.
TEST_F(DeskTest, NobodyLocksOthersOut) {
    DeskServer server("middle");
    const std::string most = "2147483647";
    server.SignIn("guest-2");
    // Puts the largest int, and its negative, into fields that are stored with the second guest's
    // account.
    server.Ask("INIT", "&ps=5|guest-2&aid=-1&sms=" + most + "&push=-" + most + "&public=" + most);
    const std::string tx = server.Ask("GAME_STAGE_INIT", "&stage=1&boost=000")["tx"].Text();
    server.Ask("GAME_STAGE_CLEAR", "&star=1&time=1e300&score=" + most + "&tx=" + tx);
    server.SignIn("guest-1");
    // The ranking of stage 1 now contains the run of the second guest, so this is where the
    // extreme score reaches another player.
    const JsonValue ranks = server.Ask("GAME_STAGE_READY", "&stage=1")["rankAll"];
    ReplyReader all(ranks);
    ReadAll<DUser>(ranks);
    EXPECT_FALSE(ReplyReader::HasFailed());
}

/// Requested keys arrive after a while, and each Monday brings the league's prize and a new week.
TEST_F(DeskTest, TimeBringsAnswers) {
    DeskServer server("middle");
    auto mails = [&] { return server.Ask("MAIL")["items"].Size(); };
    const std::size_t before = mails();
    server.Ask("FRIEND_REQUEST_BATTERY", "&friend=504,0504,%2B504");  // the same friend, written in three ways
    EXPECT_EQ(mails(), before);
    server.desk.ahead += hour;
    // The three spellings stand for one friend, so one key comes and not three.
    EXPECT_EQ(mails(), before + 1);
    EXPECT_EQ(server.Ask("GAME_RACE2_READY")["wait"].Size(), 1u);

    const JsonValue last = server.Ask("LOBBY_CHAPTER", "&chapter=1")["rac"];
    // Both are the server's own times, so their difference is what is left of the week, and adding
    // it leads right to the reset.
    server.desk.ahead += last["reset"].Long() - server.Ask("PING")["_tm"].Long();
    const JsonValue next = server.Ask("LOBBY_CHAPTER", "&chapter=1");
    EXPECT_EQ(next["rac"]["week"].Int(), last["week"].Int() + 1);
    EXPECT_EQ(next["rac"]["score"].Int(), 0);
    // The prize text begins with last week's points, so with 120 points it has to start with
    // "120|", although the score above is back at 0.
    EXPECT_TRUE(next["rewardLeague"]["reward"].Text().starts_with(last["score"].Text() + "|"));
    EXPECT_EQ(next["rewardLeague"]["new"].Int(), 1);
    // The race is started inside the parameter, so its tx exists before the result is sent.
    // Driving it has to take back the mark for a new week, which was 1 above.
    server.Ask("GAME_RACE5_RESULT", "&time=60&rank=1&tx=" + server.Ask("GAME_RACE5_INIT", "&league=1&boost=000")["tx"].Text());
    EXPECT_EQ(server.Ask("LOBBY_CHAPTER", "&chapter=1")["rewardLeague"]["new"].Int(), 0)
        << "who has raced this week is not told that it begins";
}

}  // namespace pimlo
