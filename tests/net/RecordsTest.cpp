/*
 * Feeds JSON replies to the game's record classes and checks what the records keep and when
 * reading is reported as failed. A table pairs each kind of record with a function that reads it,
 * an object it accepts and changes it must refuse; the first two tests walk that table, the later
 * ones check exact values for one subject each. Read failures are not returned by the records but
 * collected in ReplyReader, which is asked afterwards. The tests share global state: G::ME,
 * G::BADGE and the clock world.realTime, which the fixture sets up before a test and puts back
 * after it.
 */
#include <gtest/gtest.h>
#include <functional>
#include "core/G.h"
#include "core/Game.h"
#include "data/GameFiles.h"
#include "data/tables/SQLiteManager.h"
#include "data/texts/Localization2.h"
#include "engine/scene/World.h"
#include "engine/text/Json.h"
#include "engine/text/Random.h"
#include "engine/ui/TextTable.h"
#include "net/records/DServerTime.h"
#include "net/records/ReplyReader.h"
#include "net/records/goods/DFreeAdTickets.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/DProd.h"
#include "net/records/goods/DPromotionReward.h"
#include "net/records/goods/DSpin.h"
#include "net/records/news/DBadge.h"
#include "net/records/news/DEventList.h"
#include "net/records/news/DMail.h"
#include "net/records/news/DNoticeList.h"
#include "net/records/people/DAccount.h"
#include "net/records/people/DFriend.h"
#include "net/records/people/DUserMe.h"
#include "net/records/people/DVisit.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DCrazyLobby.h"
#include "net/records/runs/DQuest.h"
#include "net/records/runs/DRaceLobby.h"

using namespace pimlo;
using engine::JsonValue;
using engine::world;

