/*
 * Each Apply() blends from `from` to `to` by an eased progress and writes the result to the owning
 * object.
 */
#include "engine/ui/tween/Tweens.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/Widget.h"

namespace engine {

DESCRIBE(TweenPosition) { FIELDS(from, to, inWorld); }
DESCRIBE(TweenScale) { FIELDS(from, to); }
DESCRIBE(TweenAlpha) { FIELDS(from, to); }

/// Unlike Lerp(), this follows curves that overshoot.
template <class V>
static V Between(V from, V to, float eased) {
    // From 0 to 10, an eased value of 1.1 gives 11.
    return from + (to - from) * eased;
}

void TweenPosition::Apply(float eased) {
    Vec3 now = Between(from, to, eased);
    if (inWorld)
        Owner().SetPosition(now);
    else
        Owner().SetLocalPosition(now);
}

void TweenScale::Apply(float eased) { Owner().SetLocalScale(Between(from, to, eased)); }

void TweenAlpha::Apply(float eased) {
    // Limited, because an overshooting curve would leave the range of an alpha.
    float now = Clamp01(Between(from, to, eased));
    // A widget goes before a panel on the same object; with neither, nothing happens.
    if (Widget* widget = Owner().Get<Widget>())
        widget->SetAlpha(now);
    else if (UiPanel* panel = Owner().Get<UiPanel>())
        panel->SetAlpha(now);
}

}  // namespace engine
