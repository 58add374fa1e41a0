#pragma once
#include <vector>
#include "engine/draw/pictures/Picture.h"
#include "engine/math/Bounds.h"

namespace engine {

class Camera;
class SceneObject;

/// Camera settings for pictures of models.
struct Photo {
    float yaw = 24, pitch = 26;  // direction of the view in degrees; 0, 0 looks straight into the model's face
    int width = 420, height = 420;

    /// Places the camera such that it sees the whole box.
    void Aim(Camera& camera, const Bounds& box) const;
    /// Joins pictures of the same size into one, in rows from the top left.
    static Picture Sheet(const std::vector<Picture>& pictures, int columns);
};

/// The bounds of everything that is shown of an object and below it.
Bounds BoundsBelow(SceneObject& object);

}  // namespace engine