namespace {

// Takes only valid JSON, since the parsed optional is dereferenced without a check. Texts written
// in the tests meet this.
JsonValue Json(std::string_view text) { return *JsonValue::Parse(text); }

/// Opens the game's real tables and texts, and creates a player.
struct Records : testing::Test {
    // Player updates also write to G::BADGE, so both globals must exist before a test body runs.
    // The tables are connected first because records look up cars, pets and rewards by number.
    Records() {
        files.ShipContent();
        engine::TextTable::SetLanguage("en");
        SQLiteManager::instance().Connect("kiva7");
        G::BADGE = std::make_shared<DBadge>();
        G::ME = std::make_shared<DUserMe>("1001");
        // A fixed clock makes the expected countdowns exact: the tests count from 100 and move the
        // time themselves.
        world.realTime = 100;
    }
    ~Records() override {
        SQLiteManager::instance().Dispose();
        G::BADGE.reset();
        G::ME.reset();
        world.realTime = before;
    }
    // As a member it is ready before the constructor body calls it, and it is destroyed after the
    // destructor body, so it outlives the table connection.
    GameFiles files;
    // Member initialisers run before the constructor body, so this holds the time from before it
    // was set to 100.
    const double before = world.realTime;
};

// For records that are filled after construction. The record is a temporary: what it read is
// thrown away and only a failure noted by ReplyReader remains.
template <class Record>
void Update(const JsonValue& json) {
    Record().UpdateByJson(json);
}
// For records that read the JSON in their constructor and have no separate update step here.
template <class Record>
void Make(const JsonValue& json) {
    Record record(json);
}

/// A kind of record, a JSON object from which it can be read, and changes that make the object unreadable.
struct Kind {
    const char* name;
    // A plain function pointer, so the lambdas in the table must not capture anything.
    void (*read)(const JsonValue&);
    const char* good;
    // Each text is an object whose members replace those of `good` at the top level, without
    // merging deeper. For the keys, {"key1": {"cnt": 4}} therefore also removes "rem", and that
    // missing member is what makes the read fail.
    std::vector<const char*> bad;
} const kinds[]{
    {"player",
     [](const JsonValue& json) { DUserMe("1001").UpdateByJson(json); },
     R"({"uid": 1001, "nick": "", "car": "2", "pet": 1, "cars": [1, "2"], "pets": [1], "stage": 3, "regen": {"7": {"cnt": 1, "rem": 5}, "8": 1},
         "item": {"booster1": 2, "63": "1"}, "pot": {"1": 5}})",
     {R"({"stage": "3.0"})", R"({"cars": [1, "x"]})", R"({"cars": 4})", R"({"item": {"booster9": 1}})", R"({"pot": [1]})",
      R"({"car": true})"}},
    {"friend",
     [](const JsonValue& json) { DFriend().AddByServer({json}); },
     R"({"uid": "7", "pt": "4", "pid": "p", "cars": 4, "send": 5})",
     {R"({"send": "soon"})"}},
    {"account",
     [](const JsonValue& json) { DAccount::Parse(JsonValue::List{json}); },
     R"({"uid": -1, "status": "N", "pf": [{"pt": "5", "pid": ""}]})",
     {R"({"pf": [{"pt": "5"}]})", R"({"pf": 5})"}},
    {"keys",
     Update<DBattery>,
     R"({"key1": {"cnt": 4, "rem": 30}, "regen": {"7": {"cnt": 0, "rem": 0}}})",
     {R"({"key1": {"cnt": 4}})", R"({"key1": 4})", R"({"regen": {"10": {"rem": 1}}})"}},
    {"most keys",
     [](const JsonValue& json) { DBattery().UpdateMax(json["kmx"]); },
     R"({"kmx": [5, 5, "5", 9]})",
     {R"({"kmx": [5, 5]})", R"({"kmx": 5})"}},
    {"tickets", Update<DFreeAdTickets>, R"({"regen": {"15": {"cnt": 1, "rem": 0}}})", {R"({"regen": {"15": {}}})"}},
    {"spins",
     Update<DSpin>,
     R"({"regen": {"11": {"cnt": 0, "rem": 9}, "12": {"cnt": 3, "rem": 0}}})",
     {R"({"regen": {"12": {"rem": 1}}})"}},
    {"prices", Update<DPriceTable>, R"({"cube": "1:60", "key2": "2:5"})", {R"({"cube": "60"})", R"({"cube": "1:x"})"}},
    {"stages",
     Update<DAdventureLobby>,
     R"({"openedChapter": 1, "lastChapter": 2, "spc": 10, "stage": ["1:3:1"], "map": {}})",
     {R"({"stage": ["1:3"]})", R"({"stage": ["1:x:0"]})", R"({"spc": 2000000000})", R"({"lastChapter": -1})"}},
    {"stage",
     [](const JsonValue& json) { DAdventureStage(1).UpdateByJson(json); },
     R"({"id": 2, "time": "12.5", "starMission": [1, 2, 3], "reward": [{"rt": 1, "rp": 0, "ra": 5}], "map": {"id": 2},
         "mission": {"type": -2, "limit": 5, "clear": "", "rt": 1, "rp": 0, "ra": 5}})",
     {R"({"time": "soon"})", R"({"time": "inf"})", R"({"mission": {"type": 1, "limit": 5, "rt": 0, "rp": 0, "ra": 0}})",
      R"({"reward": [{"rt": 1}]})"}},
    {"crazy",
     Update<DCrazyLobby>,
     R"({"curr": {"id": 1, "total": 5, "step": 0, "reward": {"rt": 2, "rp": 0, "ra": 5}, "stage": {"id": 11, "heart": 6, "map": {}}}, "list": ["1:1"]})",
     {R"({"list": ["1"]})", R"({"curr": {"total": "many"}})"}},
    {"race",
     Update<DRaceLobby>,
     R"({"score": 5, "ranks": [{"uid": "2"}], "stage": {"league": 1, "id": 1, "heart": 6, "type": 1, "ghostMax": 4, "gfiles": "", "map": {},
         "ghosts": [{"uid": "3", "file": "f", "time": 61234, "ghost": "s@0|7|12|hash|0@1|a|1@2|b|2@3|c|3@"}]}})",
     {R"({"stage": {"id": 1}})", R"({"ranks": [{"map": 1}]})"}},
    {"event",
     Update<DEventList>,
     R"({"et": 1, "st": 2, "step": 2, "remain": 9, "new": [3], "items": [{"rt": 1, "rp": 0, "ra": 5, "cond": 3}]})",
     {R"({"new": null})", R"({"items": [{}]})"}},
    {"visit", Update<DVisit>, R"({"first": "1", "today": 1})", {R"({"today": "now"})"}},
    {"quest", Make<DQuest>, R"({"id": 1, "score": 5, "limit": 10, "status": 0})", {R"({"id": null})"}},
    {"mail",
     Make<DMail>,
     R"({"id": "1", "type": "8", "msg": "@EVENT_1_2", "rem": 9, "reward": {"rt": 1, "rp": 0, "ra": 5}})",
     {R"({"msg": null})", R"({"msg": "@EVENT_1"})", R"({"msg": "@EVENT_99_2"})", R"({"rem": ""})"}},
    {"product", Make<DProdCube>, R"({"id": "a", "mt": 1, "icon": "4", "name": "", "desc": ""})", {R"({"mt": ""})", R"({"icon": null})"}},
    {"card", Make<DProdCar>, R"({"pid": "12"})", {R"({"price": "low"})"}},
    {"promotion", Make<DPromotionReward>, R"({"type": 42, "param": 1, "amount": 1, "appId": "x"})", {R"({"param": null})"}},
    {"score",
     [](const JsonValue& json) { Game::InitData(nullptr, 6, json); },
     R"({"ss": [{"id": 1, "sa": 10}], "fs": [{"id": 2, "r": 1, "d": 5}, {"id": 4, "r": 1, "d": 5}]})",
     {}},  // bad rows are skipped
};

