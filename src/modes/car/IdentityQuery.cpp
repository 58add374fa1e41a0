/*
 * Maps collider ids to the cars, obstacles and bullets that own them, so that a collider leads to
 * its owner by one hash lookup. Init() subscribes to four events; their handlers add entries, and
 * the queries read them.
 */
#include "modes/car/IdentityQuery.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"
#include "hazards/bosses/Bullets.h"
#include "hazards/obstacles/Obstacle.h"
#include "modes/car/CarActor.h"

namespace pimlo {

DESCRIBE(IdentityQuery) {}

void IdentityQuery::Init() {
    // G::ED is used unchecked, so the dispatcher must exist before Init() is called.
    G::ED->AddEventListener(PimloEventType::CAR_INIT, this, &IdentityQuery::OnCarInit);
    G::ED->AddEventListener(PimloEventType::INIT_OBSTACLE, this, &IdentityQuery::OnInitObstacle);
    G::ED->AddEventListener(PimloEventType::CREATE_BULLET_CONTROL, this, &IdentityQuery::OnCreateBullet);
    G::ED->AddEventListener(PimloEventType::GHOST_INIT, this, &IdentityQuery::OnGhostInit);
}

/// Keeps an existing entry, because pooled objects announce themselves each time they are reused.
template <class T>
static void Add(std::unordered_map<engine::Id, engine::Ref<T>>& all, const engine::Ref<T>& owner) {
    // An owner that is null or has no collider yet is skipped, and the queries can't find it.
    if (owner && owner->GetCollider()) all.try_emplace(owner->GetCollider()->id, owner);
}

void IdentityQuery::OnCarInit(EGameEvent& e) {
    carActor = e.carActor;
    // The type is spelled out because the map holds CarControl while the event holds a CarActor,
    // so deduction would fail. The player's car is thus found by GetCarControl() too.
    Add<CarControl>(cars, e.carActor);
}
void IdentityQuery::OnGhostInit(EGameEvent& e) { Add(cars, e.carControl); }
void IdentityQuery::OnInitObstacle(EGameEvent& e) { Add(obstacles, e.obstacle); }
void IdentityQuery::OnCreateBullet(EGameEvent& e) { Add(bulletControls, e.bulletControl); }

// Compares the collider's address, not its id, and is false until a car has registered.
bool IdentityQuery::IsCarActor(const engine::Collider& collider) const { return carActor && carActor->GetCollider() == &collider; }

template <class T>
static T* Find(const std::unordered_map<engine::Id, engine::Ref<T>>& all, const engine::Collider& collider) {
    auto found = all.find(collider.id);
    return found == all.end() ? nullptr : found->second.Get();
}

CarControl* IdentityQuery::GetCarControl(const engine::Collider& collider) const { return Find(cars, collider); }
Obstacle* IdentityQuery::GetObstacle(const engine::Collider& collider) const { return Find(obstacles, collider); }
BulletControlBase* IdentityQuery::GetBullet(const engine::Collider& collider) const { return Find(bulletControls, collider); }

}  // namespace pimlo
