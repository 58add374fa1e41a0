/*
 * Hands presses and drags on to every TouchReceiver of another object, but not clicks.
 */
#include "engine/ui/touch/TouchForward.h"
#include "engine/template/Describe.h"
#include "engine/ui/touch/TouchRouter.h"

namespace engine {

DESCRIBE(TouchForward) { FIELDS(target); }
DESCRIBE(TouchBlocker) {}

template <class F>
static void Forward(const Ref<SceneObject>& target, const F& tell) {
    // The target must not be the forwarding object itself, or the call would come back here
    // without end. The receiver is looked up at each call, so it may change during a touch.
    SceneObject* const to = target ? target.Get() : TouchRouter::Receiver();
    if (!to) return;
    for (Component& component : to->Components())
        if (auto* receiver = dynamic_cast<TouchReceiver*>(&component)) tell(*receiver);
}

void TouchForward::OnPress(bool down) {
    Forward(target, [&](TouchReceiver& receiver) { receiver.OnPress(down); });
}
void TouchForward::OnDrag(Vec2 pixels) {
    Forward(target, [&](TouchReceiver& receiver) { receiver.OnDrag(pixels); });
}

}  // namespace engine
