#pragma once
#include <memory>
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "net/records/goods/DReward.h"
#include "net/records/runs/DMap.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

enum class TYPE_ADVENTURE_MISSION {
    none = 0,
    timeTotal = 1,
    coinItem = 2,
    heartRemain = 3,
    feverUse = 4,
    comboMax = 5,
};

/// The optional goal of a stage.
struct DAdventureMission {
    void UpdateByJson(const engine::JsonValue& mission);

    TYPE_ADVENTURE_MISSION type = TYPE_ADVENTURE_MISSION::none;
    bool isGT = false;  // true: reach at least the limit; false: do not exceed it
    std::shared_ptr<DReward> reward;
    bool isClear = false;
    int limit = 0;
};

/// A stage: data from the server, combined with the table of stages.
struct DAdventureStage {
    DAdventureStage() = default;
    explicit DAdventureStage(int id);
    void UpdateInfo();  // reads the fields below that come from the tables
    /// Reads the "stage" object of a reply. Missing values keep their fields.
    void UpdateByJson(const engine::JsonValue& stage);

    int id = 0;
    int heart = 0;
    bool isFirst = false;  // never played before
    int score = 0;
    float time = 0;  // seconds
    int star = 0;
    std::vector<int> starMission;  // scores for one, two and three stars
    std::shared_ptr<DAdventureMission> mission;
    std::vector<std::shared_ptr<DReward>> rewards;
    std::shared_ptr<DMap> map;

    // From the tables.
    int chapterNo = 0;
    std::string chapterName;
    int stageNo = 0;  // within its chapter
    TYPE_GAME_MODE gameMode{};
    int icon = 0;
    int clearRt = 0;  // reward type of the first clear; 0: none
    std::string desc;
    std::string descMission;
};

}  // namespace pimlo
