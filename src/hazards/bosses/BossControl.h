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

/// From where his things come: thrown from the pivot at a target, out of the pivot, or down on a target.
NAMED_ENUM(TypeBossAttack, pivotToTarget, pivot, target);

/// What a boss is like with so much health left: he loses his clothes, and his temper; or a tower, and the way to him is shorter.
struct BossMood {
    struct Description;
    int health = 1;       // at most
    int attackCount = 0;  // 0: as ever
    int landing = 0;      // of who strikes him: which of his targets; 0: where the sign says
    std::vector<engine::Ref<engine::SceneObject>> shown, gone;
};

/// The boss at the end of a chapter. He enters, throws things on the road, is struck, and falls. His health is that of his obstacle,
/// so whatever hits it hurts him.
class BossControl : public engine::Component, public IProjectileParent {
    struct Description;

public:
    enum class BossActionState { enter, idle, ready, attack, crash };

    void InitPool(engine::Template& projectile);
    void StartIntro() { ChangeState(BossActionState::enter); }
    void LazyStart();  // at the start of the race
    void OnCrash(CarControl& car, int damage);
    void IncrSpawnCount() override { ++spawnCount; }
    void DecrSpawnCount() override { --spawnCount; }

    bool IsEntered() const { return isEntered; }
    int Health() const { return obstacle ? obstacle->health : 0; }
    float Hp() const;          // 0..1
    engine::Vec3 Top() const;  // where cars come down on him
    /// Where a car lands after a blow of so much damage.
    engine::SceneObject& Landing(engine::SceneObject& usual, int damage) const;
    bool IsDead() const { return Health() <= 0; }
    void RotateTo(engine::Vec3 position);

    // ---- for the show at his end
    engine::Vec3 GetPosForFinalClearAct() const;
    void SetBrightness(float from, float to, float seconds, engine::Ease ease, std::function<void()> onEnd);
    void SetWhite();
    void Hide();

    engine::Ref<engine::Template> projectile;
    int projectileLimit = 20;  // alive at once; below 1: 20

protected:
    void Awake() override;
    void Update() override;

private:
    using Vec3 = engine::Vec3;
    void ChangeState(BossActionState to);
    void Play(const char* clip, std::function<void()> onEnd = {});
    bool IsCarAtTheDoor() const;
    void Aim();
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

    engine::Ref<CTSAnimation> anim;  // "Intro", "Ready", "Idle", "Action", "Crash" and "Fall"
    float attackDelayMin = 3, attackDelayMax = 5;
    float spawnDelayMax = 0.2f;  // from the beginning of an attack until something flies
    int attackCount = 1;         // 0 or less: one to so many, by chance
    std::vector<BossMood> moods;
    engine::Ref<engine::SceneObject> attackEffect;
    TypeBossAttack attackType = TypeBossAttack::pivot;
    float throwSpeed = 2.7f;  // blocks a second, along the ground
    float dropDelay = 0;      // seconds until what comes down on a target can hurt
    float rowGap = 1.3f;      // blocks between things that leave the pivot together
    float quietWithin = 0;    // he begins no attack while a car is so near to the pivot
    engine::Ref<engine::SceneObject> pivot, posForFinalClearAct;
    engine::Ref<engine::AudioSource> sfxCrash, sfxDead;

    engine::Ref<Obstacle> obstacle;
    float healthTotal = 1;
    std::vector<engine::Ref<engine::SceneObject>> targets;
    BossActionState state = BossActionState::idle;
    int shownHealth = 0;  // whose mood one sees
    bool isEntered = false;
    bool hasFallen = false;
    float delay = 0;  // until he attacks, or until something flies
    int volley = 0;   // so many this time
    int spawnCount = 0;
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
