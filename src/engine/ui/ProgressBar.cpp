#include "engine/ui/ProgressBar.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Sprite.h"

namespace engine {

DESCRIBE(ProgressBar) {
    Field("value", &ProgressBar::value);
    Field("bar", &ProgressBar::bar);
    Field("thumb", &ProgressBar::thumb);
    Field("onChange", &ProgressBar::onChange);
    Operation("SetValue", &ProgressBar::SetValue);
}

void ProgressBar::Awake() { Show(); }
void ProgressBar::Start() { isStarted = true; }

void ProgressBar::SetValue(float to) {
    to = Allowed(std::clamp(to, 0.f, 1.f));
    if (to == value) return;
    value = to;
    Show();
    if (isStarted && IsActive()) onChange();
}

float ProgressBar::TravelLength() const { return Layout::Room(Owner()).x; }

/// The thumb keeps its part of the way when the bar gets another length.
void ProgressBar::LateUpdate() {
    if (thumb && shownLength != TravelLength()) Show();
}

void ProgressBar::Show() {
    if (bar) bar->SetFill(value);
    if (!thumb) return;
    shownLength = TravelLength();
    Vec3 at = thumb->LocalPosition();
    thumb->SetLocalPosition({(value - 0.5f) * shownLength, at.y, at.z});
}

}  // namespace engine
