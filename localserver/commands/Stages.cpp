// Runs of the adventure mode.
#include <algorithm>
#include "localserver/Commands.h"
#include "localserver/people/Neighbours.h"
#include "localserver/people/Town.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

// Start saves this word with the run and EndRun compares it, so that a run of another mode can't
// be reported as a stage.
constexpr const char* adventure = "adventure";

// This is a reference, so StageClear copies the old result before it saves the new one.
const JsonValue& Reached(const Call& call, int stage) { return call.player["stages"][std::to_string(stage)]; }

// Open are the stages cleared so far and the next one, up to the end of the table: after stage 4,
// stages 1 to 5.
bool IsOpen(const Call& call, int stage) { return stage >= 1 && stage <= std::min(call.tables.LastStage(), call.player.Int("stage") + 1); }

// ---- ranking of friends

void AnswerRanks(Call& call, const JsonValue& stage) {
    const int id = stage["id"].Int(), score = stage["score"].Int(), best = stage["starMission"][2].Int();
    struct Place {
        int score;
        JsonValue user;
    };
    std::vector<Place> places;
    const JsonValue friends = Friends(call);
    for (const JsonValue& one : friends.Items()) {
        // Friends who are not as far as this stage are left out of its ranking.
        if (one["stage"].Int() < id) continue;
        const std::string uid = one["uid"].Text();
        const Neighbour* neighbour = FindNeighbour(uid);
        // A neighbour's score is worked out from the time since the founding, a real player's is
        // read from the saved stages. Each uid in the list of friends must belong to one or the
        // other.
        const int reached = neighbour ? neighbour->StageScore(id, best, call.now - call.founded)
                                      : (*FindPlayer(call, uid))["stages"][std::to_string(id)]["score"].Int();
        places.push_back({reached, one});
    }
    // Without a score the player is not in the list, and the rank sent as rankMe stays 0.
    if (score > 0) places.push_back({score, call.player.Account(call.uid, call.now)});
    // The player was added last and the sort is stable, so friends with an equal score stay ahead.
    // With friends at 500 and 300, an own score of 500 gives rank 2.
    std::ranges::stable_sort(places, std::greater(), &Place::score);
    JsonValue ranks{JsonValue::List{}};
    int mine = 0;
    for (Place& place : places) {
        const int rank = int(ranks.Size()) + 1;
        if (place.user["uid"].Text() == call.uid) mine = rank;
        place.user.Set("adv_rank", rank);
        place.user.Set("adv_score", place.score);
        ranks.Add(std::move(place.user));
    }
    call.Answer("rankAll", std::move(ranks));
    call.Answer("rankMe", JsonValue::Object{{"adv_rank", mine}, {"adv_score", score}});
}

// ---- before the run

void StageReady(Call& call) {
    const int id = call.request.Int("stage");
    if (!IsOpen(call, id)) return call.Refuse("stage");
    const JsonValue stage = call.levels.Stage(id, Reached(call, id));
    AnswerRanks(call, stage);
    AnswerReady(call);
    call.Answer("stage", stage);
}

// The stage number is saved with the run. StageClear and StageFail take it from there and not from
// the report, so a result counts for the stage that was started.
void Start(Call& call, int stage, const std::string& boost) {
    AnswerRun(call, JsonValue::Object{{"kind", adventure}, {"stage", stage}}, boost);
    call.Answer("stage", call.levels.Stage(stage, Reached(call, stage)));
}

/// No key is needed until the player has cleared a stage, nor for the retry that is offered after a loss. On servers for testing
/// (--beginner) every retry is free.
bool IsFree(const Call& call, int stage) {
    // StageFail sets freeStage. Its resting value 0 matches no stage, since open stages begin at
    // 1.
    const bool isOffered = call.player.Int("freeStage") == stage || !call.beginner.empty();
    return call.player.Int("stage") == 0 || (call.request.Text("retry") == "1" && isOffered);
}

/// Starts the requested stage, or the first one if the request names none.
void StageInit(Call& call) {
    const int stage = call.request.Int("stage", 1);
    if (!IsOpen(call, stage)) return call.Refuse("stage");
    // The key comes before the boosters, so a refused start doesn't cost any of them.
    if (!IsFree(call, stage) && !call.player.UseKey(1, call.now)) return call.Refuse("key");
    // Any start uses up the offer, even if it is for another stage.
    call.player.Set("freeStage", 0);
    Start(call, stage, TakeBoosters(call));
    call.AnswerAccount();
}

// ---- after the run

/// Combines the saved result of a stage with a new one: the best of each value stays.
JsonValue Better(const JsonValue& before, const Call& call) {
    const Request& report = call.request;
    const double time = SecondsOf(report);
    const double best = before["time"].Double();
    // A saved time of 0 means that there is none yet, so the new one is taken as it is; after that
    // the shorter wins: 50 and then 42 leaves 42. Mission and find stay 1 once reached.
    return JsonValue::Object{
        {"score", std::max(before["score"].Int(), std::min(report.Int("score"), economy::mostPointsInARun))},
        {"time", best > 0 ? std::min(best, time) : time},
        {"star", std::max(before["star"].Int(), std::clamp(report.Int("star"), 0, 3))},
        {"mission", before["mission"].Int() || report.Text("mission") == "1" ? 1 : 0},
        {"find", before["find"].Int() || HasFind(call) ? 1 : 0},
    };
}

