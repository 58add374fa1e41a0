#pragma once
#include "hazards/abilities/AbilityBase.h"

namespace pimlo {

struct EParamEvent;

/// What an ability can change in a car's values.
NAMED_ENUM(TYPE_ABILITY_PARAM, magnet = 1, comboSpeed, jumpCount, obsIgnore, actionPenalty, actionScale, actionPerfect, finalScore,
           energyScore, incrEnergy, reviveCount, reviveEnergy, speed, jump, comboCancelIgnoreProb, incrEnergyStart, feverCancelIgnore,
           reviveProb, energyScoreIncr, incrEnergyStartProb, incrCoinGet, comboCancelIgnore, incrSlopeAcc, incrSlopeDec, incrFeverTime,
           obsEffect, obsCrash, incrItemTime, incrFeverSpeed, incrGravity, incrLevelBoosterEnergy, incrLevelBoosterFever,
           incrLevelBoosterCombo, randomItemResult, randomItemFailProb);

/// Makes the car better from the start.
class ABChangeParam : public AbilityBase {
public:
    ABChangeParam(TYPE_ABILITY_PARAM target, float p1, float p2) : target(target), p1(p1), p2(p2) {}

private:
    void Act() override;

    TYPE_ABILITY_PARAM target;
    float p1, p2;
};

/// An item out of nothing.
class ABInstantItem : public AbilityBase {
public:
    ABInstantItem(TYPE_ITEM itemType, float p1, float p2) : itemType(itemType), p1(p1), p2(p2) {}

private:
    void OnInit() override;
    void Act() override;
    void UseFor(float seconds, float param);
    void OnParamEnd(EParamEvent& e);

    TYPE_ITEM itemType;
    float p1, p2;  // mostly a chance, and seconds
};

/// The obstacles around the car become something to pick up.
class ABConvertObsToItem : public AbilityBase {
public:
    ABConvertObsToItem(TYPE_ITEM itemType, float dist) : itemType(itemType), dist(dist) {}

private:
    void Act() override;

    TYPE_ITEM itemType;
    float dist;  // blocks
};

/// For some seconds nothing can hurt the car.
class ABObstacleIgnore : public AbilityBase {
public:
    ABObstacleIgnore(float prob, float duration) : prob(prob), duration(duration) {}

private:
    void Act() override;

    float prob, duration;
};

/// For some seconds every turn is a great one.
class ABPerfectAction : public AbilityBase {
public:
    ABPerfectAction(float prob, float duration) : prob(prob), duration(duration) {}

private:
    void Act() override;
    void OnEndCooltime() override;

    float prob, duration;
    bool isWorking = false;
};

/// The one that every car has.
class ABFever : public AbilityBase {
    void Act() override;
};

}  // namespace pimlo
