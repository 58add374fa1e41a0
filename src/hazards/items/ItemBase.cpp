#include "hazards/items/ItemBase.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(ItemBase) { Field("tid", &ItemBase::tid); }

void ItemBase::Awake() {
    coll = Owner().Get<engine::Collider>();
    collSphere = Owner().Get<engine::SphereCollider>();
    collBox = Owner().Get<engine::BoxCollider>();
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

void ItemBase::DoGet(engine::SceneObject&) {}
void ItemBase::PlayParticles() {}
void ItemBase::PauseParticles() {}
void ItemBase::DestroyAll() {}
void ItemBase::SetObjectId() {}
void ItemBase::SetObjectId(MissionManager&) {}
void ItemBase::SetObjectId(CarActor&) {}
void ItemBase::ProcDestroy() {}

}  // namespace pimlo