// The reader must be created before the record reads and still be in scope when HasFailed is
// asked, as the failure belongs to this one reply. The record itself gives no result.
bool Reads(const Kind& kind, const JsonValue& json) {
    ReplyReader all(json);
    kind.read(json);
    return !ReplyReader::HasFailed();
}

/// Replaces a random part of a JSON value by something unexpected.
void Spoil(JsonValue& json) {
    // Covers the JSON types and awkward limits: the largest int, the smallest one as text, a
    // number far beyond int, and strings of bare separators for the code that splits at ':', '|'
    // and '@'.
    static const JsonValue odd[]{{},
                                 "",
                                 0,
                                 -1,
                                 2147483647,
                                 "-2147483648",
                                 1e300,
                                 true,
                                 "x",
                                 "1:2:3",
                                 JsonValue::List{},
                                 JsonValue::Object{},
                                 JsonValue::List{JsonValue::List{1}, "7"},
                                 "@",
                                 "@|||a|b@0|1",
                                 std::string(300, '|')};
    // A value without parts is replaced outright; one with parts is replaced as a whole one time
    // in four, otherwise one of its parts is spoilt. For {"pot": {"1": 5}} that is 1/4 for the
    // whole, 3/16 for the inner object and 9/16 for the 5.
    if (json.Size() == 0 || engine::Random::Range(0, 4) == 0) {
        // The upper end of Range is exclusive, otherwise this index could run past the array.
        json = odd[engine::Random::Range(0, std::size(odd))];
        return;
    }
    const std::size_t which = std::size_t(engine::Random::Range(0, int(json.Size())));
    if (json.IsObject()) {
        // Copies key and value rather than binding references, because Set below changes the
        // object they come from.
        const auto [key, value] = json.Members()[which];
        JsonValue spoilt = value;
        Spoil(spoilt);
        json.Set(key, std::move(spoilt));
    } else {
        // Works on a copy of the list and assigns it back whole; the number of items stays the
        // same.
        JsonValue::List items = json.Items();
        Spoil(items[which]);
        json = std::move(items);
    }
}

}  // namespace

TEST_F(Records, ReadWhatIsWellAndStopAtWhatIsNot) {
    for (const Kind& kind : kinds) {
        EXPECT_TRUE(Reads(kind, Json(kind.good))) << kind.name;
        for (const char* change : kind.bad) {
            // Parsed anew for each change, so that a refusal is due to this change alone and not
            // to an earlier one.
            JsonValue json = Json(kind.good);
            const JsonValue changes = Json(change);
            for (const auto& [key, value] : changes.Members()) json.Set(key, value);
            EXPECT_FALSE(Reads(kind, json)) << kind.name << " " << change;
        }
    }
    ReplyReader::Number("x");  // a failure without a reader must not spoil the next one
    EXPECT_TRUE(Reads(kinds[0], Json(kinds[0].good)));
}

