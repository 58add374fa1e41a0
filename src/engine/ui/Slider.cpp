#include "engine/ui/Slider.h"
#include <cmath>
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/touch/TouchForward.h"
#include "engine/ui/touch/TouchRouter.h"

namespace engine {

DESCRIBE(Slider) { FIELDS(steps); }

/// Touches on the thumb count as touches on the slider, because the thumb reaches beyond the ends of the bar.
void Slider::Start() {
    ProgressBar::Start();
    if (thumb) thumb->GetOrAdd<TouchForward>().target = &Owner();
}

float Slider::Allowed(float wanted) const {
    if (steps < 2) return wanted;
    float last = float(steps - 1);
    return std::round(wanted * last) / last;
}

void Slider::OnPress(bool down) {
    if (down) FollowFinger();
}
void Slider::OnDrag(Vec2) { FollowFinger(); }

void Slider::FollowFinger() {
    Vec3 finger(TouchRouter::ToWorld(TouchRouter::Position()), Owner().Position().z);
    SetValue(ValueAt(Vec2(Owner().ToLocal(finger))));
}

}  // namespace engine
