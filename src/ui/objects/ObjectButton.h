#pragma once
#include <functional>
#include <limits>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Camera;
class Collider;
}  // namespace engine

namespace pimlo {

class LobbyBtnAnimation;
struct EUIEvent;

/// Turns a 3D object with a collider into a button. An optional 2D button, its sign, follows it on the screen and shows its pressed state.
/// Touches must be passed in, for example by `ObjectTouch`.
class ObjectButton : public engine::Component {
protected:
    struct Description;

public:
    using Action = std::function<void()>;

    /// Returns the button at a screen position (pixels from the bottom left), or null.
    static ObjectButton* At(const engine::Camera& camera, engine::Vec2 screenPos);

    void Init(engine::Button* button, engine::Camera& camera, Action action) { Init(button, engine::Vec2(0), camera, std::move(action)); }
    virtual void Init(engine::Button* btn2D, engine::Vec2 offset, engine::Camera& objCam, Action onClick);
    void SetActive(bool enabled);                       // also shows or hides the sign
    bool IsBare() const { return isActive && !btn2D; }  // active, but without a sign
    void OnPress(bool isDown);
    /// Calls the action after the click animation; touches are blocked until then.
    void OnClick();

protected:
    virtual void AddEventLisenters();
    void LateUpdate() override;
    void OnDestroy() override;

private:
    void DoClick();
    void OnEndPopupOpeningTween(EUIEvent&);

    float Y_PADDING = -0.65f;  // height of the sign's anchor above the object, in world units
    bool isActive = false;
    bool gotoIdle = false;      // return to the idle animation when the popup has opened
    bool isDoingClick = false;  // touches are blocked
    engine::Ref<engine::Button> btn2D;
    engine::Ref<engine::Camera> objCam;
    engine::Ref<engine::Collider> col;
    engine::Vec2 btn2dOffset{0};
    engine::Vec3 curTargetPosOnScreen{std::numeric_limits<float>::max()};
    Action onClick;
    engine::Ref<LobbyBtnAnimation> btnAni;
};

}  // namespace pimlo