// Expects nothing of the result, since a spoilt object may still be readable, for instance when an
// unused member was hit. The test passes if no read crashes or throws.
TEST_F(Records, BearWhateverComes) {
    // A fixed seed repeats the same sequence of spoilt objects, so a crash can be reproduced.
    engine::Random::Seed(3);
    for (const Kind& kind : kinds) {
        for (int round = 0; round < 300; round++) {
            JsonValue json = Json(kind.good);
            // One to three changes per object; a later one may land on a value that was already
            // replaced.
            for (int i = engine::Random::Range(1, 4); i > 0; i--) Spoil(json);
            Reads(kind, json);
        }
    }
}

// ---- players, friends and accounts

TEST_F(Records, APlayerFollowsTheirAccount) {
    DUserMe& me = *G::ME;
    me.UpdateByJson(Json(
        R"({"rank": 5, "rac_rank": 7, "cars": [1, 2, 3], "car": 2, "item": {"21": 2}, "regen": {"21": {"cnt": 9}, "11": {"cnt": 1}, "12": {}}})"));
    EXPECT_EQ(me.racRank, 7);
    EXPECT_EQ(me.carCount, 3);
    EXPECT_EQ(me.car->pid, 2);
    EXPECT_EQ(me.pimloCollectionLevel, 3);
    // The count under "item" wins over the 9 that "regen" gives for the same number 21.
    EXPECT_EQ(me.GetItemCount(TYPE_REWARD::booster1), 2);
    EXPECT_EQ(me.GetItemCount(TYPE_REWARD::spin1D), 1);
    EXPECT_EQ(G::BADGE->carCollection, 1);
    // Kept to compare identity, not just the number: a reply naming the same car must leave the
    // object in place, even when its "cars" no longer lists it.
    const DCar* car = me.car.get();
    me.UpdateByJson(Json(R"({"cars": [4], "car": 2, "item": {}})"));
    EXPECT_EQ(me.car.get(), car);
    EXPECT_EQ(me.purchasedCarList.size(), 4u) << "what the server no longer lists stays";
    EXPECT_EQ(G::BADGE->carCollection, 0) << "the reward has been taken";
    // With "item" now empty, the 9 from the earlier "regen" shows through, although this reply has
    // no "regen" at all.
    EXPECT_EQ(me.GetItemCount(TYPE_REWARD::booster1), 9);
    EXPECT_EQ(me.lastUnlockStageID(), 1);
    me.UpdateByJson(Json(R"({"car": 9999})"));
    EXPECT_EQ(me.car->pid, 1) << "a newer car than our tables know";
}

TEST_F(Records, FriendsAreThoseOfOurNetwork) {
    DFriend friends;
    // Of these four entries one friend remains: the player's own uid and the other platform are
    // dropped, and the two entries for 7 become one.
    friends.AddByServer({
        Json(R"({"uid": "1001", "pt": "4"})"),  // the player
        Json(R"({"uid": "5", "pt": "6"})"),     // of another platform
        Json(R"({"uid": "7", "pt": "4", "pid": "a", "sms": 3})"),
        Json(R"({"uid": "7", "pt": "4", "send": 60})"),  // listed twice
    });
    friends.AddByPlatform("b", "Bo", " http://x/y ", 3, 3, 1, true);
    friends.AddByPlatform("c", "Cy", "", 3, 3, 1, false);
    // A friend without a uid is listed by platform id with a leading P. "c", added with false as
    // the last argument, is missing here but stays in `users`, where it is found at index 2 below.
    EXPECT_EQ(friends.GetFriendIdList(), "7,Pb");
    // Friend 7 has just come from the server and needs no refresh yet; 601 seconds later it is
    // listed again.
    EXPECT_EQ(friends.GetFriendIdListForUpdate(), "Pb");
    EXPECT_EQ(friends.GetPlatformUsers().size(), 1u);
    EXPECT_EQ(friends.users[1]->faceRemoteUrl, "http://x/y");
    EXPECT_FALSE(friends.users[0]->batterySendable());
    world.realTime += 601;
    EXPECT_TRUE(friends.users[0]->batterySendable());
    EXPECT_EQ(friends.GetFriendIdListForUpdate(), "7,Pb");
    friends.UpdateInvitedUser(Json(R"({"pid": "c"})"));
    EXPECT_TRUE(friends.users[2]->invited);
    // Matched by the platform id "a", as this entry has no uid. Friend 7 goes, leaving "b" and
    // "c".
    friends.AddByServer({Json(R"({"pid": "a", "pt": "6"})")});  // now on another platform
    EXPECT_EQ(friends.users.size(), 2u);
}

