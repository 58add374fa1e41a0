#pragma once
#include <string>
#include "engine/ui/TextureWidget.h"

namespace engine {

/// Shows a photograph of a model, such as a face in a list. It is taken once for all that want the same, and only one in a frame, so that a
/// long list opens smoothly.
class ModelPhoto : public TextureWidget {
    struct Description;

public:
    /// A template, and the part of it that fills the picture; none: all of it.
    void SetModel(std::string to, std::string part = "");

protected:
    void Update() override;

private:
    std::string Name() const;

    std::string model, focus;
    float yaw = 24, pitch = 8;  // from where it is seen; 0, 0 is straight into its face
    float zoom = 1;
    bool isShown = false;
};

}  // namespace engine
