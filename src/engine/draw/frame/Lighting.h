#pragma once
#include "engine/draw/gl/Shaders.h"

namespace engine {

class Camera;

/// The light and air that a camera sees by.
gl::ViewBlock Lighting(const Camera& camera);
/// Where the camera looks at the road.
Vec3 FocusOf(const Camera& camera);

}  // namespace engine
