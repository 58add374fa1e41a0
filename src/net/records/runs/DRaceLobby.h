#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>
#include "engine/base/NamedEnum.h"
#include "net/records/people/DUser.h"
#include "net/records/runs/DMap.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

NAMED_ENUM(TYPE_PVP, vs5 = 1, challenge, revenge)

/// An opponent: a player with a recorded run.
struct DUserGhost : DUser {
    using DUser::DUser;
    void UpdateByJson(const engine::JsonValue& user) override;
    void SetFinish(float seconds);

    std::vector<std::string> ghostData;  // action records, in order
    std::string filename;
    float time = 0;  // seconds
    bool finished = false;
};

/// A player in a rank list or a race message.
struct DUserPvp : DUser {
    using DUser::DUser;
    void UpdateByJson(const engine::JsonValue& user) override;

    std::string msgId;
    int turn = 0;
    std::int64_t msgCreated = 0;  // Unix seconds
    int map = 0;
};

/// One of the player's own past races.
struct DRaceRecord {
    DRaceRecord() = default;
    explicit DRaceRecord(const engine::JsonValue& record);

    std::int64_t recorded = 0;  // Unix seconds
    int map = 0;
    int rank = 0;
    float laptime = 0;  // seconds
    int users = 0;
};

/// A race, ready to start.
struct DRaceStage {
    void UpdateByJson(const engine::JsonValue& stage);
    /// Sorts those who have finished to the front, then by time.
    static void SortByOutcome(std::vector<std::shared_ptr<DUserGhost>>& users);

    int leagueId = 0;
    std::string leagueIcon;
    std::string leagueName;
    int id = 0;
    int heart = 0;
    TYPE_PVP type{};
    std::string rtid;  // id of the opponent, duel or earlier race that this race is against
    int turn = 0;
    int ghostMax = 0;        // number of opponents
    std::string ghostFiles;  // names of the recorded runs, as the server lists them; not used
    std::vector<std::shared_ptr<DUserGhost>> ghostUsers;
    std::shared_ptr<DMap> map;
};

/// The player's place in this week's league.
struct DRaceLobby {
    void UpdateByJson(const engine::JsonValue& rac);
    int remainTime() const;  // until the weekly reset; below 0 once it has passed

    int score = 0;
    int week = 0;
    int rank = 0;
    std::shared_ptr<DRaceStage> stage;
    std::vector<std::shared_ptr<DUserPvp>> ranks;
    std::int64_t reset = 0;  // Unix seconds
};

}  // namespace pimlo
