/*
 * Combines a stage from the server with its row in the stage table. The id links both, so
 * UpdateByJson reads it before it calls UpdateInfo, and applies the server's mode last. A stage
 * built from an id alone has only the table's values.
 */
#include "net/records/runs/DAdventureStage.h"
#include <cstdlib>
#include "data/tables/TableStage.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

using engine::JsonValue;

/// A negative type means that the limit must not be exceeded.
void DAdventureMission::UpdateByJson(const JsonValue& mission) {
    ReplyReader in(mission);
    int kind = 0;
    in.Need("type", kind);
    // The sign holds the direction and the absolute value the type: 3 is heartRemain with at least
    // the limit, -3 is heartRemain with at most the limit.
    isGT = kind >= 0;
    type = TYPE_ADVENTURE_MISSION(std::abs(kind));
    in.Need("limit", limit);
    reward = std::make_shared<DReward>(mission);
    in.Need("clear", isClear);
}

DAdventureStage::DAdventureStage(int id) : id(id) { UpdateInfo(); }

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
    ReplyReader in(stage);
    in.Read("id", id);
    in.Read("heart", heart);
    in.Read("first", isFirst);
    in.Read("score", score);
    in.Read("time", time);
    in.Read("star", star);
    in.Read("starMission", starMission);
    if (in.Has("mission")) {
        // A new object, so that nothing from an earlier mission remains.
        mission = std::make_shared<DAdventureMission>();
        mission->UpdateByJson(stage["mission"]);
    }
    if (in.Has("reward")) {
        rewards.clear();
        for (const JsonValue& reward : in.Items("reward")) rewards.push_back(std::make_shared<DReward>(reward));
    }
    if (in.Has("map")) map = DMap::Read(stage["map"]);
    // Must follow the reading of the id, and precede that of the mode, which it would otherwise
    // replace.
    UpdateInfo();
    in.Read("mode", gameMode);  // overrides the value of the table
}

}  // namespace pimlo