TEST_F(Records, AnAccountTellsWhyItIsClosed) {
    // The expiry is the given time plus 3. A ban turns "N" into "B" but leaves "P" alone, and when
    // "del_t" is present too, it decides the expiry and the status stays "N".
    struct {
        const char* json;
        const char* status;
        int expire;
    } const cases[]{
        {R"({"status": "N", "ban_t": 100})", "B", 103},
        {R"({"status": "P", "ban_t": 100})", "P", 103},
        {R"({"status": "N", "ban_t": 100, "del_t": 50})", "N", 53},
        {R"({"status": "S"})", "S", 0},
    };
    for (const auto& item : cases) {
        const DAccount account(Json(item.json));
        EXPECT_EQ(account.status + " " + std::to_string(account.expire), item.status + (" " + std::to_string(item.expire))) << item.json;
    }
    const DAccount guest(Json(R"({"uid": 7, "pt": "5", "pid": "secret"})"));
    EXPECT_NE(guest.ToString().find("secret"), std::string::npos);
    // The platform id appears in ToString but must stay out of the log text, so use ToLogText for
    // anything written to a log.
    EXPECT_EQ(guest.ToLogText().find("secret"), std::string::npos);
}

// ---- money, keys and countdowns

/// The server hears of a booster only when the run starts. Until then its replies don't include the payment.
TEST_F(Records, WhatIsChosenIsPaidOnce) {
    const DPrice booster{TYPE_MONEY::coin, 300};
    DMoney money;
    money.UpdateByJson(Json(R"({"coin": 500})"));
    EXPECT_TRUE(money.Take(booster));
    // 500 - 300 leaves 200, too little for a second booster, so nothing more is taken.
    EXPECT_FALSE(money.Take(booster));
    money.UpdateByJson(Json(R"({"coin": 560})"));  // after an ad, for instance
    // The 300 already chosen is unknown to the server, so it is taken off its total again: 560 -
    // 300 = 260.
    EXPECT_EQ(money.coin, 260);
    money.GiveBack(booster);
    EXPECT_EQ(money.coin, 560);

    money.Take(booster);
    // From here the server's totals include the payment. Without this call the 300 would be taken
    // off the 260 a second time.
    money.Order();
    money.UpdateByJson(Json(R"({"coin": 260})"));
    EXPECT_EQ(money.coin, 260);
}

