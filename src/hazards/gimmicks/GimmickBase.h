#pragma once
#include "data/sound/SoundType.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class BoxCollider;
}

namespace pimlo {

/// A piece of the track that answers to a sign: it does something for a while, and rests again.
class GimmickBase : public engine::Component {
    struct Description;

protected:
    void Awake() override;
    void Update() override;  // while it is at it; everything stands in a pause

    void Begin() { started = true, elapsed = 0; }
    virtual void React(float seconds) = 0;

    bool started = false;  // it is at it, and hears no other sign
    float elapsed = 0;     // game seconds since then

private:
    SoundType sfxEffect = SoundType::None;  // loaded with the stage, for its clips
};

/// One that moves its box out of a car's way, or into it.
class GimmickBlockBase : public GimmickBase {
    struct Description;

protected:
    void Start() override;

    /// At the end of the way the box is there or not. Until then it is the other way round.
    void InitColliderMove(engine::Vec3 to, bool isThereAtLast);
    void SetColliderEnabled(bool on);
    void React(float seconds) override;
    void ResetCollider();  // as it was before the move

    engine::Vec3 colliderMoveAmount{0};
    engine::Vec3 colliderPosOrig{0};

private:
    engine::Ref<engine::BoxCollider> compCollider;
    float colliderToggleAfterSecond = 0.3f;
    engine::Vec3 colliderPosFrom{0}, colliderPosTo{0};
    bool colliderActiveState = false;
};

}  // namespace pimlo
