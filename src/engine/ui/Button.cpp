#include "engine/ui/Button.h"

#include "engine/motion/Easing.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Sprite.h"

namespace engine {

constexpr float DOWN = 0.06f, UP = 0.16f;  // seconds

DESCRIBE(Button) {
    Field("onClick", &Button::onClick);
    Field("onPress", &Button::onPress);
    Field("onRelease", &Button::onRelease);
    Field("face", &Button::face);
    Field("sinks", &Button::sinks);
}

void Button::Awake() { isDown = target = 0; }

void Button::OnEnable() { ShowGrey(false); }

/// Hidden while it is held, it comes back at rest.
void Button::OnDisable() {
    isPressed = false;
    SetLook(Look::Normal);
    if (Owner().IsActive()) ShowGrey(true);
}

void Button::ShowGrey(bool grey) {
    if (Widget* widget = Owner().Get<Widget>()) widget->SetGreyed(grey);
}

void Button::OnPress(bool down) {
    isPressed = down;
    SetLook(down ? Look::Pressed : Look::Normal, false);
    if (down)
        onPress();
    else
        onRelease();
}

void Button::OnClick() {
    if (CheckBox* box = Owner().Get<CheckBox>()) box->Switch();
    onClick();
}

void Button::SetLook(Look look, bool atOnce) {
    start = isDown;
    target = look == Look::Pressed ? 1 : 0;
    time = 0;
    if (atOnce) time = 1, Sink(target);
}

void Button::Animate() {
    if (isDown == target && time >= UP) return;
    time += world.deltaTime;
    float way = target > 0 ? Eased(Ease::quadOut, time, DOWN) : Eased(Ease::backOut, time, UP);
    Sink(time >= (target > 0 ? DOWN : UP) ? target : start + (target - start) * way);
}

void Button::Sink(float depth) {
    if (depth == isDown) return;
    float way = depth - isDown;
    isDown = depth;
    if (!face) return;
    Vec3 at = face->LocalPosition();
    face->SetLocalPosition({at.x, at.y - way * sinks, at.z});
    if (Sprite* block = face->Get<Sprite>()) block->SetPressed(depth);
}

}  // namespace engine
