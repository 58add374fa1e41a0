#pragma once
#include <functional>
#include "engine/math/Math.h"
#include "engine/motion/Easing.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// Scale of characters and pets on the lobby's maps, whose models are made at half the size that they need there.
constexpr engine::Vec3 CHARACTER_SCALE{2};

/// Turns a model to face a direction. Models look along their local -z axis.
void FaceAlong(engine::SceneObject& model, engine::Vec3 direction);

/// Moves its object in an arc onto a target. Only one object can jump at a time: a new jump stops the running one.
class JumpActor : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    using Ease = engine::Ease;

    void Jump(engine::SceneObject& to, float height, float seconds, Ease landing, Action onEnd);
    void Jump(engine::SceneObject& to, float height, float seconds, Action onEnd) {
        Jump(to, height, seconds, Ease::backIn, std::move(onEnd));
    }
    static void StopJump();

private:
    void SetX(float x);
    void SetY(float y);
    void SetZ(float z);
    void Descend();
    void Land();

    engine::Ref<engine::SceneObject> target;
    float maxJumpHeight = 0;
    float duration = 0;
    Ease lastJumpTween = Ease::backIn;
    Action onEnd;
};

/// Lets a model fall onto its place.
class CharacterFall : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;

    void SetCharacter(engine::SceneObject& falls) { character = &falls; }
    void Fall(engine::Vec3 from, engine::Vec3 to, float duration, Action onEnd);

private:
    void Place(engine::Vec3 at);
    void Land();

    engine::Ref<engine::SceneObject> character;
    Action onEnd;
};

}  // namespace pimlo
