#pragma once
#include <string>
#include "engine/ui/TextureWidget.h"

namespace engine {

/// Shows a photograph of a model, such as a face in a list. Widgets with the same photograph share it.
class ModelPhoto : public TextureWidget {
    struct Description;

public:
    /// `to` is a template; `part` is the path of the object in it that fills the picture, or empty for all of it.
    void SetModel(std::string to, std::string part = "");

protected:
    void Awake() override;

private:
    void Show();

    std::string model, focus;
    float yaw = 24, pitch = 8;  // direction of the view in degrees; 0, 0 looks straight into the model's face
    float zoom = 1;
    int pixels = 144;  // width and height
};

}  // namespace engine
