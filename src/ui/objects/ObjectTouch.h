#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {
class Camera;
}

namespace pimlo {

class ObjectButton;

/// Brings a scene's touches to its 3D buttons, wherever nothing of the interface takes them.
class ObjectTouch : public engine::Component, public engine::TouchReceiver {
    struct Description;

public:
    void OnPress(bool down) override;
    void OnClick() override;

protected:
    void Awake() override;

private:
    ObjectButton* Touched() const;

    engine::Ref<engine::Camera> camera;  // none: the main one
    engine::Ref<ObjectButton> pressed;
};

}  // namespace pimlo
