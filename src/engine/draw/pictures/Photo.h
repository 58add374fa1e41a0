#pragma once
#include <vector>
#include "engine/draw/pictures/Picture.h"
#include "engine/math/Bounds.h"

namespace engine {

class Camera;
class SceneObject;

/// Pictures of models, for whoever makes them.
struct Photo {
    float yaw = 24, pitch = 26;  // degrees: from where it is seen; 0, 0 is straight into its face
    int width = 420, height = 420;

    /// Puts a camera where the whole box is in its sight.
    void Aim(Camera& camera, const Bounds& box) const;
    /// Several pictures side by side, in rows from the top left.
    static Picture Sheet(const std::vector<Picture>& pictures, int columns);
};

/// The box around all that is shown of an object and below it.
Bounds BoundsBelow(SceneObject& object);

}  // namespace engine
