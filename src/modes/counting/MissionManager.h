#pragma once
#include <string>
#include <vector>
#include "engine/base/Object.h"
#include "net/records/runs/DAdventureStage.h"

namespace pimlo {

class GameModeBase;
struct EActionEvent;
struct EFeverEvent;
struct EHitItemEvent;

/// How a reported value changes the score of a mission.
enum class METHOD_MISSION_SCORE { none, incr, reset, resetGT, clear };  // resetGT: only if the value is greater

/// One mission and its progress.
class MissionTracker {
public:
    explicit MissionTracker(const DAdventureMission& info) : info(info) {}
    /// Ignores values for missions of another type.
    void SetScore(TYPE_ADVENTURE_MISSION type, METHOD_MISSION_SCORE method, int value);
    int Score() const { return score; }
    bool IsSuccess() const;
    std::string ToString() const;  // for the log

private:
    DAdventureMission info;  // copied, because the server's reply to the result replaces the stage's mission before the run is over
    int score = 0;
};

/// The missions of a stage during a run. A run may have none.
class MissionManager : public engine::Object {
public:
    explicit MissionManager(GameModeBase& ctlGame);
    void Init() { missionTrackers.clear(); }
    void Init(const DAdventureMission* mission);

    void TrackMissionScore(TYPE_ADVENTURE_MISSION type, METHOD_MISSION_SCORE method, int value);
    void TrackObject(int /*tid*/) {}  // no mission counts objects

    bool IsEnabled() const { return !missionTrackers.empty(); }
    bool IsMissionSuccess() const;
    MissionTracker* GetMissionTracker(int id);  // id: 1 = the first
    std::string Result() const;                 // one digit per mission: "1" = success

private:
    void OnFeverStart(EFeverEvent& e);
    void OnCombo(EActionEvent& e);
    void OnCoin(EHitItemEvent& e);

    std::vector<MissionTracker> missionTrackers;
};

}  // namespace pimlo
