#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Collider;
}

namespace pimlo {

/// Projectile of the player. Flies straight ahead and hits obstacles.
class BulletControlBase : public engine::Component {
    struct Description;

public:
    void Init(float y, float speed);
    void DestroyAll();  // called when it has hit something
    engine::Collider* GetCollider() const { return coll.Get(); }

protected:
    void Awake() override;
    void Update() override;
    virtual bool IsLimited() const { return true; }  // whether it disappears after `duration` seconds

private:
    engine::Ref<engine::Collider> coll;
    float speed = 0;
    float duration = 4, elapsedTime = 0;
};

class BulletControl : public BulletControlBase {
    struct Description;
};

/// Flies to the place where its target was when SetTarget() was called.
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
