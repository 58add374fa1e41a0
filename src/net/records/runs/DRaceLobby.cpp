/*
 * Reads the weekly league, the race that is ready to start with its opponents, and past races.
 * DRaceLobby creates the stage, the stage creates its opponents, and each opponent unpacks its own
 * recorded run. The opponents are sorted once they are read, and can be sorted again with
 * SortByOutcome after SetFinish has changed their times.
 */
#include "net/records/runs/DRaceLobby.h"
#include <algorithm>
#include "core/time/TimeUtil.h"
#include "data/tables/TableRaceLeague.h"
#include "engine/base/Log.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

using engine::JsonValue;

/// Reads a run recorded by another player: "data for the server@0|car|pet|...@action@action@". If it is invalid, the opponent has none.
static void ReadRun(DUserGhost& user, const std::string& text) {
    // For "x@0|12|7@a@b" the car is 12, the pet is 7 and the actions are "a" and "b". The first
    // record is not used here.
    const auto records = engine::Split(text, "@");
    const auto cars = records.size() > 1 ? engine::Split(records[1], "|") : std::vector<std::string_view>();
    const auto car = cars.size() > 2 ? engine::ParseInt(cars[1]) : std::nullopt, pet = cars.size() > 2 ? engine::ParseInt(cars[2]) : car;
    // Logs the problem without failing the reply, so the opponent stays in the race with an empty
    // ghostData.
    if (!car || !pet) return engine::Log::Error("The recorded run of {} cannot be read", user.uid);
    user.carMid = *car;
    user.petMid = *pet;
    for (std::size_t i = 2; i < records.size(); i++) {
        if (!records[i].empty()) user.ghostData.emplace_back(records[i]);
    }
}

void DUserGhost::UpdateByJson(const JsonValue& user) {
    DUser::UpdateByJson(user);
    ReplyReader in(user);
    // ReadRun appends, so a second update would otherwise add its actions to the old ones.
    ghostData.clear();
    if (in.Has("ghost")) ReadRun(*this, user["ghost"].Text());
    in.Need("file", filename);
    in.Need("time", time);
    // The reply has milliseconds: 83500 becomes 83.5. Values of 0 or less are kept as they are.
    if (time > 0) time /= 1000;
}

void DUserGhost::SetFinish(float seconds) {
    time = seconds;
    finished = true;
}

void DUserPvp::UpdateByJson(const JsonValue& user) {
    DUser::UpdateByJson(user);
    ReplyReader in(user);
    in.Read("id", msgId);
    in.Read("turn", turn);
    // The creation time is required only for entries that have a map.
    if (!in.Has("map")) return;
    in.Need("created", msgCreated);
    in.Read("map", map);
}

DRaceRecord::DRaceRecord(const JsonValue& record) {
    ReplyReader in(record);
    in.Need("recorded", recorded);
    in.Need("map", map);
    in.Need("rank", rank);
    int milliseconds = 0;
    in.Need("laptime", milliseconds);
    laptime = float(milliseconds) / 1000;
    in.Need("ghosts");
    // Only the number of ghosts is kept, not their data.
    users = int(in.Items("ghosts").size());
}

void DRaceStage::SortByOutcome(std::vector<std::shared_ptr<DUserGhost>>& users) {
    // Stable, so equal times keep their order. Newly read opponents are all unfinished, which
    // leaves the recorded time to decide.
    std::ranges::stable_sort(users,
                             [](const auto& a, const auto& b) { return a->finished != b->finished ? a->finished : a->time < b->time; });
}

template <class User>
static std::vector<std::shared_ptr<User>> ReadUsers(const JsonValue::List& list) {
    std::vector<std::shared_ptr<User>> users;
    for (const JsonValue& one : list) {
        users.push_back(std::make_shared<User>(""));
        users.back()->UpdateByJson(one);
    }
    return users;
}

void DRaceStage::UpdateByJson(const JsonValue& stage) {
    ReplyReader in(stage);
    if (in.Has("league")) {
        in.Read("league", leagueId);
        const RowRaceLeague* row = TableRaceLeague::instance().Find(leagueId);
        // A league that the table does not have gets an empty icon and name.
        leagueIcon = row ? row->icon : "";
        leagueName = row ? row->name() : "";
    }
    in.Need("id", id);
    in.Need("heart", heart);
    in.Need("type", type);
    in.Read("rtid", rtid);
    in.Read("turn", turn);
    in.Need("ghostMax", ghostMax);
    in.Need("gfiles", ghostFiles);
    in.Need("ghosts");
    ghostUsers = ReadUsers<DUserGhost>(in.Items("ghosts"));
    SortByOutcome(ghostUsers);
    in.Need("map");
    map = DMap::Read(stage["map"]);
}

void DRaceLobby::UpdateByJson(const JsonValue& rac) {
    ReplyReader in(rac);
    in.Read("score", score);
    in.Read("week", week);
    in.Read("rank", rank);
    in.Read("reset", reset);
    if (in.Has("stage")) {
        // A new stage for each reply, so no value of the previous race can remain.
        stage = std::make_shared<DRaceStage>();
        stage->UpdateByJson(rac["stage"]);
    }
    if (in.Has("ranks")) ranks = ReadUsers<DUserPvp>(in.Items("ranks"));
}

// Subtracts in 64 bits and narrows only the difference, which is small enough for an int when the
// reset is near.
int DRaceLobby::remainTime() const { return int(reset - TimeUtil::GetTimeStamp()); }

}  // namespace pimlo
