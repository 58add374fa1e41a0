#pragma once
#include <string>
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {
struct Picture;
}

namespace pimlo {

/// Shows a single template in an otherwise empty world.
class Showcase {
public:
    /// Replaces everything in the world. Models rotate, unless an angle (in degrees) is given. Returns false if there is no such template.
    static bool Open(const std::string& path, const float* angle = nullptr);

    static void OpenPicture(engine::Picture picture);

private:
    static engine::SceneObject& OpenScreen();
    /// OpenScreen() with a scene, which the game's panels need.
    static void OpenGameScreen();
    static bool OpenPopup(const std::string& path);
    static void OpenPanel(engine::SceneObject& shown);
    static void OpenModel(engine::SceneObject& shown, const float* angle);
};

/// Rotates its object, slowly by itself or by dragging.
class Turntable : public engine::Component, public engine::TouchReceiver {
    struct Description;

public:
    void OnPress(bool down) override { isHeld = down; }
    void OnDrag(engine::Vec2 pixels) override;

protected:
    void Update() override;

private:
    float speed = 30;  // degrees a second
    bool isHeld = false;
};

}  // namespace pimlo
