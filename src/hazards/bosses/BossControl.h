#pragma once
#include <functional>
#include <memory>
#include <vector>
#include "engine/base/NamedEnum.h"
#include "engine/math/Math.h"
#include "engine/motion/Easing.h"
#include "engine/scene/Component.h"
#include "hazards/obstacles/Obstacle.h"

namespace engine {
class AudioSource;
class Sequence;
class Template;
}  // namespace engine

namespace pimlo {

class BrightnessChanger;
class CTSAnimation;
class CarControl;
class WhiteColorChanger;

/// How projectiles appear: thrown from the pivot at a target, released at the pivot, or dropped on a target.
NAMED_ENUM(TypeBossAttack, pivotToTarget, pivot, target);

/// How a boss looks when his health has fallen to a certain value.
struct BossMood {
    struct Description;
    int health = 1;  // applies at this health and below
    std::vector<engine::Ref<engine::SceneObject>> shown, gone;
};

/// Boss at the end of a chapter. He enters, throws things on the road, is hit by the car, and falls. His health is that of his Obstacle,
/// so everything that hits the obstacle hurts him.
class BossControl : public engine::Component, public IProjectileParent {
    struct Description;

public:
    enum class BossActionState { enter, idle, ready, attack, crash };

    void InitPool(engine::Template& projectile);
    void StartIntro() { ChangeState(BossActionState::enter); }
    void LazyStart();                           // call at the start of the race
    void OnCrash(CarControl& car, int damage);  // called when the car has hit him
    void IncrSpawnCount() override { ++spawnCount; }
    void DecrSpawnCount() override { --spawnCount; }

    bool IsEntered() const { return isEntered; }
    int Health() const { return obstacle ? obstacle->health : 0; }
    float Hp() const;          // 0..1
    engine::Vec3 Top() const;  // point at which attacking cars hit him
    bool IsDead() const { return Health() <= 0; }
    void RotateTo(engine::Vec3 position);

    // ---- for BossClearActor
    engine::Vec3 GetPosForFinalClearAct() const;
    void SetBrightness(float from, float to, float seconds, engine::Ease ease, std::function<void()> onEnd);
    void SetWhite();
    void Hide();

    engine::Ref<engine::Template> projectile;
    int projectileLimit = 20;  // alive at the same time

protected:
    void Awake() override;
    void Update() override;

private:
    using Vec3 = engine::Vec3;
    void ChangeState(BossActionState to);
    void Play(const char* clip, std::function<void()> onEnd = {});
    void Throw();
    void ThrowAt(const engine::SceneObject& target);
    Obstacle& CreateObstacle(Vec3 position, engine::Quat rotation);
    void EndFlights();
    engine::Routine Land(engine::Ref<Obstacle> minion, int life);
    void Drop(const engine::SceneObject& target);
    engine::Routine Strike(engine::Ref<Obstacle> minion, int life);
    void ShowMood();
    void CountMissiles(int hits);
    void Fall();

    engine::Ref<CTSAnimation> anim;                // has clips "Intro", "Ready", "Idle", "Action", "Crash" and optionally "Fall"
    float attackDelayMin = 3, attackDelayMax = 5;  // seconds between attacks
    float spawnDelayMax = 0.2f;                    // seconds from the start of an attack to the shot
    int attackCount = 1;                           // projectiles per attack; 0 or less: a random number from 1 to -attackCount
    std::vector<BossMood> moods;
    engine::Ref<engine::SceneObject> attackEffect;
    TypeBossAttack attackType = TypeBossAttack::pivot;
    float throwSpeed = 2.7f;  // blocks per second, by the straight distance to the target
    float dropDelay = 0;      // seconds until a dropped obstacle can hurt
    engine::Ref<engine::SceneObject> pivot, posForFinalClearAct;
    engine::Ref<engine::AudioSource> sfxCrash, sfxDead;

    engine::Ref<Obstacle> obstacle;
    float healthTotal = 1;
    std::vector<engine::Ref<engine::SceneObject>> targets;
    BossActionState state = BossActionState::idle;
    int shownHealth = 0;  // health at the last call of ShowMood()
    bool isEntered = false;
    bool hasFallen = false;
    float delay = 0;  // seconds until the next attack, or until the shot
    int spawnCount = 0;
    /// Thrown obstacle in the air. `life` is its Obstacle::Life() at the start.
    struct Flight {
        engine::Ref<Obstacle> minion;
        int life;
        std::shared_ptr<engine::Sequence> way;
    };
    std::vector<Flight> flights;
    bool usePool = false;
    engine::Ref<BrightnessChanger> brightnessChanger;
    engine::Ref<WhiteColorChanger> whiteColorChanger;
};

}  // namespace pimlo
