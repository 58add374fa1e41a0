#pragma once
#include "engine/draw/pictures/Picture.h"

namespace engine {

class Camera;

/// Draws what the cameras see. What is visible is determined in every frame, for MeshRenderer::visibilityChanged. Pixels are drawn only if
/// there is an OpenGL context and `isDrawing` is true.
class Renderer {
public:
    /// Needs a current OpenGL context. Compiles the shaders that every quality uses; the others follow when the world is first drawn.
    static void Open();
    /// Must be called before the OpenGL context is destroyed.
    static void Close();
    /// True if there is no graphics card, so that the processor draws.
    static bool IsSoftware();
    static inline bool isDrawing = true;
    /// Leaves the world out of the next picture, because something covers all of it. Visibility is still determined.
    static void HideWorld() { isWorldHidden = true; }
    /// Uploads all loaded meshes to the graphics card, so that the game does not stutter when they first come into view.
    static void WarmUp();

    static void DrawFrame();  // called in every frame, in Phase::Draw
    /// The picture of the last frame.
    static Picture ReadScreen();
    /// Copies the last picture to the window. The caller has to swap the window's buffers afterwards.
    static void Show();

    struct Counts {
        int draws = 0, triangles = 0, models = 0;
    };
    static Counts LastFrame();
    /// Waits until the graphics card has finished. For measuring.
    static void Finish();

private:
    friend class Camera;
    static void Draw(Camera& camera);
    static inline bool isWorldHidden = false;
};

}  // namespace engine
