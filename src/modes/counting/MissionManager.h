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

/// What a report does to a mission's count.
enum class METHOD_MISSION_SCORE { none, incr, reset, resetGT, clear };  // resetGT: takes only what is more

/// One mission, and how far it has come.
class MissionTracker {
public:
    explicit MissionTracker(const DAdventureMission& info) : info(info) {}
    /// Reports of other kinds are not for it.
    void SetScore(TYPE_ADVENTURE_MISSION type, METHOD_MISSION_SCORE method, int value);
    int Score() const { return score; }
    bool IsSuccess() const;
    std::string ToString() const;  // for the log

private:
    DAdventureMission info;  // its own: the reply to a report brings the stage a new one while the car still rolls
    int score = 0;
};

/// The missions of a stage during a run. A run may have none.
class MissionManager : public engine::Object {
public:
    explicit MissionManager(GameModeBase& ctlGame);
    void Init() { missionTrackers.clear(); }
    void Init(const DAdventureMission* mission);

    void TrackMissionScore(TYPE_ADVENTURE_MISSION type, METHOD_MISSION_SCORE method, int value);
    void TrackObject(int /*tid*/) {}  // no mission counts things

    bool IsEnabled() const { return !missionTrackers.empty(); }
    bool IsMissionSuccess() const;
    MissionTracker* GetMissionTracker(int id);  // from 1
    std::string Result() const;                 // "1" for each that succeeded, "0" for each that did not

private:
    void OnFeverStart(EFeverEvent& e);
    void OnCombo(EActionEvent& e);
    void OnCoin(EHitItemEvent& e);

    std::vector<MissionTracker> missionTrackers;
};

}  // namespace pimlo
