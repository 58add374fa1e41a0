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

/// Something to pick up: it flies to the car that touches it, hops and is gone.
class ItemBase : public engine::Component {
    struct Description;

public:
    void OnTriggerEnter(engine::Collider& other) override;

    engine::Vec3 Position() const;
    void DoGet(engine::SceneObject& following);  // starts the flight
    /// Of the size that its trigger had at first. A magnet makes it wide.
    void SetColliderScale(float size);
    void InitShadows();  // after its shadows were placed
    void PlayParticles();
    void PauseParticles();
    void DestroyAll();
    void SetObjectId();  // tells the missions what was taken
    void SetObjectId(MissionManager& missions);
    void SetObjectId(CarActor& car);

protected:
    virtual void ProcTriggerEnter(CarActor&) {}
    virtual void ProcDestroy();  // it has reached the car
    void Awake() override;
    void Start() override;
    void Update() override;
    void Take(CarActor& car, TYPE_ITEM type);  // flies to it, and the car has it at once
    void RecycleShadows();
    void Return();  // it lies where it was taken, as if nobody had

    int tid = 0;  // for the missions
    float colliderRadius = 0;
    engine::Vec3 colliderSize{0};
    engine::Ref<engine::SceneObject> following;  // the car; none while it rests
    float minDist = 0.2f;                        // the flight ends this near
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
