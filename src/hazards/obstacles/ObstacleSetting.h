#pragma once
#include <memory>
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "engine/math/Math.h"
#include "hazards/obstacles/behaviours/ObstacleBehaviour.h"

namespace pimlo {

class CTSAnimation;
enum class SoundType;

NAMED_ENUM(TYPE_OBSTACLE_MOVING, sign = 1, path, target, curved, straight, follow);
NAMED_ENUM(TYPE_OBSTACLE_CRASH, none, flyAway, blink, animation);
NAMED_ENUM(TYPE_OBSTACLE_FOLLOW, actor = 1);

/// What the template of an obstacle says: the whole difference between a cone and a wolf. Distances in blocks, times in seconds of
/// the game, angles in degrees.
struct ObstacleSetting {
    int tid = 0, gid = 0;                                        // type and group, by which cars know how to deal with it
    std::vector<std::unique_ptr<ObstacleBehaviour>> behaviours;  // what it does to a car, in this order
    bool useCameraShake = true;                                  // when it hurts

    // ---- who beats it instead of being hurt
    bool isFeverTarget = true, isGiantTarget = true;
    bool isShieldTarget = true;  // that costs the car its shield
    bool isBulletTarget = true;  // abilities may turn it into an item, too
    bool pressable = false;      // a car can land on it
    bool isHelper = false;       // cars count on it: it does its work on those that nothing can hurt, too

    // ---- what a hit does to it
    int health = 1;                                             // hits until it crashes
    float autoActiveTime = 0;                                   // above 0, it is harmless for so long after each hit
    TYPE_OBSTACLE_CRASH crashType = TYPE_OBSTACLE_CRASH::none;  // none: it stands anything
    bool destroyAfterCrash = true;
    float autoDestroyAfterSecond = 0;  // above 0, it goes by itself
    float gravity = 9.8f;              // of flights and falls
    float flyAwayVelocityFactor = 2;   // of the car's speed
    int blinkCount = 7;
    float blinkDuration = 0.12f;
    engine::Vec3 pressScaleFactor{0.3f, 0.01f, 0.3f};
    float pressDuration = 0.7f;

    // ---- what one sees and hears of it
    TYPE_OBSTACLE_GFX gfxHit = TYPE_OBSTACLE_GFX::commonHit;
    SoundType sfxEffectStart{-1}, sfxEffectHit{-1}, sfxEffectPress{-1};  // the first: at the far end of a path
    engine::Ref<CTSAnimation> hitAnimation, idleAnimation, crashAnimation;
    std::string hitAnimationName, idleAnimationName;  // empty: the default one

    // ---- how it moves
    bool isMoveable = false;
    TYPE_OBSTACLE_MOVING movingType = TYPE_OBSTACLE_MOVING::sign;
    bool movingAutoStart = true;  // with the race, and not by a sign
    float movingStartDelay = 0;
    bool movingDestroyAfterHit = false;
    float movingStartSpeed = 0, movingAcc = 0, movingMaxSpeed = 0, movingMinSpeed = 0;
    float groundFriction = 0.91f;  // times the acceleration
    float curvedForwardSpeed = 3.3f, curvedUpwardSpeed = 4.5f, curvedTimeScale = 1;
    float targetTurnSpeed = 5;
    TYPE_OBSTACLE_FOLLOW followType = TYPE_OBSTACLE_FOLLOW::actor;
    float followRecordTimeSpan = 0.2f;  // between two points of the trail
    float followAttackRadius = 0.8f;
    float followDelayAfterAttack = 1, followDelayAfterRevive = 3.5f;
};

}  // namespace pimlo
