#pragma once
#include <string_view>
#include "engine/base/Callback.h"
#include "engine/math/Math.h"
#include "engine/motion/Easing.h"

namespace engine {

class SceneObject;

/// Changes values over time and passes them to callbacks. Each tween has a name, which it can share with others. Tweens go on while their
/// owner is inactive, and end when it is destroyed.
class ValueTween {
public:
    /// The first value comes in a later frame. The last one is exactly `to`; then `completed` is called.
    static void Start(SceneObject& owner, std::string_view name, float from, float to, float seconds, Ease ease, Callback<float> changed,
                      Callback<> completed = {});
    static void Start(SceneObject& owner, std::string_view name, Vec3 from, Vec3 to, float seconds, Ease ease, Callback<Vec3> changed,
                      Callback<> completed = {});
    /// Ends all tweens of that name on all objects, without any further callback.
    static void Stop(std::string_view name);
};

}  // namespace engine
