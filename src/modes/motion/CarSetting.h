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

/// Driving parameters of one car. The player's come from the server; abilities improve them before the race, and weather reduces them.
/// Distances are in blocks, times in seconds, probabilities (...Prob) 0..1. A ...Scale is added to 1, unless it has a ...ScaleBase.
struct CarSetting {
    explicit CarSetting(bool isActor);
    /// Reads the parameters in the server's record. Missing ones keep their value.
    void ReadServer(const engine::JsonValue& car);
    /// Applies abilities and boosters. Must be called only once, before the race.
    void CalcSkillEffect(ParamControl& ctlParam);

    // ---- random decisions: each call draws anew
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

    /// Format of recorded runs: ten fields, each followed by "|".
    std::string ToString() const;

    bool isActor;  // the player's car
    int energyMax = 6;

    // ---- speed
    float speedMax = 2.3f, speedMaxIncr = 0;
    float acc = 1.5f;
    std::vector<float> gearAccList{1, 1, 1, 1, 1};  // factors of `acc`, by gear
    float speedMin = 0.02f;                         // lowest speed; without energy, anything below counts as 0
    float dec = 0.8f;                               // deceleration without energy
    std::vector<float> comboSpeedList;              // added to the top speed; index: length of the combo - 1
    float comboSpeedScale = 0;

    // ---- turns
    std::vector<float> actionPenaltySpeed{0.25f, 0, 0};  // fraction of the speed that a bad, good or great turn costs
    float actionPenaltySpeedScale = 0;
    float turnDurationMin = 0.1f, turnDurationMax = 0.5f;  // of a quarter turn, at top speed and from standing
    float actionScale = 0;                                 // widens the tolerance of turn signs
    float actionPerfectProb = 0;

    // ---- jumps. The level build uses these two constants to place coins over gaps and to report unreachable ones
    static constexpr double USUAL_GRAVITY = 1.78, USUAL_JUMP = 5.18;
    float gravityBase = USUAL_GRAVITY, gravityIncr = 0;  // factor of the world's gravity
    int jumpCountMax = 2;                                // jumps before the car has to land
    float jumpSpeedMax[2]{USUAL_JUMP, 5.6f};             // upward speed of the first jump, and of a second one
    float jumpForwardSpeedRange[2]{1.7f, 2.5f}, jumpDownSpeedRange[2]{1, 1.5f};
    float jumpForwardSpeedScale = 0, jumpDownSpeedScale = 0;

    // ---- slopes. The lists hold factors by grade, from 1 to 4: of the speed downhill, of the deceleration uphill
    std::vector<float> slopeAccList{1.12f, 1.16f, 1.24f, 1.38f}, slopeDecList{1.06f, 1.08f, 1.12f, 1.19f};
    float slopeAccScale = 0, slopeDecScale = 0;
    float slopeMotionDuration = 0.18f;  // longest time for a change of the pitch

    float teleportDuration = 1.2f;

    // ---- fever
    float feverSpeedMax = 3, feverAcc = 5, feverDuration = 2.5f;
    float feverTimeScaleBase = 1, feverTimeScaleIncr = 0;
    float feverSpeedScaleBase = 1, feverSpeedScaleIncr = 0;
    bool feverCancelIgnore = false;

    // ---- items and score
    float colliderScaleBase = 1, colliderScaleIncr = 0;  // size of the colliders of pickups
    float coinGetScale = 0;
    float finalScoreScaleBase = 1, finalScoreScaleIncr = 0;
    float energyScoreScaleBase = 1, energyScoreScaleIncr = 0;
    int energyScoreIncr = 0;        // points for each remaining heart
    std::map<int, float> itemTime;  // key: TYPE_ITEM
    float itemTimeScaleBase = 1, itemTimeScaleIncr = 0;
    TYPE_ITEM randomItemResult = TYPE_ITEM::none;
    float randomItemFailProb = 0;

    // ---- protection of the combo: number and probability of mistakes that don't end it
    int comboCancelIgnoreCount = 0;
    float comboCancelIgnoreProb = 0;

    // ---- obstacles. Key of the maps: group id or type id
    float obstacleIgnoreProb = 0;
    std::map<int, float> obstacleEffectScale, obstacleCrashProb;

    // ---- energy and revives
    int incrStartEnergyAmount = 0;
    float incrStartEnergyAmountProb = 0;  // of 2 extra energy
    float incrEnergyProb = 0;             // that a battery counts twice
    float reviveProb = 0;                 // of one more free revive
    int reviveCountMax = 0;
    int reviveEnergy = 2, reviveEnergyIncr = 0;
    float reviveEnergyProb = 0;

    // ---- boosters
    int boosterEnergyIncr = 0, boosterComboIncr = 0;
    float boosterFeverDuration = 0;  // of the first fever; 0 = as usual

    // ---- weather: fractions by which it reduces acceleration and speed
    std::map<TYPE_WEATHER, bool> weatherIgnore;
    std::map<std::string, float> weatherEffectedParamOrig;
    std::map<TYPE_WEATHER, float> weatherEffectAcc, weatherEffectSpeed;
};

}  // namespace pimlo
