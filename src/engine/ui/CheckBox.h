#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {

class UiTween;
class Widget;

/// Something that a tap switches on and off. If the object also has a button, the box has switched before the button's handlers are called.
class CheckBox : public Component, public TouchReceiver {
    struct Description;

public:
    bool IsOn() const { return on; }
    void SetOn(bool to);
    void Switch() { SetOn(!on); }
    void OnClick() override;

    Event<> onChange;

protected:
    void Awake() override;

private:
    bool on = false;
    Ref<Widget> mark;   // visible only while it is on
    Ref<UiTween> knob;  // plays forward when switched on, backwards when switched off
};

}  // namespace engine
