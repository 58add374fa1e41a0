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

/// Values from an obstacle's template; only they distinguish a cone from a wolf. Distances are in blocks, times in game seconds, angles in
/// degrees.
struct ObstacleSetting {
    int tid = 0, gid = 0;                                        // type and group, used by missions and car abilities
    std::vector<std::unique_ptr<ObstacleBehaviour>> behaviours;  // effects on a car, in this order
    bool useCameraShake = true;                                  // shakes the camera when the car is hurt

    // ---- what beats it without harm to the car
    bool isFeverTarget = true, isGiantTarget = true;
    bool isShieldTarget = true;  // beating it uses up the shield
    bool isBulletTarget = true;  // can be shot, and turned into an item by abilities
    bool pressable = false;      // a car that lands on it flattens it
    bool isHelper = false;       // helps cars, and therefore also acts on invulnerable ones

    // ---- effects of a hit on the obstacle
    int health = 1;                                             // hits until it crashes
    float autoActiveTime = 0;                                   // seconds for which it is harmless after each hit
    TYPE_OBSTACLE_CRASH crashType = TYPE_OBSTACLE_CRASH::none;  // none: unbreakable
    bool destroyAfterCrash = true;
    float autoDestroyAfterSecond = 0;  // lifetime; 0: unlimited
    float gravity = 9.8f;              // for flying away and for thrown projectiles
    float flyAwayVelocityFactor = 2;   // speed of flying away, relative to the car's speed
    int blinkCount = 7;
    float blinkDuration = 0.12f;
    engine::Vec3 pressScaleFactor{0.3f, 0.01f, 0.3f};
    float pressDuration = 0.7f;

    // ---- effects and animations
    TYPE_OBSTACLE_GFX gfxHit = TYPE_OBSTACLE_GFX::commonHit;
    SoundType sfxEffectStart{-1}, sfxEffectHit{-1}, sfxEffectPress{-1};  // loaded with the stage; sfxEffectStart is never played
    engine::Ref<CTSAnimation> hitAnimation, idleAnimation, crashAnimation;
    std::string hitAnimationName, idleAnimationName;  // clips; empty: the default one

    // ---- how it moves
    bool isMoveable = false;
    TYPE_OBSTACLE_MOVING movingType = TYPE_OBSTACLE_MOVING::sign;
    bool movingAutoStart = true;  // starts with the race; false: a sign starts it
    float movingStartDelay = 0;
    bool movingDestroyAfterHit = false;
    float movingStartSpeed = 0, movingAcc = 0, movingMaxSpeed = 0, movingMinSpeed = 0;
    float groundFriction = 0.91f;  // factor on movingAcc
    float curvedForwardSpeed = 3.3f, curvedUpwardSpeed = 4.5f, curvedTimeScale = 1;
    float targetTurnSpeed = 5;
    TYPE_OBSTACLE_FOLLOW followType = TYPE_OBSTACLE_FOLLOW::actor;
    float followRecordTimeSpan = 0.2f;  // between two recorded points of the car's trail
    float followAttackRadius = 0.8f;
    float followDelayAfterAttack = 1, followDelayAfterRevive = 3.5f;
};

}  // namespace pimlo
