#pragma once
#include <memory>
#include <vector>
#include "core/GameTypes.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "hazards/obstacles/ObstacleBehaviour.h"
#include "hazards/signs/TriggerTargets.h"

namespace engine {
class Collider;
}

namespace pimlo {

class CarActor;
class CarControl;
class CTSAnimation;
class GameModeBase;
class NpcSignBase;
enum class SoundType;
enum class TYPE_OBSTACLE_SIGN;

NAMED_ENUM(TYPE_OBSTACLE_MOVING, sign = 1, path, target, curved, straight, follow);
NAMED_ENUM(TYPE_OBSTACLE_CRASH, none, flyAway, blink, animation);
NAMED_ENUM(TYPE_OBSTACLE_FOLLOW, actor = 1);

/// Who fired or dropped an obstacle: it counts what it has in the air.
class IProjectileParent {
public:
    virtual ~IProjectileParent() = default;
    virtual void DecrSpawnCount() = 0;
};

/// Whatever stands, moves or flies in a car's way. Its template says what kind of thing it is.
class Obstacle : public engine::Component, public IStartTriggerTarget, public IToggleTriggerTarget {
    struct Description;

public:
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerStay(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

    engine::Vec3 Position() const;
    int DirIdx() const;  // heading
    engine::Collider* GetCollider() const { return compCollider.Get(); }
    bool IsColliderEnabled() const;
    bool IsMovable() const { return isMoveable; }
    bool HasDamageBehaviour() const;

    void LazyStart();        // at the start of the race, when no sign holds it back
    void LazyStartMoving();  // projectiles, as they are fired
    void OnSignTriggerStart() override { LazyStart(); }
    void OnSignTriggerToggle(bool) override {}
    void OnSignTriggerEnter(TYPE_OBSTACLE_SIGN signType, NpcSignBase& sign);
    void ProcHit(CarControl& car, int damage);
    void DestroyAll();  // takes it off the track: into its pool, or out of sight
    void UsePool();     // it has just come from a pool
    void SetProjectileParent(IProjectileParent* parent);
    void InitMinion();

    int uid = 0;           // unique in the process
    int tid = 0, gid = 0;  // type and group, by which cars know how to deal with it
    bool isMoveable = false;
    bool movingAutoStart = true;  // no sign starts it
    bool isBulletTarget = true;
    TYPE_OBSTACLE_MOVING movingType = TYPE_OBSTACLE_MOVING::sign;
    TYPE_OBSTACLE_CRASH crashType = TYPE_OBSTACLE_CRASH::none;
    std::vector<std::unique_ptr<ObstacleBehaviour>> behaviours;

protected:
    void Awake() override;
    void Update() override;

private:
    static constexpr float BLINK_SECONDS = 0.12f, PRESS_SECONDS = 0.7f;
    enum class Crash { none, flyAway, blink, animation, press };

    // ---- contact
    bool IsStomp(const CarActor& car) const;
    void BePressed(CarActor& car);
    bool IsCrashedBy(CarActor& car);
    void Act(CarActor& car);
    void Leave(CarActor& car);  // the stay effects end
    engine::Routine Rearm();

    // ---- crash and movement
    void StartCrash(const CarControl& car, Crash style);
    void UpdateCrash();
    void Fly(float step);
    void Land();
    void UpdatePath();
    bool CanMove() const;

    int health = 1;  // hits until it crashes
    bool destroyAfterCrash = true;
    bool pressable = false;    // from above
    float autoActiveTime = 0;  // above 0: it rests so long after each hit
    float gravity = 9.8f;
    bool useCameraShake = true;
    bool isFeverTarget = true, isGiantTarget = true, isShieldTarget = true;  // who crashes it unhurt
    TYPE_OBSTACLE_GFX gfxHit = TYPE_OBSTACLE_GFX::commonHit;
    engine::Ref<CTSAnimation> hitAnimation, idleAnimation, crashAnimation;

    engine::Ref<engine::Collider> compCollider;
    engine::Ref<CarActor> inside;  // the car, as long as its stay counts
    Crash crash = Crash::none;     // the one under way
    float crashTime = 0;
    engine::Vec3 flyVelocity{0}, flySpin{0};

    bool isMoving = false;
    float pathTime = 0, pathRest = 0;  // seconds of its run, and of a rest after a hit
    std::vector<engine::Vec3> path;
};

}  // namespace pimlo
