/*
 * Plays thirty simulated days against an in-process server for three kinds of player and checks
 * that progress never stalls. Each day makes visits that alternate runs with spending, then
 * collects mail and quest rewards and jumps to the next morning. Requests made through Do refresh
 * the shared reply and account, and Meet turns whatever was not seen before into that day's news.
 * Time passes only by raising the server's offset, and the seeded generator decides wins, so the
 * order of random draws affects the outcome.
 */
#include <gtest/gtest.h>
#include <algorithm>
#include <random>
#include <set>
#include "../net/DeskServer.h"
#include "data/tables/SQLiteManager.h"
#include "engine/platform/Clock.h"

namespace pimlo {

using engine::JsonValue;
using server::day, server::hour, server::minute;

/// Simulates a new player who comes every day, plays what is open, collects all rewards and spends them on missing characters.
class Life {
public:
    // The win rate applies to stages only; CRAZY and RACE5 runs use fixed rates of 7 and 4 in ten.
    struct Habit {
        const char* name;
        int visits, runs;  // per day, and at most per visit
        int winsOfTen;
    };
    // Characters present in this first reply become known here, and the first Day clears them from
    // the news, so they don't count as progress.
    Life(const Habit& habit, unsigned seed) : habit(habit), chance(seed) { Do("BATTREY_CHECK"); }

    /// Plays one day. Returns what was achieved for the first time: stages, missions, characters, rewards.
    std::vector<std::string> Day() {
        news.clear();
        for (int visit = 0; visit < habit.visits; visit++) {
            Visit();
            server.desk.ahead += 3 * hour;
        }
        const JsonValue mails = server.Ask("MAIL"), quests = server.Ask("QUEST");
        for (const JsonValue& mail : mails["items"].Items()) {
            if (mail["type"].Text() == "8") Meet(mail["msg"].Text());
            Do("MAIL_READ", "&mail=" + mail["id"].Text());
        }
        for (const JsonValue& quest : quests["items"].Items())
            if (Do("QUEST_GET", "&quest=" + quest["id"].Text())) Meet("quest " + quest["id"].Text());
        // Spends again because mail and quests may have paid out since the last visit.
        Spend();
        constexpr std::int64_t breakfast = 8 * hour;
        const std::int64_t now = server.Ask("PING")["_tm"].Long();
        // Moves to 8 hours into the next day: at 14 hours into a day it adds 24 + 8 - 14 = 18
        // hours.
        server.desk.ahead += (now / day + 1) * day + breakfast - now;
        return news;
    }

    JsonValue account;
    std::int64_t played = 0, beforeFirstCard = 0;  // seconds
    int visitsWithoutARun = 0;

private:
    void Meet(const std::string& what) {
        if (known.insert(what).second) news.push_back(what);
    }
    // Returns false if the server answers with an error. A reply without an account leaves the
    // last one in place.
    bool Do(const std::string& key, const std::string& pairs = "") {
        reply = server.Ask(key, pairs);
        if (reply.Has("account")) account = reply["account"];
        for (const char* kind : {"cars", "pets"})
            for (const JsonValue& one : account[kind].Items()) Meet(kind + (" " + one.Text()));
        return !reply.Has("error");
    }

