#pragma once
#include "data/sound/SoundType.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class BoxCollider;
}

namespace pimlo {

/// Piece of the track that reacts to a sign. Subclasses call Begin(), and clear `started` when the reaction is over.
class GimmickBase : public engine::Component {
    struct Description;

protected:
    void Awake() override;
    void Update() override;  // calls React() during a reaction, except in a pause

    void Begin() { started = true, elapsed = 0; }
    virtual void React(float seconds) = 0;

    bool started = false;  // a reaction is running; further signs are ignored
    float elapsed = 0;     // game seconds since Begin()

private:
    SoundType sfxEffect = SoundType::None;  // played by the clips; named here to be loaded with the stage
};

/// Gimmick that moves its collider out of a car's way, or into it.
class GimmickBlockBase : public GimmickBase {
    struct Description;

protected:
    void Start() override;

    /// Starts to move the collider. `isThereAtLast`: it is disabled during the move and enabled at the end; otherwise the opposite.
    void InitColliderMove(engine::Vec3 to, bool isThereAtLast);
    void SetColliderEnabled(bool on);
    void React(float seconds) override;
    void ResetCollider();  // puts it back to where it was before the move

    engine::Vec3 colliderMoveAmount{0};
    engine::Vec3 colliderPosOrig{0};

private:
    engine::Ref<engine::BoxCollider> compCollider;
    float colliderToggleAfterSecond = 0.3f;  // duration of the move
    engine::Vec3 colliderPosFrom{0}, colliderPosTo{0};
    bool colliderActiveState = false;
};

}  // namespace pimlo
