// What all modes have in common: how a run begins, and how it is reported.
#include <algorithm>
#include "engine/text/Hash.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"
#include "localserver/Commands.h"
#include "localserver/rules/Skills.h"
#include "net/records/runs/DFieldItem.h"
#include "net/records/runs/DScore.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

/// The points for everything that scores.
JsonValue Scores() {
    static constexpr DScore points[]{
        {TYPE_SCORE::turn1, 10},       {TYPE_SCORE::turn2, 30},      {TYPE_SCORE::turn3, 50},       {TYPE_SCORE::turnAccuracy, 1},
        {TYPE_SCORE::turnFinal, 20},   {TYPE_SCORE::combo, 10},      {TYPE_SCORE::comboLimit, 100}, {TYPE_SCORE::itemScore1, 10},
        {TYPE_SCORE::itemScore2, 100}, {TYPE_SCORE::itemRandom, 30}, {TYPE_SCORE::npcPress, 50},    {TYPE_SCORE::heart, 200},
        {TYPE_SCORE::bossAttack, 100},
    };
    JsonValue scores{JsonValue::List{}};
    for (const DScore& one : points) scores.Add(JsonValue::Object{{"id", int(one.type)}, {"sa", one.score}});
    return scores;
}

/// The items that a box on the road may hold.
JsonValue FieldItems() {
    static constexpr DFieldItem held[]{{TYPE_ITEM::shield, 1, 5}, {TYPE_ITEM::magnet, 1, 12}};
    JsonValue items{JsonValue::List{}};
    for (const DFieldItem& one : held) items.Add(JsonValue::Object{{"id", int(one.type)}, {"r", one.ratio}, {"d", one.duration}});
    return items;
}

/// The values that all cars have, and the boosters in use.
JsonValue Driver(std::string_view boost) {
    JsonValue car = JsonValue::Object{
        {"spd", 69},
        {"acc", 45},
        {"gear", JsonValue::List{1, 1, 1, 1, 1}},
        {"penalty", JsonValue::List{0.25, 0, 0}},
        {"feverSpd", 3},
        {"feverAcc", 5},
        {"feverDur", 2.5},
        {"feverRT", 2},
        {"feverRP", 10},
    };
    // boost must hold at least three characters here. TakeBoosters returns exactly three, so "101"
    // sets ub1 and ub3 to "1" and ub2 to "0".
    for (int i = 0; i < 3; i++) car.Set("ub" + std::to_string(i + 1), boost[i] == '1' ? "1" : "0");
    return car;
}

/// The play log ends with how often each kind of thing happened: "2|1002|4" is four fevers, "7|022|3" three hops on a head, "5|1002|1" a
/// revival by the pet, which costs nothing. Other revivals count when they are paid for.
std::string Counts(const Call& call) { return std::string(engine::Split(call.request.Field("al"), "[+]").back()); }

// Adds the run's counts to the player's deeds. Entries without exactly three parts are skipped, an
// unreadable number counts as 0, and one entry adds at most 1000: "2|1002|5000" gives 1000 fevers.
void CountDeeds(Call& call) {
    // Split returns views, so the text they point into has to outlive the loop.
    const std::string counts = Counts(call);
    for (std::string_view entry : engine::Split(counts, "@")) {
        const auto parts = engine::Split(entry, "|");
        if (parts.size() != 3) continue;
        const int times = std::clamp(engine::ParseInt(parts[2]).value_or(0), 0, 1000);
        if (parts[0] == "2") call.player.Count(Deed::fever, times);
        // The last digit decides: "7|022|3" adds three hops, "7|021|3" none.
        if (parts[0] == "7" && parts[1].ends_with("2")) call.player.Count(Deed::hop, times);
        if (parts[0] == "5" && parts[1] == "1002") call.player.Count(TYPE_EVENT::revive, times);
    }
}

}  // namespace

// Saves the run under a new random name and sends that name to the client. EndRun accepts a report
// only if it brings the same name back, so starting another run makes the earlier one impossible
// to finish.
void AnswerRun(Call& call, JsonValue run, const std::string& boost) {
    const std::string name = "g" + engine::Hex(engine::RandomBytes(8));
    run.Set("tx", name);
    call.player.Set("run", std::move(run));
    AnswerRules(call, boost);
    call.Answer("tx", name);
}

void AnswerRules(Call& call, const std::string& boost) {
    JsonValue car = Driver(boost), pet{JsonValue::Object{}};
    AddSkills(car, call.player, TYPE_REWARD::car, call.tables.cars);
    AddSkills(pet, call.player, TYPE_REWARD::pet, call.tables.pets);
    call.Answer("car", std::move(car));
    call.Answer("pet", std::move(pet));
    call.Answer("boost", boost);
    call.Answer("fs", FieldItems());
    call.Answer("ss", Scores());
}

// Uses up an item if the player has one and charges the price only otherwise. False means that
// neither worked.
bool Take(Player& player, TYPE_REWARD item, const DPrice& price) { return player.TakeItem(item) || player.Pay(price); }

// Takes or sells the requested boosters and returns those that the player really got. If "11" is
// requested and the second can't be paid, the result is "100": the run starts without it instead
// of being refused.
std::string TakeBoosters(Call& call) {
    std::string boost = call.request.Text("boost");
    // Pads a short text with '0' and cuts a long one, so that the loop can read three characters.
    boost.resize(3, '0');
    for (int i = 0; i < 3; i++) {
        const auto type = TYPE_REWARD(int(TYPE_REWARD::booster1) + i);
        const bool isTaken = boost[i] == '1' && Take(call.player, type, economy::prices.at("booster" + std::to_string(i + 1)));
        boost[i] = isTaken ? '1' : '0';
    }
    return boost;
}

// An unreadable time counts as 0, and an hour is the most that is accepted.
double SecondsOf(const Request& report) { return std::clamp(engine::ParseDouble(report.Text("time")).value_or(0), 0., 3600.); }

// Closes the saved run, credits its coins and deeds, and returns what AnswerRun saved. The result
// is empty if the name or the mode doesn't match; callers must check for that before they give
// rewards.
JsonValue EndRun(Call& call, const char* kind) {
    const JsonValue run = call.player["run"];
    if (call.request.Text("tx").empty() || run["tx"].Text() != call.request.Text("tx") || run["kind"].Text() != kind) return {};
    // Removing the run makes a second report with the same name fail, so its coins are earned
    // once.
    call.player.Set("run", JsonValue{});
    const int coins = std::clamp(call.request.Int("coin"), 0, economy::mostCoinsInARun);
    call.player.Earn(TYPE_MONEY::coin, coins);
    call.player.Count(Deed::findCoin, coins);
    CountDeeds(call);
    return run;
}

// Only the presence of the entry matters, not the number after it.
bool HasFind(const Call& call) { return Counts(call).find("@6|2001|") != std::string::npos; }

}  // namespace pimlo::server
