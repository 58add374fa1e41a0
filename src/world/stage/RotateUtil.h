#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// Turns one object at a time about the vertical: at once, or with a spring that slows down near the goal.
class RotateUtil : public engine::Component {
    struct Description;

public:
    static void Rotate(engine::SceneObject& target, float deltaAngle, float strengh, engine::Callback<> onEnd, bool immediately);

private:
    engine::Routine Turn(float angle, bool immediately, float strengh, engine::Callback<> onEnd);

    static inline engine::Ref<RotateUtil> instance;  // goes with its scene
    engine::Ref<engine::SceneObject> target;
    float curAngle = 0;  // degrees
};

}  // namespace pimlo
