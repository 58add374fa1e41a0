/*
 * Plays the pumpkin's part when a chapter opens, together with the stone it throws and the boss
 * that is hit. The pumpkin's fall, run and throw each report their end, the first two to a
 * callback and the last by an event. The stone flies on its own, recognises the boss by its tag
 * and tells it of the hit by an event. BossOnStageMap::Init has to run before the throw, since it
 * sets that tag, enables the collider and registers for the event.
 */
#include "maps/stage/PumpkinOnStageMap.h"
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/scenes/BaseScene.h"
#include "engine/audio/AudioSource.h"
#include "engine/motion/Animation.h"
#include "engine/motion/ValueTween.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "maps/actors/MapActors.h"
#include "ui/colours/ModelColourChangers.h"

namespace pimlo {

using engine::Frames;
using engine::SceneObject;
using engine::Vec3;

DESCRIBE(BossOnStageMap) {}
DESCRIBE(PimloStoneOfPumpkin) { FIELDS(original, jumpActor, sfxHit); }
DESCRIBE(PumpkinOnStageMap) { FIELDS(pimloStone, anim, sfxMove); }

// ---- the boss

void BossOnStageMap::Init() {
    if (auto* box = Owner().Get<engine::BoxCollider>()) box->SetEnabled(true);
    Owner().tag = TAG;
    if (G::ED) G::ED->AddEventListener(PimloEventType::COMPLETE_PIMLO_STONE_SEND_TO_BOSS, this, &BossOnStageMap::OnHit);
}

void BossOnStageMap::OnHit(EUIEvent&) {
    if (auto* flash = Owner().Get<WhiteColorChanger>()) flash->Play(0.4f);
}

// ---- the stone

static constexpr const char* GROW = "PimloStoneScale";

/// Detached from the pumpkin, whose movement must not affect the flight.
void PimloStoneOfPumpkin::Awake() {
    Owner().SetParent(nullptr);
    Owner().SetActive(false);
}

void PimloStoneOfPumpkin::Move(SceneObject& target, float duration) {
    constexpr float HEIGHT = 1, GROWTH = 6;
    Owner().SetActive(true);
    if (original) {
        // Takes the exact place of the carried stone as that one is hidden, so that it looks like
        // a single stone.
        Owner().Place(original->Position(), original->Rotation());
        original->SetActive(false);
    }
    // No end callback is given: the flight is ended by the trigger on the boss, not by the end of
    // the jump.
    jumpActor->Jump(target, HEIGHT, duration, engine::Ease::cubicIn, {});
    const Vec3 size = Owner().LocalScale();
    // Grows from the scale it has at the throw: 0.5 would reach 3 after the full duration. A hit
    // before that stops the growth.
    engine::ValueTween::Start(Owner(), GROW, size, size * GROWTH, duration, engine::Ease::linear,
                              {this, &PimloStoneOfPumpkin::OnUpdateScale});
    spinRoutine = StartRoutine(Spin());
}

engine::Routine PimloStoneOfPumpkin::Spin() {
    constexpr float DEGREES = 5;  // per frame
    while (true) {
        Owner().Turn({DEGREES, 0, 0});
        co_await Frames{1};
    }
}

void PimloStoneOfPumpkin::OnTriggerEnter(engine::Collider& other) {
    // Other colliders on the way must not end the flight.
    if (other.Owner().tag != BossOnStageMap::TAG) return;
    G::DispatchEvent(EventCreator::CompletePimloStoneSendToBoss());
    if (sfxHit) sfxHit->Play();
    engine::ValueTween::Stop(GROW);
    // Spin has no end of its own and runs until it is stopped here.
    StopRoutine(spinRoutine);
    Owner().SetActive(false);
}

// ---- the pumpkin

void PumpkinOnStageMap::Init(int curPathOrder, const StageMapCharacterMover::Points& points) {
    Owner().SetLocalScale(CHARACTER_SCALE);
    mover = &Owner().GetOrAdd<StageMapCharacterMover>();
    mover->Init(Owner(), curPathOrder, points);
}

void PumpkinOnStageMap::OnDestroy() {
    if (pimloStone) engine::world.Destroy(pimloStone->Owner());  // it is not a child of the pumpkin
}

void PumpkinOnStageMap::Fall(Action onEnd) {
    if (anim) anim->Play("Start");
    StartFreeRoutine(CheckAniEnd("Start", std::move(onEnd)));
}

void PumpkinOnStageMap::Move(std::vector<int> orders, StageMapCharacterMover::Points points, float duration, Action onMoveEnd) {
    constexpr float SLOWER = 2.5f;
    if (anim) anim->Play("Run");
    if (sfxMove) sfxMove->Play();
    // The caller's duration is stretched: for 0.5 s the mover gets 1.25 s.
    mover->Move(std::move(orders), std::move(points), false, duration * SLOWER, {}, [this, onMoveEnd = std::move(onMoveEnd)] {
        if (sfxMove) sfxMove->Stop();
        onMoveEnd();
    });
}

void PumpkinOnStageMap::SendPimloStoneToBoss(SceneObject* boss) {
    constexpr float AIM = 0.4f, FLIGHT = 0.7f;
    // Without a boss just the turn and the throw are left out. The animation below still runs and
    // ends in the event that the rest of the act waits for.
    if (boss) {
        const Vec3 way = boss->Position() - Owner().Position();
        // The height is dropped, so the pumpkin turns towards the boss without leaning.
        FaceAlong(Owner(), {way.x, 0, way.z});
        // The throw comes 0.4 s into the animation that is started below. The boss is held by a
        // Ref because it may be destroyed during the delay.
        StartFreeRoutine(BaseScene::DoAfterDelay(AIM, [this, boss = engine::Ref(boss)] {
            if (boss && pimloStone) pimloStone->Move(*boss, FLIGHT);
        }));
    }
    if (anim) anim->Play("Arrive");
    // Waits for the animation and not for the hit. The stone is no child of the pumpkin, so it can
    // fly on after the pumpkin is hidden.
    StartFreeRoutine(CheckAniEnd("Arrive", [this] {
        Owner().SetActive(false);
        G::DispatchEvent(EventCreator::HidePumpkinAfterSendPimloStone());
    }));
}

// Without an animation, or if it is not playing, the loop ends at once and the callback still
// runs, so the act does not get stuck.
engine::Routine PumpkinOnStageMap::CheckAniEnd(std::string animName, Action onAniEnd) {
    while (anim && anim->IsPlaying(animName)) co_await Frames{1};
    onAniEnd();
}

}  // namespace pimlo
