#pragma once
#include <string>
#include "engine/ui/TextureWidget.h"

namespace engine {

/// Shows a photograph of a model, such as a face in a list; all that want the same share it.
class ModelPhoto : public TextureWidget {
    struct Description;

public:
    /// A template, and the part of it that fills the picture; none: all of it.
    void SetModel(std::string to, std::string part = "");

protected:
    void Awake() override;

private:
    void Show();

    std::string model, focus;
    float yaw = 24, pitch = 8;  // from where it is seen; 0, 0 is straight into its face
    float zoom = 1;
};

}  // namespace engine
