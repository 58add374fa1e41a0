#include "engine/ui/tween/Tweens.h"

#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/Widget.h"

namespace engine {

DESCRIBE(TweenPosition) {
    Field("from", &TweenPosition::from);
    Field("to", &TweenPosition::to);
    Field("inWorld", &TweenPosition::inWorld);
}
DESCRIBE(TweenScale) {
    Field("from", &TweenScale::from);
    Field("to", &TweenScale::to);
}
DESCRIBE(TweenAlpha) {
    Field("from", &TweenAlpha::from);
    Field("to", &TweenAlpha::to);
}

/// Unlike Lerp, it overshoots where the curve does.
template <class V>
static V Between(V from, V to, float eased) {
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
    float now = Clamp01(Between(from, to, eased));
    if (Widget* widget = Owner().Get<Widget>())
        widget->SetAlpha(now);
    else if (UiPanel* panel = Owner().Get<UiPanel>())
        panel->SetAlpha(now);
}

}  // namespace engine
