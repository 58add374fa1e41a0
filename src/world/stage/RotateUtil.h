#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// Rotates an object about the vertical axis, at once or slowing down towards the goal. Only one rotation runs at a time: a new one cancels
/// the previous one without calling its onEnd.
class RotateUtil : public engine::Component {
    struct Description;

public:
    static void Rotate(engine::SceneObject& target, float deltaAngle, float strengh, engine::Callback<> onEnd, bool immediately);

private:
    engine::Routine Turn(float angle, bool immediately, float strengh, engine::Callback<> onEnd);

    static inline engine::Ref<RotateUtil> instance;  // destroyed with its scene
    engine::Ref<engine::SceneObject> target;
    float curAngle = 0;  // degrees
};

}  // namespace pimlo
