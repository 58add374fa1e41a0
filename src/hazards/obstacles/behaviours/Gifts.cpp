// Behaviours that reward the car with a certain probability.
#include "core/extensions/MathUtil.h"
#include "engine/template/Describe.h"
#include "hazards/obstacles/Obstacle.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/counting/ScoreManager.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"

namespace pimlo {

/// Draws with the given probability, which some cars increase for certain obstacles.
static bool IsLucky(const Obstacle& obs, const ParamControl& param, float prob) {
    // The scale changes only the chance, not the size of the reward: a scale of 1.5 turns 0.4 into
    // 0.6.
    return MathUtil::Chance01(param.setting->GetObstacleEffectScale(obs.gid, obs.tid) * prob);
}

class ObScoreOnce : public ObstacleBehaviour {
public:
    struct Description;
    void DoEnter(Obstacle& obs, CarActor& car, ParamControl& param) override {
        // The manager is tested first, so without one there is neither a draw nor a score.
        if (car.ctlGame->mgrScore && IsLucky(obs, param, prob)) car.ctlGame->mgrScore->IncrScore(amount, false);
    }

    int amount = 0;
    float prob = 1;
};
DESCRIBE_RECORD(ObScoreOnce) { FIELDS(amount, prob); }

class ObScoreStay : public Repeated<ObScoreOnce> {
public:
    struct Description;
};
DESCRIBE_RECORD(ObScoreStay) { FIELDS(duration); }

class ObCoinOnce : public ObstacleBehaviour {
public:
    struct Description;
    void DoEnter(Obstacle& obs, CarActor& car, ParamControl& param) override {
        constexpr int coinTid = 3;
        // A win is passed on as a hit on a field item, so the car's own item handling decides what
        // follows.
        if (IsLucky(obs, param, prob)) car.OnHit_FieldItem(coinTid, TYPE_ITEM::coin);
    }

    float prob = 1;
};
DESCRIBE_RECORD(ObCoinOnce) { FIELDS(prob); }

// Each repetition draws anew: with a final chance of 0.5, four repetitions give two coins on
// average.
class ObCoinStay : public Repeated<ObCoinOnce> {
public:
    struct Description;
};
DESCRIBE_RECORD(ObCoinStay) { FIELDS(duration); }

}  // namespace pimlo
