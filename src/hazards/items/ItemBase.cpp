#include "hazards/items/ItemBase.h"
#include "core/Game.h"
#include "data/pools/ObjectPool.h"
#include "engine/motion/Animation.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"
#include "modes/car/CarActor.h"
#include "modes/car/IdentityQuery.h"
#include "modes/ghost/ActionLogger.h"
#include "world/easing/EasingUtil.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

DESCRIBE(ItemBase) { Field("tid", &ItemBase::tid); }

void ItemBase::Awake() {
    coll = Owner().Get<engine::Collider>();
    collSphere = Owner().Get<engine::SphereCollider>();
    collBox = Owner().Get<engine::BoxCollider>();
    anim = Owner().GetBelow<CTSAnimation>(true);
    if (anim) animTarget = &anim->Owner();
    for (engine::ParticleSystem* system : Owner().GetAllBelow<engine::ParticleSystem>(true)) particleList.push_back(system);
    if (collSphere) colliderRadius = collSphere->Radius();
    if (collBox) colliderSize = collBox->Size();
}

engine::Vec3 ItemBase::Position() const { return Owner().Position(); }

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

void ItemBase::Start() {
    if (anim) anim->Play("Ani_RotateCW");
}

void ItemBase::OnTriggerEnter(engine::Collider& other) {
    if (IdentityQuery::instance().IsCarActor(other)) ProcTriggerEnter(*IdentityQuery::instance().GetCarActor());
}

void ItemBase::Take(CarActor& car, TYPE_ITEM type) {
    DoGet(car.Owner());
    car.ctlLogger->AddFieldItem(car.Position(), type);
    car.OnHit_FieldItem(tid, type);
    SetObjectId(car);
}

// ---- the flight

void ItemBase::DoGet(engine::SceneObject& to) {
    if (anim) anim->SetCullType(engine::Animation::Culling::alwaysAnimate);
    RecycleShadows();
    if (coll) coll->SetEnabled(false);
    following = &to;
    fromPos = Position();
    followingTime = 0;
    followingDuration = glm::distance(fromPos, to.Position()) * 0.6f;
}

void ItemBase::Update() {
    if (!following) return;
    followingTime += Game::DeltaTime() * (Game::isPaused ? 0 : 1);
    const engine::Vec3 to = following->Position();
    // The car may be faster: the flight ends with its time.
    if (glm::distance(Position(), to) <= minDist || followingTime >= followingDuration) return ProcDestroy();
    Owner().SetPosition(fromPos + (to - fromPos) * EasingUtil::SineOut(followingTime, 0, 1, followingDuration));
}

void ItemBase::ProcDestroy() {
    following = nullptr;
    Owner().SetParent(nullptr);
    if (!anim) return DestroyAll();
    anim->Play("Ani_ItemGet");
    anim->SetEndCallback([item = engine::Ref(this)] {
        if (item) item->DestroyAll();
    });
}

void ItemBase::DestroyAll() {
    if (coll) coll->SetEnabled(true);
    RecycleShadows();
    if (animTarget) animTarget->SetLocalScale(engine::Vec3(1));
    ObjectPool::Recycle(Owner());
}

void ItemBase::RecycleShadows() {
    for (auto& shadow : shadows) {
        if (shadow) ObjectPool::Recycle(*shadow);
    }
    shadows.clear();
}

// ---- what goes with it

void ItemBase::PlayParticles() {
    for (auto& system : particleList) {
        if (system) system->Play();
    }
}
void ItemBase::PauseParticles() {
    for (auto& system : particleList) {
        if (system) system->Clear();
    }
}

// Nobody counts them yet.
void ItemBase::SetObjectId() {}
void ItemBase::SetObjectId(MissionManager&) {}
void ItemBase::SetObjectId(CarActor&) {}

}  // namespace pimlo
