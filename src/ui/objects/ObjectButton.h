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

/// Makes a 3D thing with a collider a button. A 2D one may hang over it, as its sign: it follows the thing over the screen and shows its
/// presses. Whoever hears the touches brings them; `ObjectTouch` does so for a whole scene.
class ObjectButton : public engine::Component {
protected:
    struct Description;

public:
    using Action = std::function<void()>;

    /// The thing that stands at this point of the screen, in pixels from the bottom left, if it is a button.
    static ObjectButton* At(const engine::Camera& camera, engine::Vec2 screenPos);

    void Init(engine::Button* button, engine::Camera& camera, Action action) { Init(button, engine::Vec2(0), camera, std::move(action)); }
    virtual void Init(engine::Button* btn2D, engine::Vec2 offset, engine::Camera& objCam, Action onClick);
    void SetActive(bool enabled);                       // of its sign
    bool IsBare() const { return isActive && !btn2D; }  // it can be tapped, and has no sign
    void OnPress(bool isDown);
    /// A moment later, in which the thing may show that it was hit, comes the action. Touches wait.
    void OnClick();

protected:
    virtual void AddEventLisenters();
    void LateUpdate() override;
    void OnDestroy() override;

private:
    void DoClick();
    void OnEndPopupOpeningTween(EUIEvent&);

    float Y_PADDING = -0.65f;  // from the thing's place to the point that the sign follows, in the world
    bool isActive = false;
    bool gotoIdle = false;      // once a popup has opened over it
    bool isDoingClick = false;  // touches are held
    engine::Ref<engine::Button> btn2D;
    engine::Ref<engine::Camera> objCam;
    engine::Ref<engine::Collider> col;
    engine::Vec2 btn2dOffset{0};
    engine::Vec3 curTargetPosOnScreen{std::numeric_limits<float>::max()};
    Action onClick;
    engine::Ref<LobbyBtnAnimation> btnAni;
};

}  // namespace pimlo