    /// Plays one run. False if there is no key for it.
    bool Run(const std::string& mode, const std::string& start, int winsOfTen, const std::string& report = "") {
        if (!Do("GAME_" + mode + "_INIT", start + "&boost=000")) return false;
        constexpr std::int64_t length = 100;  // seconds, including the time spent in the lobby
        server.desk.ahead += length;
        played += length;
        // With winsOfTen at 7, draws 0 to 6 win and 7 to 9 lose. A race ends with the same request
        // either way, and only its rank tells: 1 for a win, 2 to 5 otherwise.
        const bool isWon = int(chance() % 10) < winsOfTen, isRace = mode == "RACE5";
        const std::string end = isRace ? "_RESULT" : isWon ? "_CLEAR" : "_FAIL", found = std::to_string(30 + chance() % 50);
        // The tx must be copied from the INIT reply now, since the next Do overwrites it.
        const std::string rank = std::to_string(isWon ? 1 : 2 + chance() % 4), run = "&tx=" + reply["tx"].Text();
        EXPECT_TRUE(Do("GAME_" + mode + end, run + "&coin=" + found + "&time=55&rank=" + rank + report)) << mode << run;
        // RunStage looks up this exact string, so both must build it alike, for example
        // "STAGE&stage=3&star=1&mission=1".
        if (isWon) Meet(mode + start + report);
        return true;
    }
    /// Plays the next stage, or an earlier one that still has something to win.
    bool RunStage() {
        const int next = account["stage"].Int() + 1;
        // Searches downwards from the next stage, capped at 30, for a report not yet won. A lost
        // run leaves its report open, so it can be drawn again. Stage 1 is the fallback when
        // nothing is left.
        for (int stage = std::min(next, 30); stage > 0; stage--) {
            const std::string start = "&stage=" + std::to_string(stage);
            std::vector<std::string> left;
            for (const char* report : {"&star=1&mission=1", "&star=2&mission=0", "&star=3&mission=0"})
                if (!known.contains("STAGE" + start + report)) left.push_back(report);
            if (!left.empty() || stage == 1)
                return Run("STAGE", start, habit.winsOfTen, left.empty() ? "&star=3" : left[chance() % left.size()]);
        }
        return false;
    }
    void Visit() {
        Do("LOBBY_CHAPTER", "&chapter=1&crazy=0&fall=1");
        Do("POT_GET");
        Do("SPIN_GET");
        Do("BUY_EVENT", "&pcode=box1");
        Do("FRIEND_SEND_BATTERY", "&friend=501,502");
        int runs = 0, before = -1;
        // Starting before at -1 lets the first pass in; later passes need the previous one to have
        // added a run. The limit is checked between passes, each of up to three runs.
        while (runs > std::exchange(before, runs) && runs < habit.runs) {
            const int stage = account["stage"].Int();
            runs += RunStage();
            if (stage >= server::economy::crazyFrom && Do("LOBBY_CRAZY", "&crazy=0")) {
                const JsonValue& next = reply["cra"]["curr"];
                runs += Run("CRAZY", "&crazy=" + next["id"].Text() + "&step=" + next["step"].Text(), 7);
            }
            int league = 0;
            // Counts the thresholds reached, which gives the highest league if they ascend; 0
            // means no race is open yet.
            for (const int from : server::economy::raceFrom) league += stage >= from;
            if (league) runs += Run("RACE5", "&league=" + std::to_string(league), 4);
            Spend();
        }
        visitsWithoutARun += runs == 0;
    }
    void Spend() {
        const JsonValue offers = server.Ask("SHOP_EVENT")["items"];
        for (const std::size_t someoneNew : {5, 6}) Do("BUY_EVENT", "&pcode=" + offers.Items()[someoneNew]["id"].Text());
        if (account["cube"].Int() > 150) Do("BUY_COIN", "&pcode=coin5");
        for (const char* kind : {"&gt=1", "&gt=2"}) {
            // Draws until the server refuses, so the loop relies on each draw using up something
            // finite. Zero in beforeFirstCard means no card yet.
            while (Do("BUY_GATCHA", kind))
                if (!beforeFirstCard) beforeFirstCard = played;
        }
        for (int group = 1; group <= 5; group++)
            for (const char* kind : {"&cpe=1&gid=", "&cpe=2&gid="}) Do("COLLECTION_GET", kind + std::to_string(group));
    }

    DeskServer server;
    const Habit habit;
    std::mt19937 chance;
    JsonValue reply;
    std::set<std::string> known;
    std::vector<std::string> news;
};

struct FirstMonthTest : testing::Test {
    FirstMonthTest() {
        // The connection is opened before the test body and closed after it, so it outlasts every
        // Life.
        SQLiteManager::instance().Connect("kiva7");
        constexpr std::int64_t aMondayMorning = 1'799'049'600 + 8 * hour;
        engine::Clock::Script(aMondayMorning, 0);
    }
    ~FirstMonthTest() override { SQLiteManager::instance().Dispose(); }
};

/// The first card must come within half an hour of play, each day must bring something new, and each visit must allow a run.
TEST_F(FirstMonthTest, BringsSomethingNewEveryDay) {
    const Life::Habit habits[]{{"now and then", 1, 6, 4}, {"twice a day", 2, 5, 6}, {"an hour a day", 3, 12, 7}};
    for (const Life::Habit& habit : habits) {
        SCOPED_TRACE(habit.name);
        Life life(habit, 1);
        for (int today = 1; today <= 30; today++) EXPECT_FALSE(life.Day().empty()) << "day " << today;
        EXPECT_GT(life.beforeFirstCard, 0);
        // At 100 seconds a run, 30 minutes allow at most 18 runs before the first card.
        EXPECT_LE(life.beforeFirstCard, 30 * minute);
        EXPECT_EQ(life.visitsWithoutARun, 0);
        EXPECT_EQ(life.account["stage"].Int(), 30);
        EXPECT_GE(life.account["cars"].Size(), 15u);
    }
}

}  // namespace pimlo
