/*
 * Finds the 3D button under a screen position, delays its action until a click animation has had
 * time to play, and keeps the optional 2D sign in place. A click on the sign and one on the object
 * both enter OnClick(), which blocks touches and leaves the rest to DoClick(). Init() must run
 * first, since it sets the camera, the action and the animation the other methods use.
 */
#include "ui/objects/ObjectButton.h"
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/draw/Camera.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "ui/PopupControl.h"
#include "ui/objects/LobbyBtnAnimation.h"

namespace pimlo {

using engine::Button;
using engine::Vec2;
using engine::Vec3;

DESCRIBE(ObjectButton) {
    FIELDS(Y_PADDING);
    OPERATIONS(OnClick, DoClick);
}

ObjectButton* ObjectButton::At(const engine::Camera& camera, Vec2 screenPos) {
    const engine::Camera::Line line = camera.RayThrough(screenPos);
    const engine::RayHit hit = engine::Physics::Ray(line.from, line.direction);
    return hit ? hit.object->Get<ObjectButton>() : nullptr;
}

void ObjectButton::Init(Button* button, Vec2 offset, engine::Camera& camera, Action action) {
    btn2D = button;
    btn2dOffset = offset;
    objCam = &camera;
    onClick = std::move(action);
    col = Owner().Get<engine::Collider>();
    btnAni = Owner().Get<LobbyBtnAnimation>();
    if (btn2D) btn2D->onClick.Set({this, &ObjectButton::OnClick});
    AddEventLisenters();
}

void ObjectButton::AddEventLisenters() {
    if (G::ED) G::ED->AddEventListener(PimloEventType::END_POPUP_OPENING_TWEEN, this, &ObjectButton::OnEndPopupOpeningTween);
}

void ObjectButton::OnDestroy() {
    // Destroyed between OnClick() and DoClick(), the button would otherwise leave the screen
    // blocked.
    if (isDoingClick) PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}

void ObjectButton::SetActive(bool enabled) {
    isActive = enabled;
    if (!btn2D) return;
    btn2D->Owner().SetActive(enabled);
    if (enabled) btn2D->SetLook(Button::Look::Normal);
}

void ObjectButton::OnPress(bool isDown) {
    if (btn2D) btn2D->SetLook(isDown ? Button::Look::Pressed : Button::Look::Normal);
}

// ---- click

void ObjectButton::OnClick() {
    // Further clicks are dropped until DoClick() resets the flag, so one block popup is opened per
    // action.
    if (std::exchange(isDoingClick, true)) return;
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    G::DispatchEvent(EventCreator::ClickObjectButton());
    if (btnAni) {
        gotoIdle = true;
        btnAni->PlayClick();
    }
    // DoClick() is given by name, so renaming it means changing this string too.
    CallLater("DoClick", btnAni ? 0.5f : 0.2f);
}

void ObjectButton::DoClick() {
    // Reset before the action runs: if the action destroys this button, OnDestroy() must not close
    // the block a second time.
    isDoingClick = false;
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    if (onClick) onClick();
}

void ObjectButton::OnEndPopupOpeningTween(EUIEvent&) {
    if (std::exchange(gotoIdle, false) && btnAni) btnAni->PlayIdle();
}

// ---- sign

void ObjectButton::LateUpdate() {
    if (!isActive || !btn2D || !objCam) return;
    const engine::Camera* flat = engine::Camera::ForUi();
    // With the default Y_PADDING of -0.65, an object at height 2 has its anchor at 1.35, below its
    // origin.
    Vec3 onScreen = objCam->WorldToScreen(Owner().Position() + Vec3(0, Y_PADDING, 0));
    onScreen.z = 0;
    if (!flat || onScreen == curTargetPosOnScreen) return;
    curTargetPosOnScreen = onScreen;
    btn2D->Owner().SetPosition(flat->ScreenToWorld(onScreen));
    // The offset is added in the local units of the sign's parent, after the world position is
    // set.
    btn2D->Owner().SetLocalPosition({Vec2(btn2D->Owner().LocalPosition()) + btn2dOffset, 0});
}

}  // namespace pimlo
