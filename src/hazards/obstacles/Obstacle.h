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

/// Who fired or dropped an obstacle: it counts what it has in the air.
class IProjectileParent {
public:
    virtual ~IProjectileParent() = default;
    virtual void IncrSpawnCount() = 0;
    virtual void DecrSpawnCount() = 0;
};

/// Whatever stands, moves or flies in a car's way. It knows who wins when something touches it; its behaviours know what that does to
/// the car, its crash how it goes, its moving param how it moves. Obstacles are hidden or pooled, never destroyed, while a game runs.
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

    void LazyStart();        // at the start of the race, when no sign holds it back
    void LazyStartMoving();  // projectiles, as they are fired
    void OnSignTriggerStart() override { LazyStart(); }
    void OnSignTriggerToggle(bool) override {}
    void OnSignTriggerEnter(TYPE_OBSTACLE_SIGN signType, NpcSignBase& sign);
    void ProcHit(CarControl& car, int damage);
    void Rearm();       // it stands again where it has landed
    void DestroyAll();  // takes it off the track: into its pool, or out of sight

    void UsePool();  // it has just come from a pool
    void SetProjectileParent(IProjectileParent* parent) { projectileParent = parent; }
    void InitMinion() { SetUp(); }     // for those that wait hidden
    int Life() const { return life; }  // another one each time it comes out of its pool

    bool warns = false;                 // one sees it lie there, and it will hurt soon
    int uid = 0;                        // unique in the process
    engine::Ref<GameModeBase> ctlGame;  // none outside of games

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

    /// What a pooled one begins with each time.
    struct SerializedObstacle {
        int health;
        bool movingAutoStart;
    };
    std::optional<SerializedObstacle> so;  // none: it lives in no pool
    engine::Ref<IProjectileParent> projectileParent;

    engine::Ref<engine::Collider> compCollider;
    engine::Ref<ObstacleOptimization> optimization;  // knows whether anybody sees it
    float sinceMove = 0;
    std::unique_ptr<ObstacleMovingParam> moving;
    std::unique_ptr<ObstacleCrash> usualCrash, pressCrash;
    ObstacleCrash* crash = nullptr;  // one of the two
    bool init = false;
    bool crashed = false;         // it was hit, and its crash runs
    bool triggerEntered = false;  // a car is inside that behaviours still act on
    engine::RoutineHandle rearm;  // while it is harmless
    float autoDestroyTime = 0;
    int life = 0;
};

}  // namespace pimlo
