#pragma once
#include <string>
#include "engine/draw/pictures/Texture.h"

namespace engine {

/// A photograph of a model, described by a record in the content: `Captain = ModelPicture model=carkit/car9/PU_UP_Car009 focus=Body/Head`.
/// Only a few pictures are taken in each frame, so that long lists open smoothly. Until then, the texture is transparent.
class ModelPicture : public Texture {
    struct Description;

public:
    ModelPicture();
    /// Returns the picture with these settings, which all callers share.
    static ModelPicture& Of(const std::string& model, const std::string& focus, float yaw, float pitch, float zoom, int size);

    /// Takes the next pictures that are waiting. Called before each frame is drawn.
    static void TakeSome();

private:
    void Take();

    std::string model, focus;   // the template, and the path of the object in it that fills the picture; empty = all of it
    float yaw = 24, pitch = 8;  // direction of the view in degrees; 0, 0 looks straight into the model's face
    float zoom = 1;
    int size = 144;  // pixels
};

}  // namespace engine
