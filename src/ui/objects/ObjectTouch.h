#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {
class Camera;
}

namespace pimlo {

class ObjectButton;

/// Passes touches that no UI element has taken to the scene's 3D buttons.
class ObjectTouch : public engine::Component, public engine::TouchReceiver {
    struct Description;

public:
    void OnPress(bool down) override;
    void OnClick() override;

protected:
    void Awake() override;

private:
    ObjectButton* Touched() const;

    engine::Ref<engine::Camera> camera;  // null: the main camera
    engine::Ref<ObjectButton> pressed;
};

}  // namespace pimlo
