/*
 * Takes a pickup from rest to removal and, if needed, back again. A touch reaches the subclass
 * through ProcTriggerEnter(), which starts the flight with Take() or DoGet(). Update() then moves
 * the item to the car, ProcDestroy() plays the hop and DestroyAll() gives the object back.
 * `following` steers this: while it is null, Update() does nothing. The state of the collider
 * matters as well, since Return() reads it to tell whether the item was taken.
 */
#include "hazards/items/ItemBase.h"
#include "core/Game.h"
#include "data/pools/ObjectPool.h"
#include "engine/motion/Animation.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "hazards/items/RandomBoxItemRepository.h"
#include "hazards/moving/MovingBlock.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/car/IdentityQuery.h"
#include "modes/counting/MissionManager.h"
#include "modes/ghost/ActionLogger.h"
#include "world/easing/EasingUtil.h"
#include "world/timing/AnimationCull.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

DESCRIBE(ItemBase) { FIELDS(tid); }

void ItemBase::Awake() {
    coll = Owner().Get<engine::Collider>();
    collSphere = Owner().Get<engine::SphereCollider>();
    collBox = Owner().Get<engine::BoxCollider>();
    anim = Owner().GetBelow<CTSAnimation>(true);
    if (anim) animTarget = &anim->Owner();
    aniCull = Owner().GetBelow<AnimationCull>(true);
    for (engine::ParticleSystem* system : Owner().GetAllBelow<engine::ParticleSystem>(true)) particleList.push_back(system);
    // SetColliderScale() multiplies these recorded sizes and not the current ones, so repeated
    // calls do not add up: a radius of 0.5 scaled by 3 is 1.5, and scaled by 1 afterwards is 0.5
    // again.
    if (collSphere) colliderRadius = collSphere->Radius();
    if (collBox) colliderSize = collBox->Size();
}

engine::Vec3 ItemBase::Position() const { return Owner().Position(); }

// A recorded size of zero means that there is no such collider. The sphere goes before the box,
// and an item with neither is left alone.
void ItemBase::SetColliderScale(float size) {
    if (colliderRadius > 0) {
        collSphere->SetRadius(colliderRadius * size);
    } else if (colliderSize != engine::Vec3(0)) {
        collBox->SetSize(colliderSize * size);
    }
}

void ItemBase::InitShadows() {
    shadows.clear();
    for (engine::SceneObject& child : Owner().Children()) {
        if (child.name.find("PF_Shadow") != child.name.npos) shadows.push_back(&child);
    }
}

// If DoGet() has run before Start(), the flight must go on, so the enabled state follows from
// `following` instead of simply being switched off.
void ItemBase::Start() {
    if (anim) anim->Play("Ani_RotateCW");
    SetEnabled(bool(following));  // a stage has hundreds of items; only those in flight need updates
}

void ItemBase::OnTriggerEnter(engine::Collider& other) {
    if (IdentityQuery::instance().IsCarActor(other)) ProcTriggerEnter(*IdentityQuery::instance().GetCarActor());
}

// The logger, the car and the missions are told here and not on arrival, so nothing they count
// depends on how the flight ends.
void ItemBase::Take(CarActor& car, TYPE_ITEM type) {
    DoGet(car.Owner());
    car.ctlLogger->AddFieldItem(car.Position(), type);
    car.OnHit_FieldItem(tid, type);
    SetObjectId(car);
}

// ---- flight to the car

void ItemBase::DoGet(engine::SceneObject& to) {
    if (aniCull) aniCull->SetEnabled(false);
    if (anim) {
        anim->SetCullType(engine::Animation::Culling::alwaysAnimate);
        anim->TurnOn();  // a magnet can attract it from off screen
    }
    RecycleShadows();
    // Prevents a second pickup during the flight, and marks the item as taken for Return().
    if (coll) coll->SetEnabled(false);
    following = &to;
    SetEnabled(true);
    fromPos = Position();
    followingTime = 0;
    // Allows 0.6 seconds per block, measured once at the start: 2 blocks away gives 1.2 seconds.
    // At distance zero the next Update() ends the flight before it uses the duration.
    followingDuration = glm::distance(fromPos, to.Position()) * 0.6f;
}