TEST_F(Records, CountDownOnOurClock) {
    DBattery keys;
    keys.UpdateByJson(Json(R"({"key1": {"cnt": 0, "rem": 30}, "regen": {"10": {"cnt": 1, "rem": 9}}})"));
    // A wait of 30 seconds read at 100 shows 31 at first and reaches 0 only at 130.5, so the
    // display never promises a key too early. The loop leaves the clock at 140 for the checks
    // below.
    for (auto [now, left] : {std::pair{100.0, 31}, {129.5, 2}, {130.0, 1}, {130.5, 0}, {140.0, 0}}) {
        world.realTime = now;
        EXPECT_EQ(keys.GetRemainTime(TYPE_BATTERY::normal), left) << now;
        EXPECT_EQ(keys.CanUse(TYPE_BATTERY::crazy), now < 109.5) << "with a pass for all modes";
    }
    DSpin spin;
    spin.UpdateByJson(Json(R"({"regen": {"11": {"cnt": 1, "rem": 5}, "12": {"cnt": 3, "rem": 7}}})"));
    // Free spins, under 11, go first; once their count is 0, the spins paid by watching an ad,
    // under 12, take over.
    EXPECT_TRUE(spin.info.count == 1 && spin.moneyType == TYPE_MONEY::free);
    spin.UpdateByJson(Json(R"({"regen": {"11": {"cnt": 0, "rem": 5}, "12": {"cnt": 3, "rem": 7}}})"));
    EXPECT_TRUE(spin.info.count == 3 && spin.moneyType == TYPE_MONEY::ad);
    DEventList event;
    event.UpdateByJson(Json(
        R"({"remain": 3600, "step": 2, "new": [3], "items": [{"rt": 0, "rp": 0, "ra": 0}, {"rt": 0, "rp": 0, "ra": 0}, {"rt": 0, "rp": 0, "ra": 0}]})"));
    world.realTime += 10;
    // 3600 less the 10 seconds passed and one more, so an event ends slightly early, while the
    // keys above err on the late side.
    EXPECT_EQ(event.remainTime(), 3589);
    // Steps in the reply count from 1 and `infos` from 0: step 2 is infos[1], and the 3 in "new"
    // is infos[2].
    EXPECT_TRUE(event.infos[1].earned && !event.infos[1].isNew && !event.infos[2].earned && event.infos[2].isNew);
}

// ---- games

TEST_F(Records, ChaptersKnowTheirStars) {
    DAdventureLobby lobby;
    // Each entry reads stage:stars:mission. With ten stages per chapter, stages 1 and 2 give
    // chapter 1 its 3 + 2 = 5 stars and stage 11 gives chapter 2 one, hence 51 below. Stage 99
    // lies beyond the last chapter and must do no harm.
    lobby.UpdateByJson(Json(R"({"spc": 10, "lastChapter": 2, "stage": ["1:3:1", "2:2:0", "11:1:0", "99:3:1"]})"));
    EXPECT_EQ(lobby.GetChapterStar(1) * 10 + lobby.GetChapterStar(2), 51);
    EXPECT_TRUE(lobby.IsMissionCleared(1) && !lobby.IsMissionCleared(2));
    // Beyond the end: two chapters of ten stages hold 45 down to 20, which also makes chapter 2
    // the current one.
    lobby.SetStage(45);
    EXPECT_EQ(lobby.stage->id, 20);
    EXPECT_EQ(G::chapterId, 2);
    lobby.stage->UpdateByJson(Json(R"({"mode": 12, "mission": {"type": -2, "limit": 5, "clear": 0, "rt": 1, "rp": 0, "ra": 9}})"));
    EXPECT_EQ(lobby.stage->gameMode, TYPE_GAME_MODE::adventureBoss);
    EXPECT_TRUE(lobby.stage->mission->type == TYPE_ADVENTURE_MISSION::coinItem && !lobby.stage->mission->isGT);
    EXPECT_EQ(lobby.stage->mission->reward->amount, 9);
}

TEST_F(Records, OpponentsStandInTheOrderOfTheirTimes) {
    DRaceLobby lobby;
    // Times arrive in milliseconds and out of order; the records keep seconds, sorted from the
    // fastest.
    lobby.UpdateByJson(Json(R"({"stage": {"id": 1, "heart": 6, "type": 1, "ghostMax": 3, "gfiles": "", "map": {}, "ghosts": [
        {"uid": "a", "file": "", "time": 65200}, {"uid": "b", "file": "", "time": 61000, "ghost": "s@0|7|12|hash|0@1|x|1@2|y|2@3|z|3@"},
        {"uid": "c", "file": "", "time": 63500}]}})"));
    std::string order;
    for (const auto& ghost : lobby.stage->ghostUsers) order += ghost->uid;
    EXPECT_EQ(order, "bca");
    const DUserGhost& fastest = *lobby.stage->ghostUsers[0];
    EXPECT_EQ(fastest.time, 61);
    // Car 7 and pet 12 come from the ghost text's first part after the "s@", folded into one
    // number: 7 * 100 + 12.
    EXPECT_EQ(fastest.carMid * 100 + fastest.petMid, 712);
    // Only the parts after that header remain, and the empty one behind the final '@' is dropped.
    EXPECT_EQ(fastest.ghostData, (std::vector<std::string>{"1|x|1", "2|y|2", "3|z|3"}));
}

