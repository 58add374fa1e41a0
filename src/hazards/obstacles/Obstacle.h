#pragma once
#include <optional>
#include "engine/scene/Component.h"
#include "hazards/obstacles/ObstacleSetting.h"
#include "hazards/signs/TriggerTargets.h"

namespace engine {
class Collider;
}

namespace pimlo {

class BulletControlBase;
class CarActor;
class CarControl;
class GameModeBase;
class NpcSignBase;
class ObstacleCrash;
class ObstacleMovingParam;
class ObstacleOptimization;
enum class TYPE_OBSTACLE_SIGN;

/// Owner of projectiles, which counts how many of them are alive.
class IProjectileParent {
public:
    virtual ~IProjectileParent() = default;
    virtual void IncrSpawnCount() = 0;
    virtual void DecrSpawnCount() = 0;
};

/// Anything that stands, moves or flies in a car's way. Decides whether the car or the obstacle wins a contact. The rest is delegated: the
/// effects on the car to `behaviours`, the end of a beaten obstacle to ObstacleCrash, the movement to ObstacleMovingParam. Obstacles are
/// hidden or pooled, never destroyed, while a game runs.
class Obstacle : public engine::Component, public ObstacleSetting, public IStartTriggerTarget, public IToggleTriggerTarget {
    struct Description;

public:
    Obstacle();
    ~Obstacle() override;

    engine::Vec3 Position() const;
    int DirIdx() const;  // heading
    engine::Collider* GetCollider() const { return compCollider.Get(); }
    bool IsColliderEnabled() const;
    bool IsMovable() const { return isMoveable; }
    bool HasDamageBehaviour() const;

    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerStay(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

    void LazyStart();        // starts moving; called at the start of the race, or by a sign
    void LazyStartMoving();  // called directly for projectiles, when they are fired
    void OnSignTriggerStart() override { LazyStart(); }
    void OnSignTriggerToggle(bool) override {}
    void OnSignTriggerEnter(TYPE_OBSTACLE_SIGN signType, NpcSignBase& sign);
    void ProcHit(CarControl& car, int damage);
    void Rearm();       // makes it solid again where it has landed
    void DestroyAll();  // removes it from the track: back into its pool, or hidden

    void UsePool();  // call after taking it from a pool
    void SetProjectileParent(IProjectileParent* parent) { projectileParent = parent; }
    void InitMinion() { SetUp(); }     // sets up an inactive obstacle, for which Awake() has not run yet
    int Life() const { return life; }  // changes with every removal; tells whether a pooled obstacle is still the same one

    bool warns = false;                 // lies there harmlessly, but will hurt soon
    int uid = 0;                        // unique in the process
    engine::Ref<GameModeBase> ctlGame;  // null outside of games

protected:
    void Awake() override { SetUp(); }
    void Update() override;

private:
    void SetUp();
    void InitMoving();
    engine::Routine StartMovingLater();
    void AddObsTarget();
    void SetColliderEnabled(bool on);
    void PlayHit();
    void PlayIdle();
    bool IsGameRunning() const;
    void Move(float seconds);
    void CheckAutoDestroy();

    // ---- contacts
    void SetObjectId();
    void OnHitBullet(BulletControlBase& bullet);
    void IgnoreCar(CarActor& car);
    bool IsBelow(const CarActor& car) const;
    void ProcHitPress(CarActor& car);
    bool CheckCrashable(CarActor& car);
    void EnterCar(CarActor& car);
    void LeaveCar();
    void InitCrash(CarControl& car, ObstacleCrash* by);
    engine::Routine RearmLater();

    /// Values that a pooled obstacle starts with each time.
    struct SerializedObstacle {
        int health;
        bool movingAutoStart;
    };
    std::optional<SerializedObstacle> so;  // empty if it is not pooled
    engine::Ref<IProjectileParent> projectileParent;

    engine::Ref<engine::Collider> compCollider;
    engine::Ref<ObstacleOptimization> optimization;  // tells whether it is on screen; may be null
    float sinceMove = 0;                             // seconds since the last step
    std::unique_ptr<ObstacleMovingParam> moving;
    std::unique_ptr<ObstacleCrash> usualCrash, pressCrash;
    ObstacleCrash* crash = nullptr;  // usualCrash, pressCrash or null
    bool init = false;
    bool crashed = false;         // was hit, and `crash` runs
    bool triggerEntered = false;  // a car is inside, and the behaviours act on it
    engine::RoutineHandle rearm;  // runs while it is harmless after a hit
    float autoDestroyTime = 0;
    int life = 0;
};

}  // namespace pimlo
