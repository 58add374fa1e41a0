#pragma once
#include <cstdint>
#include <span>
#include "engine/math/Math.h"

namespace engine {

class Camera;
class MeshRenderer;
class SceneObject;

/// What stands below one of these objects is the UI: cameras there draw only that, all other cameras only the rest.
class UiRoots {
public:
    static void Add(SceneObject& root);
    static void Remove(SceneObject& root);
    static bool Has(const SceneObject& object);  // does it stand below one?

    /// The same for whoever asks at each move: seldom does anything get another parent.
    class Answer {
    public:
        bool For(const SceneObject& object);
        operator bool() const { return isBelow; }  // the last one

    private:
        std::uint32_t given = 0;
        bool isBelow = false;
    };
};

/// A part of the screen, in pixels from the bottom left.
struct ScreenBox {
    float left, bottom, right, top;
};

/// One picture of the UI: the kit draws its widgets itself, and hands back the models where they stand between them.
class UiPass {
public:
    struct Model {
        MeshRenderer* renderer;
        float distance;  // from the camera, along its view
        int key = 0;     // for the kit: it may sort the models by it
    };
    const Camera& camera;
    std::span<Model> models;  // in the camera's sight

    /// Draws models in their own right depth, over all that was drawn before; `clip` cuts them, as list rows are cut.
    void Draw(std::span<const Model> models, const ScreenBox* clip = nullptr);
};

/// The UI kit, as the drawing sees it.
class UiPainter {
public:
    virtual ~UiPainter() = default;
    /// Called for each UI camera in each frame that is drawn. Any state of OpenGL may be changed.
    virtual void Paint(UiPass& pass) = 0;
    static void Use(UiPainter* painter);
    static UiPainter* InUse();
};

}  // namespace engine
