#pragma once
#include "engine/draw/gl/Shaders.h"

namespace engine {

class Camera;

/// The light and haze for a camera's picture.
gl::ViewBlock Lighting(const Camera& camera);
/// The point on the road that the camera looks at.
Vec3 FocusOf(const Camera& camera);

}  // namespace engine
