#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Collider;
}

namespace pimlo {

/// What flies for the player, straight on, and hits obstacles.
class BulletControlBase : public engine::Component {
    struct Description;

public:
    void Init(float y, float speed);
    void DestroyAll();  // it has hit something
    engine::Collider* GetCollider() const { return coll.Get(); }

protected:
    void Awake() override;
    void Update() override;
    virtual bool IsLimited() const { return true; }  // it vanishes after a while

private:
    engine::Ref<engine::Collider> coll;
    float speed = 0;
    float duration = 4, elapsedTime = 0;
};

class BulletControl : public BulletControlBase {
    struct Description;
};

/// Flies to where its target was when it was aimed.
class MissileControl : public BulletControlBase {
    struct Description;

public:
    void SetTarget(engine::SceneObject& to);

protected:
    bool IsLimited() const override { return !target; }

private:
    engine::Ref<engine::SceneObject> target;
};

}  // namespace pimlo
