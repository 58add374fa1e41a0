/*
 * Keeps a value from 0 to 1 and shows it as a sprite's fill, a thumb's position or both.
 * SetValue() limits the value, shows it and then calls the listeners. ValueAt() is the reverse of
 * the thumb's placement in Show(), so the two must change together.
 */
#include "engine/ui/ProgressBar.h"
#include <algorithm>
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Sprite.h"

namespace engine {

DESCRIBE(ProgressBar) {
    FIELDS(value, bar, thumb, downwards, onChange);
    OPERATIONS(SetValue);
}

void ProgressBar::Awake() { Show(); }
void ProgressBar::Start() { isStarted = true; }

void ProgressBar::SetValue(float to) {
    to = Allowed(std::clamp(to, 0.f, 1.f));
    // Compared after Allowed(), so movements within one step call nobody.
    if (to == value) return;
    value = to;
    Show();
    if (isStarted && IsActive()) onChange();
}

float ProgressBar::TravelLength() const {
    Vec2 room = Layout::Room(Owner());
    return downwards ? room.y : room.x;
}

float ProgressBar::ValueAt(Vec2 place) const {
    float length = TravelLength();
    // On a bar 200 wide, x = 50 gives 0.75. A bar without length keeps its value.
    return length > 0 ? (downwards ? -place.y : place.x) / length + 0.5f : value;
}

/// Moves the thumb if the bar has another length now, so that it still shows the value.
void ProgressBar::LateUpdate() {
    if (thumb && shownLength != TravelLength()) Show();
}

void ProgressBar::Show() {
    if (bar) bar->SetFill(value);
    if (!thumb) return;
    shownLength = TravelLength();
    // Only the coordinate along the bar is replaced.
    Vec3 at = thumb->LocalPosition();
    (downwards ? at.y : at.x) = (downwards ? 0.5f - value : value - 0.5f) * shownLength;
    thumb->SetLocalPosition(at);
}

}  // namespace engine
