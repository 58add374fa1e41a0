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

class CarControl;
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

private:
    engine::Ref<engine::Collider> compCollider;
};

}  // namespace pimlo
