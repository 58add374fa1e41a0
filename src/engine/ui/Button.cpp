/*
 * Turns touches into a sinking and rising movement and into events. SetLook() sets the goal,
 * Animate() moves towards it in real time, and Sink() applies each depth to the face.
 */
#include "engine/ui/Button.h"
#include "engine/motion/Easing.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/list/ScrollView.h"

namespace engine {

constexpr float DOWN = 0.06f, UP = 0.16f;  // seconds

DESCRIBE(Button) { FIELDS(onClick, onPress, onRelease, face); }

void Button::Awake() { isDown = target = 0; }

void Button::OnEnable() { ShowGrey(false); }

/// A button that is hidden while a finger holds it must not be pressed when it reappears.
void Button::OnDisable() {
    // Jumps to the raised position and ends any movement.
    SetLook(Look::Normal);
    if (Owner().IsActive()) ShowGrey(true);
}

void Button::SetEnabled(bool on) {
    Component::SetEnabled(on);
    ShowGrey(!on);
}

void Button::ShowGrey(bool grey) {
    if (Widget* widget = Owner().Get<Widget>()) widget->SetGreyed(grey);
}

void Button::OnPress(bool down) {
    SetLook(down ? Look::Pressed : Look::Normal, false);
    if (down)
        onPress();
    else
        onRelease();
}

void Button::OnClick() {
    // Switch() is called directly, because CheckBox::OnClick() leaves the work to the button if
    // there is one.
    if (CheckBox* box = Owner().Get<CheckBox>()) box->Switch();
    onClick();
}

/// In a list, dragging means scrolling, not pressing.
void Button::OnDrag(Vec2) {
    if (target > 0 && Owner().GetAbove<ScrollView>()) SetLook(Look::Normal, false);
}

void Button::SetLook(Look look, bool atOnce) {
    // Starts from the current depth, so a button released halfway down rises from there without a
    // jump.
    start = isDown;
    target = look == Look::Pressed ? 1 : 0;
    since = atOnce ? -1 : world.realTime;
    if (atOnce) Sink(target);
}

void Button::Animate() {
    if (since < 0) return;
    float seconds = float(world.realTime - since), whole = target > 0 ? DOWN : UP;
    bool ends = seconds >= whole;
    // At the end the exact target is used, so no rounding remains.
    Sink(ends ? target : start + (target - start) * Eased(target > 0 ? Ease::quadOut : Ease::backOut, seconds, whole));
    if (ends) since = -1;
}

void Button::Sink(float depth) {
    if (depth == isDown) return;
    float way = depth - isDown;
    isDown = depth;
    if (!face) return;
    Vec3 at = face->LocalPosition();
    // Moves by the difference only, so the face needs no stored rest position. From 0.25 to 0.75,
    // y drops by half of Sprite::SINKS.
    face->SetLocalPosition({at.x, at.y - way * Sprite::SINKS, at.z});
    if (Sprite* block = face->Get<Sprite>()) block->SetPressed(depth);
}

}  // namespace engine