// Counts the chapters that are open with the stars saved now. The first needs no stars, the others
// need the number in the table, and none is open before the stage crazyFrom.
int OpenCrazyChapters(const Call& call) {
    if (call.player.Int("stage") < economy::crazyFrom) return 0;
    const int stars = call.player.Stars();
    return int(std::ranges::count_if(call.tables.crazyStars, [&](const auto& entry) { return entry.first == 1 || stars >= entry.second; }));
}

/// Gives what the table of stages has for the first clear.
void GiveFirstClear(Call& call, int stage) {
    // The table names the kind of gift for a stage; the amount is looked up by kind and is 1 if
    // none is listed.
    const auto gift = call.tables.stageGifts.find(stage);
    if (gift == call.tables.stageGifts.end()) return;
    const auto amount = economy::stageGifts.find(gift->second);
    call.Give("rewardLobby", {{gift->second, amount == economy::stageGifts.end() ? 1 : amount->second}});
}

// Rewards depend on the difference between the old and the new result, so everything about the old
// state has to be read before the new one is saved.
void StageClear(Call& call) {
    const int stage = EndRun(call, adventure)["stage"].Int();
    // An empty run gives stage 0, which is never a real stage.
    if (!stage) return call.Refuse("run");
    const std::string id = std::to_string(stage);
    const JsonValue before = Reached(call, stage), after = Better(before, call);
    // Better keeps the higher number of stars, so newStars can't be negative: 1 star before and 3
    // now gives 2, a worse run gives 0.
    const int chapters = OpenCrazyChapters(call), newStars = after["star"].Int() - before["star"].Int();
    const bool isFirst = stage > call.player.Int("stage");
    call.player.Set("stages", id, after);
    // Clearing an earlier stage again must not lower the progress.
    call.player.Set("stage", std::max(stage, call.player.Int("stage")));
    call.player.Set("lostStage", 0);
    call.player.Count(TYPE_EVENT::star, newStars);

    const JsonValue info = call.levels.Stage(stage, after);
    const Gift forMission = Gift::Read(info["mission"]);
    // The mission's gift is given once, in the run where the mission goes from 0 to 1.
    if (after["mission"].Int() && !before["mission"].Int() && forMission.type != TYPE_REWARD::none) {
        call.Give("rewardMission", {forMission});
    }
    Gifts gifts{{TYPE_REWARD::coin, economy::coinsForClear + economy::coinsForStar * newStars}};
    // Only the run that brings the third star gets this gift.
    if (newStars && after["star"].Int() == 3) gifts.push_back(economy::allStarsGift);
    if (info.Has("find") && HasFind(call)) {
        // This has to ask the old result, since the new one already includes this find. The first
        // find gives the stage's gift, later ones give coins.
        if (before["find"].Int()) {
            gifts.front().amount += economy::coinsForFoundAgain;
        } else {
            gifts.push_back(Gift::Read(info["find"]));
        }
    }
    call.Give("rewardGame", gifts);
    OfferLuck(call, TYPE_FILM::stageCleared, gifts);  // the same again for a video ad
    if (isFirst) GiveFirstClear(call, stage);
    if (OpenCrazyChapters(call) > chapters) call.Answer("crazy", chapters + 1);  // the first one that is new
    AnswerRanks(call, info);
    call.Answer("stage", info);
    call.AnswerAccount();
}

void StageFail(Call& call) {
    const int stage = EndRun(call, adventure)["stage"].Int();
    if (!stage) return call.Refuse("run");
    // A lost run doesn't change the saved result.
    call.Answer("stage", call.levels.Stage(stage, Reached(call, stage)));
    // After the first loss of stage 7 the retry is free. If that is lost too, retry is "0" and
    // stays so until a stage is cleared or a different one is lost.
    const bool isFirst = call.player.Int("lostStage") != stage;  // the first loss in a row
    call.Answer("retry", isFirst ? "1" : "0");
    call.player.Set("freeStage", isFirst ? stage : 0);
    call.player.Set("lostStage", stage);
    // For display only: EndRun has already credited these coins, with the same limits.
    call.Answer("coin", std::clamp(call.request.Int("coin"), 0, economy::mostCoinsInARun));
    OfferLuck(call, TYPE_FILM::stageLost, economy::consolation);
    call.AnswerAccount();
}

/// Only possible during a run.
void ReviveForMoney(Call& call) {
    // The run stays saved, because its end still has to be reported.
    if (call.player["run"].IsNull()) return call.Refuse("run");
    if (!Take(call.player, TYPE_REWARD::revive, economy::prices.at("retryRevive"))) return call.Refuse("money");
    call.player.Count(TYPE_EVENT::revive);
    call.AnswerAccount();
}

}  // namespace

// The tutorial begins like any stage; without a stage number in the request it is stage 1. The
// array is static, so the returned span stays valid.
std::span<const Command> StageCommands() {
    static constexpr Command commands[]{
        {"GAME_TUTORIAL_INIT", Command::Once, StageInit}, {"GAME_STAGE_READY", Command::Once, StageReady},
        {"GAME_STAGE_INIT", Command::Once, StageInit},    {"GAME_STAGE_CLEAR", Command::Once, StageClear},
        {"GAME_STAGE_FAIL", Command::Once, StageFail},    {"ITEM_BUY_RETRY_REVIVE", Command::Once, ReviveForMoney},
    };
    return commands;
}

}  // namespace pimlo::server