void ItemBase::Update() {
    if (!following || Game::isPaused) return;
    followingTime += Game::DeltaTime();
    const engine::Vec3 to = following->Position();
    // The car can be faster than the item, so the flight also ends after its duration.
    if (glm::distance(Position(), to) <= minDist || followingTime >= followingDuration) return ProcDestroy();
    // Blends from the fixed start to where the target is now, so the path bends after a moving
    // car.
    Owner().SetPosition(fromPos + (to - fromPos) * EasingUtil::SineOut(followingTime, 0, 1, followingDuration));
}

void ItemBase::ProcDestroy() {
    // Stops Update(), which would otherwise call this again in each frame of the hop.
    following = nullptr;
    if (Owner().GetAbove<MovingBlock>()) Owner().SetParent(nullptr);  // the hop happens where it was taken, even if the block moves on
    if (!anim) return DestroyAll();
    anim->Play("Ani_ItemGet");
    // Holds a reference that is checked first, because the item may be gone when the clip ends.
    anim->SetEndCallback([item = engine::Ref(this)] {
        if (item) item->DestroyAll();
    });
}

// Undoes what the flight and the hop changed, so that the next user of a pooled object gets a
// touchable item of normal size. The repository is asked first, as it must strike its own items
// off its list.
void ItemBase::DestroyAll() {
    if (coll) coll->SetEnabled(true);
    RecycleShadows();
    if (animTarget) animTarget->SetLocalScale(engine::Vec3(1));
    if (!RandomBoxItemRepository::instance().RestoreItem(*this)) ObjectPool::Recycle(Owner());
}

void ItemBase::Return() {
    // Both checks are needed: in flight the collider is off, but DestroyAll() switches it on
    // again, and from then on only the inactive object shows that the item was taken.
    if (coll && coll->IsEnabled() && Owner().IsActive()) return;  // it was not taken
    following = nullptr;
    // A hop that is still playing would otherwise remove the item after it was put back.
    if (anim) anim->SetEndCallback(nullptr);
    if (coll) coll->SetEnabled(true);
    if (animTarget) animTarget->SetLocalScale(engine::Vec3(1));
    Owner().SetPosition(fromPos);
    Owner().SetActive(true);
    InitShadows();
    for (auto& shadow : shadows) shadow->SetActive(true);
    if (anim) anim->Play("Ani_RotateCW");
}

// Runs at the start of the flight and again at removal; clearing the list keeps the second call
// from recycling the same shadows twice.
void ItemBase::RecycleShadows() {
    for (auto& shadow : shadows) {
        if (shadow) ObjectPool::Recycle(*shadow);
    }
    shadows.clear();
}

// ---- particles and missions

void ItemBase::PlayParticles() {
    // Pausing also rewinds and clears, so a reused item starts its effect from the beginning.
    PauseParticles();
    for (auto& system : particleList) {
        if (system) system->Play(false);
    }
}

void ItemBase::PauseParticles() {
    for (auto& system : particleList) {
        if (!system) continue;
        system->Pause(false);
        system->SetTime(0);
        system->Clear(false);
    }
}

void ItemBase::SetObjectId() {
    const GameModeBase* game = GameModeBase::OfScene();
    if (game && game->mgrMission) SetObjectId(*game->mgrMission);
}
void ItemBase::SetObjectId(MissionManager& missions) { missions.TrackObject(tid); }
void ItemBase::SetObjectId(CarActor& car) {
    if (car.ctlGame->mgrMission) SetObjectId(*car.ctlGame->mgrMission);
}

}  // namespace pimlo
