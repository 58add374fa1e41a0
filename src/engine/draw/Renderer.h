#pragma once
#include <optional>
#include "engine/draw/Picture.h"

namespace engine {

class Camera;

/// Draws what the cameras see. What they see is worked out in every frame, for the notices of visibility; pixels are only
/// made where there is an OpenGL context, and while `isDrawing`.
class Renderer {
public:
    /// Needs a current context of OpenGL ES 3; compiles all shaders, so that none is waited for later.
    static void Open();
    static void Close();
    static inline bool isDrawing = true;

    /// The frame's picture, as it will stand on the screen.
    static Picture ReadScreen();

    struct Counts {
        int draws = 0, triangles = 0, models = 0;
    };
    static Counts LastFrame();

private:
    friend class Camera;
    friend class UiPass;
    static void Draw(Camera& camera);
};

}  // namespace engine
