#pragma once
#include "engine/draw/pictures/Picture.h"

namespace engine {

class Camera;

/// Draws what the cameras see. What they see is worked out in every frame, for the notices of visibility; pixels are only
/// made where there is a context of OpenGL, and while `isDrawing`.
class Renderer {
public:
    /// Needs a current context; compiles the shaders of every quality. Those of the present one come with the world's first picture.
    static void Open();
    /// Before the context goes.
    static void Close();
    /// Without a graphics card, the processor draws.
    static bool IsSoftware();
    static inline bool isDrawing = true;
    /// In the next picture something stands before it all; models still learn whether they are in sight.
    static void HideWorld() { isWorldHidden = true; }
    /// Brings all meshes that are loaded to the graphics card, so that nothing stutters when it first comes into view.
    static void WarmUp();

    static void DrawFrame();  // at the end of each
    /// What the last frame showed.
    static Picture ReadScreen();
    /// Copies it to the window; whoever has one swaps its buffers then.
    static void Show();

    struct Counts {
        int draws = 0, triangles = 0, models = 0;
    };
    static Counts LastFrame();
    /// Waits until all is drawn; for measuring.
    static void Finish();

private:
    friend class Camera;
    static void Draw(Camera& camera);
    static inline bool isWorldHidden = false;
};

}  // namespace engine
