#pragma once
#include <string>
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {
struct Picture;
}

namespace pimlo {

/// Where a single template stands to be looked at. There is one at a time.
class Showcase {
public:
    /// In the place of all that was there. Models turn by themselves unless they are to be seen from an angle.
    /// False when there is no such template.
    static bool Open(const std::string& path, const float* angle = nullptr);

    static void OpenPicture(engine::Picture picture);

private:
    static engine::SceneObject& OpenScreen();
    /// With a scene around it, as the game's panels expect.
    static void OpenGameScreen();
    static bool OpenPopup(const std::string& path);
    static void OpenPanel(engine::SceneObject& shown);
    static void OpenModel(engine::SceneObject& shown, const float* angle);
};

/// Turns its object, slowly by itself or with a finger.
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
