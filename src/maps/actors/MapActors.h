#pragma once
#include <functional>
#include "engine/math/Math.h"
#include "engine/motion/Easing.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// Models of characters and pets for the lobby's maps are half as large as they shall look.
constexpr engine::Vec3 CHARACTER_SCALE{2};

/// Lets a model look in a direction. Models look along their -z.
void FaceAlong(engine::SceneObject& model, engine::Vec3 direction);

/// Jumps in an arc onto a target. One thing jumps at a time: another jump ends this one.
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

/// Drops something onto its place. Until then it is out of sight.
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
