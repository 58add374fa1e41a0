#pragma once
#include <vector>
#include "core/GameTypes.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class BoxCollider;
class Collider;
class ParticleSystem;
class SphereCollider;
}  // namespace engine

namespace pimlo {

class AnimationCull;
class CarActor;
class CTSAnimation;
class MissionManager;

/// Base of everything that cars pick up. The item flies to the car that touches it, hops and disappears.
class ItemBase : public engine::Component {
    struct Description;

public:
    void OnTriggerEnter(engine::Collider& other) override;

    engine::Vec3 Position() const;
    void DoGet(engine::SceneObject& following);  // starts the flight to an object
    /// Sets the size of the trigger relative to its original one. The magnet enlarges it.
    void SetColliderScale(float size);
    void InitShadows();  // call after adding the shadows
    void PlayParticles();
    void PauseParticles();
    void DestroyAll();
    void SetObjectId();  // reports the pickup to the missions
    void SetObjectId(MissionManager& missions);
    void SetObjectId(CarActor& car);

protected:
    virtual void ProcTriggerEnter(CarActor&) {}
    virtual void ProcDestroy();  // called when the item has reached the car
    void Awake() override;
    void Start() override;
    void Update() override;
    void Take(CarActor& car, TYPE_ITEM type);  // starts the flight, and gives the item to the car at once
    void RecycleShadows();
    void Return();  // puts a taken item back in its place

    int tid = 0;  // item type, as counted by missions
    float colliderRadius = 0;
    engine::Vec3 colliderSize{0};
    engine::Ref<engine::SceneObject> following;  // the car; null while the item is at rest
    float minDist = 0.2f;                        // blocks; the flight ends this close to the car
    engine::Vec3 fromPos{0};
    float followingTime = 0, followingDuration = 0;  // seconds
    engine::Ref<CTSAnimation> anim;
    engine::Ref<engine::SceneObject> animTarget;
    engine::Ref<AnimationCull> aniCull;
    engine::Ref<engine::Collider> coll;
    engine::Ref<engine::SphereCollider> collSphere;
    engine::Ref<engine::BoxCollider> collBox;
    std::vector<engine::Ref<engine::SceneObject>> shadows;
    std::vector<engine::Ref<engine::ParticleSystem>> particleList;
};

}  // namespace pimlo
