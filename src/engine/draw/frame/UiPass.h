#pragma once
#include <cstdint>
#include <span>
#include "engine/math/Math.h"

namespace engine {

class Camera;
class MeshRenderer;
class SceneObject;

/// Everything below one of these objects belongs to the UI. Cameras below them draw only the UI, all other cameras only the rest.
class UiRoots {
public:
    static void Add(SceneObject& root);
    static void Remove(SceneObject& root);
    static bool Has(const SceneObject& object);  // whether it is below one of them

    /// Remembers the result of Has() for one object until any object changes its parent, which is rare.
    class Answer {
    public:
        bool For(const SceneObject& object);
        operator bool() const { return isBelow; }  // the last result

    private:
        std::uint32_t given = 0;
        bool isBelow = false;
    };
};

/// A part of the screen, in pixels from the bottom left.
struct ScreenBox {
    float left, bottom, right, top;
};

/// One picture of the UI. The UI kit draws its widgets itself and calls Draw() for the models that stand between them.
class UiPass {
public:
    struct Model {
        MeshRenderer* renderer;
        float distance;   // from the camera, along its view
        int key = 0;      // for the UI kit, which may sort the models by it
        float alpha = 1;  // for the UI kit, which passes it on to Draw()
    };
    const Camera& camera;
    std::span<Model> models;  // in the camera's sight

    /// Draws models over everything drawn before, with correct depth among themselves. `alpha` fades all of them; `clip` cuts them off, as
    /// in lists.
    void Draw(std::span<const Model> models, const ScreenBox* clip = nullptr, float alpha = 1);
};

/// The interface of the UI kit for the renderer.
class UiPainter {
public:
    virtual ~UiPainter() = default;
    /// Called in each drawn frame for each UI camera. May leave OpenGL in any state.
    virtual void Paint(UiPass& pass) = 0;
    static void Use(UiPainter* painter);
    static UiPainter* InUse();
};

}  // namespace engine
