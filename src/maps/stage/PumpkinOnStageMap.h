#pragma once
#include <functional>
#include <string>
#include "maps/stage/StageMapCharacterMover.h"

namespace engine {
class Animation;
class AudioSource;
}  // namespace engine

namespace pimlo {

class JumpActor;
struct EUIEvent;

/// The boss at the end of a chapter's map. It flashes when it is hit.
class BossOnStageMap : public engine::Component {
    struct Description;

public:
    static constexpr const char* TAG = "boss";
    void Init();

private:
    void OnHit(EUIEvent&);
};

/// The stone that the pumpkin throws. Grows and spins on its way.
class PimloStoneOfPumpkin : public engine::Component {
    struct Description;

public:
    void Move(engine::SceneObject& target, float duration);
    void OnTriggerEnter(engine::Collider& other) override;

protected:
    void Awake() override;

private:
    void OnUpdateScale(engine::Vec3 scale) { Owner().SetLocalScale(scale); }
    engine::Routine Spin();

    engine::Ref<engine::SceneObject> original;  // the stone that the pumpkin carries, hidden when this one flies
    engine::Ref<JumpActor> jumpActor;
    engine::Ref<engine::AudioSource> sfxHit;
    engine::RoutineHandle spinRoutine;
};

/// Runs ahead of the player when a chapter opens, and throws its stone at the boss.
class PumpkinOnStageMap : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;

    void Init(int curPathOrder, const StageMapCharacterMover::Points& allPathPosList);
    void Fall(Action onEnd);
    void Move(std::vector<int> orders, StageMapCharacterMover::Points points, float duration, Action onMoveEnd);
    /// Throws the stone, then hides the pumpkin and dispatches HIDE_PUMPKIN_AFTER_SEND_PIMLO_STONE. If `boss` is null nothing is thrown.
    void SendPimloStoneToBoss(engine::SceneObject* boss);

protected:
    void OnDestroy() override;

private:
    engine::Routine CheckAniEnd(std::string animName, Action onAniEnd);

    engine::Ref<PimloStoneOfPumpkin> pimloStone;
    engine::Ref<engine::Animation> anim;
    engine::Ref<engine::AudioSource> sfxMove;
    engine::Ref<StageMapCharacterMover> mover;
};

}  // namespace pimlo
