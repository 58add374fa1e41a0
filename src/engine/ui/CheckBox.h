#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {

class UiTween;
class Widget;

/// On or off; a tap switches it. With a button on the same object, it has switched before that one's handlers run.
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
    Ref<Widget> mark;   // to be seen only while it is on
    Ref<UiTween> knob;  // plays forward when it goes on
};

}  // namespace engine
