// Runs of the adventure.
#include <algorithm>
#include "engine/text/Hash.h"
#include "engine/text/Numbers.h"
#include "localserver/Commands.h"
#include "localserver/Prices.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

constexpr int lastStage = 100, adventure = 1;

/// Points for everything that counts, by kind of score.
JsonValue Scores() {
    static constexpr int points[]{10, 30, 50, 1, 20, 10, 100, 10, 100, 30, 50, 200, 100};
    JsonValue scores{JsonValue::List{}};
    for (int i = 0; i < int(std::size(points)); i++) scores.Add(JsonValue::Object{{"id", i + 1}, {"sa", points[i]}});
    return scores;
}

/// What a box on the road may hold: item, weight, seconds.
JsonValue FieldItems() {
    return JsonValue::List{JsonValue::Object{{"id", 2}, {"r", 1}, {"d", 5}}, JsonValue::Object{{"id", 4}, {"r", 1}, {"d", 12}}};
}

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
    for (int i = 0; i < 3; i++) car.Set("ub" + std::to_string(i + 1), boost[i] == '1' ? "1" : "0");
    return car;
}

/// Starts a run: the report that ends it must name it, and is taken once.
void AnswerRun(Call& call, int stage, const std::string& boost) {
    const std::string run = "g" + engine::Hex(engine::RandomBytes(8));
    call.player.Set("run", JsonValue::Object{{"tx", run}, {"stage", stage}});
    call.Answer("stage", call.levels.Stage(stage, call.player["stages"][std::to_string(stage)]));
    call.Answer("car", Driver(boost));
    call.Answer("pet", JsonValue::Object{});
    call.Answer("boost", boost);
    call.Answer("tx", run);
    call.Answer("fs", FieldItems());
    call.Answer("ss", Scores());
}

/// From the bag, or for its price.
bool Take(Player& player, TYPE_REWARD item, const DPrice& price) {
    if (player.Items(item) < 1) return player.Pay(price.type, price.price);
    player.AddItems(item, -1);
    return true;
}

/// "000" when none can be paid.
std::string TakeBoosters(Call& call) {
    std::string boost = call.request.Text("boost");
    boost.resize(3, '0');
    for (int i = 0; i < 3; i++) {
        const auto type = TYPE_REWARD(int(TYPE_REWARD::booster1) + i);
        const bool isTaken = boost[i] == '1' && Take(call.player, type, prices.at("booster" + std::to_string(i + 1)));
        boost[i] = isTaken ? '1' : '0';
    }
    return boost;
}

void StageInit(Call& call) {
    const int stage = call.request.Int("stage");
    if (stage < 1 || stage > std::min(lastStage, call.player.Int("stage") + 1)) return call.Refuse("stage");
    // The very first run, and a run that begins anew right after it ended, are free.
    const bool isFree = call.player.Int("stage") == 0 || call.request.Text("retry") == "1";
    if (!isFree && !call.player.UseKey(adventure, call.now)) return call.Refuse("key");
    AnswerRun(call, stage, TakeBoosters(call));
    call.AnswerAccount();
}

void TutorialInit(Call& call) { AnswerRun(call, 1, "000"); }

/// Ends the run that the report names; 0 when it is none that is under way.
int EndRun(Call& call) {
    const JsonValue run = call.player["run"];
    if (run.IsNull() || call.request.Text("tx").empty() || run["tx"].Text() != call.request.Text("tx")) return 0;
    call.player.Set("run", JsonValue{});
    call.player.Earn(TYPE_MONEY::coin, std::clamp(call.request.Int("coin"), 0, 10000));
    return run["stage"].Int();
}

/// Everything stays at its best.
JsonValue Better(const JsonValue& before, const Request& report) {
    const double time = engine::ParseDouble(report.Text("time")).value_or(0);
    const double best = before["time"].Double();
    return JsonValue::Object{
        {"score", std::max(before["score"].Int(), report.Int("score"))},
        {"time", best > 0 ? std::min(best, time) : time},
        {"star", std::max(before["star"].Int(), std::clamp(report.Int("star"), 0, 3))},
        {"mission", before["mission"].Int() || report.Text("mission") == "1" ? 1 : 0},
    };
}

void StageClear(Call& call) {
    const int stage = EndRun(call);
    if (!stage) return call.Refuse("run");
    const std::string id = std::to_string(stage);
    const JsonValue before = call.player["stages"][id], after = Better(before, call.request);
    JsonValue stages = call.player["stages"];
    stages.Set(id, after);
    call.player.Set("stages", std::move(stages));
    call.player.Set("stage", std::max(stage, call.player.Int("stage")));

    const JsonValue info = call.levels.Stage(stage, after);
    if (after["mission"].Int() && !before["mission"].Int() && info["mission"]["rt"].Int()) {
        call.player.Give(info["mission"], call.now);
        const JsonValue& mission = info["mission"];
        call.Answer("rewardMission",
                    JsonValue::List{JsonValue::Object{{"rt", mission["rt"]}, {"rp", mission["rp"]}, {"ra", mission["ra"]}}});
    }
    call.Answer("stage", info);
    call.AnswerAccount();
}

/// Only in the middle of a run.
void ReviveForMoney(Call& call) {
    const JsonValue& run = call.player["run"];
    if (run.IsNull() || run["stage"].Int() != call.request.Int("stage")) return call.Refuse("run");
    if (!Take(call.player, TYPE_REWARD::revive, prices.at("retryRevive"))) return call.Refuse("money");
    call.AnswerAccount();
}

/// The reward of a film in the middle of a run is the run itself.
void WatchAd(Call& call) {
    constexpr int revive = 2;
    if (call.request.Int("scene") != revive) return call.Refuse("scene");
    if (call.player["run"].IsNull()) return call.Refuse("run");
    call.AnswerAccount();
}

void StageFail(Call& call) {
    const int stage = EndRun(call);
    if (!stage) return call.Refuse("run");
    call.Answer("stage", call.levels.Stage(stage, call.player["stages"][std::to_string(stage)]));
    call.Answer("coin", std::max(0, call.request.Int("coin")));
    call.AnswerAccount();
}

}  // namespace

std::span<const Command> StageCommands() {
    static constexpr Command commands[]{
        {"GAME_TUTORIAL_INIT", Command::Once, TutorialInit},      {"GAME_STAGE_INIT", Command::Once, StageInit},
        {"GAME_STAGE_CLEAR", Command::Once, StageClear},          {"GAME_STAGE_FAIL", Command::Once, StageFail},
        {"ITEM_BUY_RETRY_REVIVE", Command::Once, ReviveForMoney}, {"WATCH_AD", Command::Once, WatchAd},
    };
    return commands;
}

}  // namespace pimlo::server
