/*
 * Remembers the 3D button hit at touch down and sends it the press, the release and the click. A
 * click counts only if the finger is still over that same button.
 */
#include "ui/objects/ObjectTouch.h"
#include "engine/draw/Camera.h"
#include "engine/template/Describe.h"
#include "engine/ui/touch/TouchRouter.h"
#include "ui/objects/ObjectButton.h"

namespace pimlo {

DESCRIBE(ObjectTouch) { FIELDS(camera); }

void ObjectTouch::Awake() { engine::TouchRouter::SetReceiver(&Owner()); }

ObjectButton* ObjectTouch::Touched() const {
    const engine::Camera* eye = camera ? camera.Get() : engine::Camera::Main();
    return eye ? ObjectButton::At(*eye, engine::TouchRouter::Position()) : nullptr;
}

/// Releases the pressed button even if the finger has left it.
void ObjectTouch::OnPress(bool down) {
    // Also stores null, so a touch on empty space forgets the previous button.
    if (down) pressed = Touched();
    if (pressed) pressed->OnPress(down);
}

void ObjectTouch::OnClick() {
    if (pressed && pressed == Touched()) pressed->OnClick();
}

}  // namespace pimlo