TEST_F(Records, ACardThatWasDrawnIsItsCharacterOrPet) {
    // The number comes from "ext", not from "rp", which is 0 here.
    const DReward drawn(Json(R"({"rt": 62, "type": 1, "rp": 0, "ra": 1, "ext": {"pid": 5, "bube": 30}})"));
    EXPECT_TRUE(drawn.type == TYPE_REWARD::pet && drawn.param == 5 && drawn.bube == 30 && !drawn.texture.empty());
    // Adds two separate objects with the same pid, so duplicates must be recognised by number and
    // not by pointer.
    for (int time = 0; time < 2; time++) G::ME->AddPurchasedPet(std::make_shared<DPet>(*drawn.ext, true));
    ASSERT_EQ(G::ME->purchasedPetList.size(), 1);
    EXPECT_TRUE(G::ME->purchasedPetList[0]->pid == 5 && G::ME->purchasedPetList[0]->mid != 0);
    // Without "ext" the pet is not known yet: the reward still counts as a pet and has a name, but
    // no picture.
    const DReward hidden(Json(R"({"rt": 62, "rp": 0, "ra": 1})"));
    EXPECT_TRUE(hidden.type == TYPE_REWARD::petGatcha && hidden.isPet() && hidden.texture.empty() && !hidden.name.empty());
    const DReward newer(Json(R"({"rt": 999, "rp": 0, "ra": 1})"));  // than the game's tables
    EXPECT_EQ(newer.name, "");
}

// ---- mails and notices

TEST_F(Records, MailsTellWhatTheyBring) {
    auto title = [](const char* type, const char* message, const char* nick = "") {
        return DMail(JsonValue::Object{{"id", "1"}, {"type", type}, {"msg", message}, {"rem", 100}, {"nick", nick}}).title;
    };
    const std::string gift = Localization2::Get("@UI_DYN_MAIL_TITLE_3|{0}");
    for (const char* nick : {"Momo", "a|b", "@UI_0002", "{0}"}) {  // names may contain anything
        std::string wanted = gift;
        // The expected title is built by plain replacement, so a nick holding '|', '@' or "{0}"
        // must appear literally and not be formatted again. The template has to contain "{0}",
        // otherwise replace throws.
        EXPECT_EQ(title("S", "", nick), wanted.replace(wanted.find("{0}"), 3, nick));
    }
    EXPECT_EQ(title("8", "Hello|you"), "Hello|you");
    EXPECT_EQ(title("8", "@AC_0047"), Localization2::Get("@AC_0047"));
    EXPECT_EQ(title("8", "@EVENT_1_2").find('@'), std::string::npos);
    // An unknown type shows the message untouched, placeholder included.
    EXPECT_EQ(title("?", "{0}|x"), "{0}|x");
}

TEST_F(Records, NoticesStayAwayForTheDay) {
    DNoticeList notices;
    notices.Add(TYPE_NOTICE::events, Json(R"({"Link": "a", "URL": "b"})"));
    notices.Add(TYPE_NOTICE::notice, Json(R"({"Link": "a"})"));
    const std::string id = notices.infos[0].id;
    EXPECT_FALSE(notices.infos[1].hasImg || notices.IsBlocked(id));
    notices.ToggleBlock(id);
    // Both notices have the same "Link", so blocking one must not depend on that alone.
    EXPECT_TRUE(notices.IsBlocked(id) && !notices.IsBlocked(notices.infos[1].id));
    notices.ToggleBlock(id);
    EXPECT_FALSE(notices.IsBlocked(id));
    // Larger than 2147483647, so the stamp must not pass through a signed 32-bit number on its
    // way.
    notices.SetLatestStamp(4'000'000'000);  // after January 2038
    EXPECT_TRUE(notices.isUpdatedNoticeWeb());
    notices.UpdateLatestStamp();
    EXPECT_FALSE(notices.isUpdatedNoticeWeb());
}
