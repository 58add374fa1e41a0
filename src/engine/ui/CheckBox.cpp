/*
 * Keeps an on/off state and shows it through an optional mark and an optional knob.
 */
#include "engine/ui/CheckBox.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Widget.h"
#include "engine/ui/tween/UiTween.h"

namespace engine {

DESCRIBE(CheckBox) {
    FIELDS(on, mark, knob, onChange);
    OPERATIONS(SetOn, Switch);
}

void CheckBox::Awake() {
    if (mark) mark->SetAlpha(on ? 1 : 0);
    if (!knob) return;
    knob->SetFactor(on ? 1 : 0);
    knob->SetEnabled(true);  // so that it shows its end position
    if (on)
        knob->PlayForward();
    else
        knob->PlayReverse();
}

void CheckBox::SetOn(bool to) {
    // Setting the same state again neither restarts the knob nor calls onChange.
    if (on == to) return;
    on = to;
    if (mark) mark->SetAlpha(on ? 1 : 0);
    if (knob) knob->Play(on);
    onChange();
}

void CheckBox::OnClick() {
    // Beside a button, Button::OnClick() does the switching; doing it here too would switch twice.
    if (!Owner().Get<Button>()) Switch();
}

}  // namespace engine
