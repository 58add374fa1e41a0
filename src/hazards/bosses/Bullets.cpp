/*
 * Flies a projectile and ends its life. Outside a pause, Update() adds the frame time to the clock
 * of a limited one, then moves it by speed times that time. SetTarget() turns a missile once and
 * stores the target, which also switches off the time limit.
 */
#include "hazards/bosses/Bullets.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/extensions/TransformExtensions.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::SphereCollider;
using engine::Vec3;

DESCRIBE(BulletControlBase) {}
DESCRIBE(BulletControl) {}
DESCRIBE(MissileControl) {}

void BulletControlBase::Awake() {
    coll = Owner().Get<engine::Collider>();
    G::DispatchEvent(EventCreator::CreateBulletControl(this));
}

void BulletControlBase::Init(float y, float to) {
    SetPositionY(Owner(), y);
    elapsedTime = 0;
    speed = to;
}

void BulletControlBase::DestroyAll() { engine::world.Destroy(Owner()); }

void BulletControlBase::Update() {
    if (Game::isPaused) return;
    const float step = Game::DeltaTime();
    // Without a limit, && stops before the addition, so the clock stands still. At 4 seconds the
    // object is destroyed without a last move.
    if (IsLimited() && (elapsedTime += step) >= duration) return DestroyAll();
    Owner().Move(-Owner().Forward() * speed * step);
}

void MissileControl::SetTarget(engine::SceneObject& to) {
    target = &to;
    if (auto* own = Owner().Get<SphereCollider>()) {
        own->SetRadius(0.18f);
        SetCenterZ(*own, -0.1f);
    }
    const auto* ball = to.Get<SphereCollider>();
    // Aims at the collider's centre, or at the bare position if the target has no sphere.
    const Vec3 aim = to.Position() + (ball ? ball->Centre() : Vec3(0));
    Owner().SetRotation(ToQuaternion(engine::LookAlong(aim - Owner().Position()), COORDINATE_SYSTEM::toKiva7));
}

}  // namespace pimlo
