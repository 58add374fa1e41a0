#pragma once
#include <map>
#include <string>
#include <vector>
#include "core/GameTypes.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

class ParamControl;

/// What one car can do. The player's comes from the server; abilities add to it before the race, weather takes from it.
/// Distances in blocks, times in seconds, chances from 0 to 1. What is named scale is added to 1, unless it has a base.
struct CarSetting {
    explicit CarSetting(bool isActor);
    /// Takes what the server's record has; all else stays.
    void ReadServer(const engine::JsonValue& car);
    /// Counts in what the abilities have added, and the boosters. Once, before the race.
    void CalcSkillEffect(ParamControl& ctlParam);

    // ---- chances: each call throws the dice anew
    bool IsDoubleEnergy() const;
    bool IsPossibleIgnoreComboCancel() const;
    bool IsPossibleIgnoreObstacle(int gid, int tid) const;
    bool IsCrashableObstacle(int gid, int tid) const;
    float GetObstacleEffectScale(int gid, int tid) const;

    float Gravity() const { return gravityBase + gravityIncr; }
    float ColliderScale() const { return colliderScaleBase + colliderScaleIncr; }
    float FinalScoreScale() const { return finalScoreScaleBase + finalScoreScaleIncr; }
    float EnergyScoreScale() const { return energyScoreScaleBase + energyScoreScaleIncr; }
    float FeverTimeScale() const { return feverTimeScaleBase + feverTimeScaleIncr; }
    float FeverSpeedScale() const { return feverSpeedScaleBase + feverSpeedScaleIncr; }
    float ItemTimeScale() const { return itemTimeScaleBase + itemTimeScaleIncr; }

    /// As recorded runs have it: ten fields, each with its "|".
    std::string ToString() const;

    bool isActor;  // the player's
    int energyMax = 6;

    // ---- speed
    float speedMax = 2.3f, speedMaxIncr = 0;
    float acc = 1.5f;
    std::vector<float> gearAccList{1, 1, 1, 1, 1};  // times `acc`
    float speedMin = 0.02f;                         // below it a car without energy stands
    float dec = 0.8f;                               // without energy
    std::vector<float> comboSpeedList;              // added to the top speed, by the length of the combo
    float comboSpeedScale = 0;

    // ---- turns. The first two by result: bad, good, great
    std::vector<float> actionPenaltySpeed{0.25f, 0, 0};  // share of the speed that is lost
    float actionPenaltySpeedScale = 0;
    float turnDurationMin = 0.1f, turnDurationMax = 0.5f;  // of a quarter turn, at top speed and standing
    float actionScale = 0;                                 // widens the windows of turn signs
    float actionPerfectProb = 0;

    // ---- jumps. By these two the build hangs the coins over gaps, and tells of those that nobody reaches
    static constexpr double USUAL_GRAVITY = 1.78, USUAL_JUMP = 5.18;
    float gravityBase = USUAL_GRAVITY, gravityIncr = 0;  // times the world's
    int jumpCountMax = 2;                                // before it must land
    float jumpSpeedMax[2]{USUAL_JUMP, 5.6f};             // upwards: the first jump, a second one
    float jumpForwardSpeedRange[2]{1.7f, 2.5f}, jumpDownSpeedRange[2]{1, 1.5f};
    float jumpForwardSpeedScale = 0, jumpDownSpeedScale = 0;

    // ---- slopes, by grade from 1 to 4
    std::vector<float> slopeAccList{1.12f, 1.16f, 1.24f, 1.38f}, slopeDecList{1.06f, 1.08f, 1.12f, 1.19f};  // down, up
    float slopeAccScale = 0, slopeDecScale = 0;
    float slopeMotionDuration = 0.18f;  // the longest time to tilt

    float teleportDuration = 1.2f;

    // ---- fever
    float feverSpeedMax = 3, feverAcc = 5, feverDuration = 2.5f;
    float feverTimeScaleBase = 1, feverTimeScaleIncr = 0;
    float feverSpeedScaleBase = 1, feverSpeedScaleIncr = 0;
    bool feverCancelIgnore = false;

    // ---- items and score
    float colliderScaleBase = 1, colliderScaleIncr = 0;  // how far pickups reach
    float coinGetScale = 0;
    float finalScoreScaleBase = 1, finalScoreScaleIncr = 0;
    float energyScoreScaleBase = 1, energyScoreScaleIncr = 0;
    int energyScoreIncr = 0;        // for each heart that is left
    std::map<int, float> itemTime;  // by TYPE_ITEM
    float itemTimeScaleBase = 1, itemTimeScaleIncr = 0;
    TYPE_ITEM randomItemResult = TYPE_ITEM::none;
    float randomItemFailProb = 0;

    // ---- what a combo survives
    int comboCancelIgnoreCount = 0;
    float comboCancelIgnoreProb = 0;

    // ---- obstacles; the maps go by group id or type id
    float obstacleIgnoreProb = 0;
    std::map<int, float> obstacleEffectScale, obstacleCrashProb;

    // ---- energy and revives
    int incrStartEnergyAmount = 0;
    float incrStartEnergyAmountProb = 0;  // for 2 more
    float incrEnergyProb = 0;             // a battery counts twice
    float reviveProb = 0;                 // for one more revive
    int reviveCountMax = 0;
    int reviveEnergy = 2, reviveEnergyIncr = 0;
    float reviveEnergyProb = 0;

    // ---- boosters
    int boosterEnergyIncr = 0, boosterComboIncr = 0;
    float boosterFeverDuration = 0;  // of the first fever

    // ---- weather: shares that it takes
    std::map<TYPE_WEATHER, bool> weatherIgnore;
    std::map<std::string, float> weatherEffectedParamOrig;
    std::map<TYPE_WEATHER, float> weatherEffectAcc, weatherEffectSpeed;
};

}  // namespace pimlo
