#pragma once
#include "hazards/abilities/AbilityBase.h"

namespace pimlo {

struct EParamEvent;

/// Values of a car that an ability can change.
NAMED_ENUM(TYPE_ABILITY_PARAM, magnet = 1, comboSpeed, jumpCount, obsIgnore, actionPenalty, actionScale, actionPerfect, finalScore,
           energyScore, incrEnergy, reviveCount, reviveEnergy, speed, jump, comboCancelIgnoreProb, incrEnergyStart, feverCancelIgnore,
           reviveProb, energyScoreIncr, incrEnergyStartProb, incrCoinGet, comboCancelIgnore, incrSlopeAcc, incrSlopeDec, incrFeverTime,
           obsEffect, obsCrash, incrItemTime, incrFeverSpeed, incrGravity, incrLevelBoosterEnergy, incrLevelBoosterFever,
           incrLevelBoosterCombo, randomItemResult, randomItemFailProb);

/// Changes one of the car's values, once before the race.
class ABChangeParam : public AbilityBase {
public:
    ABChangeParam(TYPE_ABILITY_PARAM target, float p1, float p2) : target(target), p1(p1), p2(p2) {}

private:
    void Act() override;

    TYPE_ABILITY_PARAM target;
    float p1, p2;
};

/// Gives the car an item without a pickup.
class ABInstantItem : public AbilityBase {
public:
    ABInstantItem(TYPE_ITEM itemType, float p1, float p2) : itemType(itemType), p1(p1), p2(p2) {}

private:
    void OnInit() override;
    void Act() override;
    void UseFor(float seconds, float param);
    void OnParamEnd(EParamEvent& e);

    TYPE_ITEM itemType;
    float p1, p2;  // probability and seconds for most items, see Act()
};

/// Turns the obstacles around the car into items.
class ABConvertObsToItem : public AbilityBase {
public:
    ABConvertObsToItem(TYPE_ITEM itemType, float dist) : itemType(itemType), dist(dist) {}

private:
    void Act() override;

    TYPE_ITEM itemType;
    float dist;  // blocks
};

/// Makes the car invulnerable for some seconds.
class ABObstacleIgnore : public AbilityBase {
public:
    ABObstacleIgnore(float prob, float duration) : prob(prob), duration(duration) {}

private:
    void Act() override;

    float prob, duration;
};

/// Makes every turn a great one for some seconds.
class ABPerfectAction : public AbilityBase {
public:
    ABPerfectAction(float prob, float duration) : prob(prob), duration(duration) {}

private:
    void Act() override;
    void OnEndCooltime() override;

    float prob, duration;
    bool isWorking = false;
};

/// Starts the fever. Every car has this ability.
class ABFever : public AbilityBase {
    void Act() override;
};

}  // namespace pimlo
