/*
 * Fills a stage from two sources: the server's JSON and the stage table. UpdateByJson() takes over
 * the fields that are present, then calls UpdateInfo() to load the table's row for the id. Rewards
 * and missions are turned into records on the way.
 */
#include "net/records/DAdventureStage.h"
#include <cstdlib>
#include "core/extensions/ListExtensions.h"
#include "data/tables/TableStage.h"

namespace pimlo {

using engine::JsonValue;

// The short keys win over the long ones. A mission's own "type" is its kind of goal, so its reward
// type comes under "rt".
static std::shared_ptr<DReward> ReadReward(const JsonValue& json) {
    auto either = [&](const char* key, const char* other) { return json.Contains(key) ? json[key].Int() : json[other].Int(); };
    return std::make_shared<DReward>(TYPE_REWARD(either("rt", "type")), either("rp", "param"), either("ra", "amount"));
}

/// The sign of the type tells which side of the limit counts.
static std::shared_ptr<DAdventureMission> ReadMission(const JsonValue& json) {
    auto mission = std::make_shared<DAdventureMission>();
    int type = json["type"].Int();
    // A type of -3 gives mission type 3 with isGT false; 3 gives the same type with isGT true.
    // Zero counts as positive.
    mission->isGT = type >= 0;
    mission->type = TYPE_ADVENTURE_MISSION(std::abs(type));
    mission->limit = json["limit"].Int();
    mission->reward = ReadReward(json);
    mission->isClear = json["clear"].Text() == "1";
    return mission;
}

// Needs a valid id, and overwrites gameMode with the table's value.
void DAdventureStage::UpdateInfo() {
    RowStage row = TableStage::instance().GetInfo(id);
    chapterNo = row.chapterNo;
    chapterName = row.chapterName;
    stageNo = row.stageNo;
    gameMode = row.mode;
    icon = row.icon;
    clearRt = row.clearRt;
    desc = row.desc;
    descMission = row.descMission;
}

void DAdventureStage::UpdateByJson(const JsonValue& stage) {
    // The old value is passed as the fallback, so a partial reply leaves the other fields alone.
    id = stage["id"].Int(id);
    heart = stage["heart"].Int(heart);
    if (stage.Contains("first")) isFirst = stage["first"].Text() == "1";
    score = stage["score"].Int(score);
    time = stage["time"].Float(time);
    star = stage["star"].Int(star);
    if (stage["starMission"].IsList()) starMission = ToIntArray(stage["starMission"].Items());
    if (stage["mission"].IsObject()) mission = ReadMission(stage["mission"]);
    if (stage["reward"].IsList()) {
        // A new list replaces the old one; without this, rewards would pile up with each update.
        rewards.clear();
        for (const JsonValue& reward : stage["reward"].Items()) rewards.push_back(ReadReward(reward));
    }
    if (const JsonValue& file = stage["map"]; file.IsObject()) {
        map = std::make_shared<DMap>(DMap{file["id"].Text(), file["file"].Text(), file["hash"].Text()});
    }
    UpdateInfo();
    // Has to follow UpdateInfo(), which would otherwise replace the server's mode with the
    // table's.
    if (stage.Has("mode")) gameMode = TYPE_GAME_MODE(stage["mode"].Int());
}

}  // namespace pimlo
