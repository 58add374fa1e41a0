#pragma once
#include <string>
#include "engine/draw/pictures/Texture.h"

namespace engine {

/// A photograph of a model, as a record of the content: `Captain = ModelPicture model=carkit/car9/PU_UP_Car009 focus=Body/Head`.
/// It is taken soon after somebody wants it, one in a frame, so that a long list opens smoothly. Until then it is clear.
class ModelPicture : public Texture {
    struct Description;

public:
    ModelPicture();
    /// The one of those settings that all share.
    static ModelPicture& Of(const std::string& model, const std::string& focus, float yaw, float pitch, float zoom, int size);

    static void TakeNext();

private:
    void Take();

    std::string model, focus;   // a template, and the part of it that fills the picture; none: all of it
    float yaw = 24, pitch = 8;  // from where it is seen; 0, 0 is straight into its face
    float zoom = 1;
    int size = 144;  // pixels
};

}  // namespace engine
