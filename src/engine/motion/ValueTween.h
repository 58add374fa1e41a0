#pragma once
#include <string_view>
#include "engine/base/Callback.h"
#include "engine/math/Math.h"
#include "engine/motion/Easing.h"

namespace engine {

class SceneObject;

/// Values on their way, known by a name that many may share. They run on while their owner is hidden, and end with it.
class ValueTween {
public:
    /// The first value comes on a later frame, the last one is exactly the end; then `completed` is called.
    static void Start(SceneObject& owner, std::string_view name, float from, float to, float seconds, Ease ease, Callback<float> changed,
                      Callback<> completed = {});
    static void Start(SceneObject& owner, std::string_view name, Vec3 from, Vec3 to, float seconds, Ease ease, Callback<Vec3> changed,
                      Callback<> completed = {});
    /// Ends all of that name, on all objects, without a further value or call.
    static void Stop(std::string_view name);
};

}  // namespace engine
