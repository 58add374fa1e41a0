/*
 * Keeps the depth, transparency and clip region of a panel. Its setters draw nothing: they raise
 * the shared flags in UiChanges, and only if the value differs, while the follower, active as long
 * as the panel is enabled, is tied to the list of moved objects there. ClipCorners() takes the
 * region from ClipSize() and the centre and turns it into world space.
 */
#include "engine/ui/UiPanel.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UiChanges.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/Widget.h"

namespace engine {

DESCRIBE(UiPanel) {
    FIELDS(depth, alpha);
    Field("clip", &UiPanel::clips);
}

void UiPanel::OnEnable() {
    follower.Follow(Owner(), UiChanges::moved, 0);
    Changed();
}
void UiPanel::OnDisable() {
    follower.Stop();
    Changed();
}
void UiPanel::Changed() { UiChanges::looks = true; }

void UiPanel::SetDepth(int to) {
    if (depth != to) depth = to, Changed();
}
void UiPanel::SetAlpha(float to) {
    if (alpha != to) alpha = to, Changed();
}
void UiPanel::SetClipping(bool on) {
    if (clips != on) clips = on, Changed();
}
void UiPanel::SetClipSize(Vec2 to) {
    if (clipSize == to) return;
    clipSize = to;
    // A new clip size asks for a new layout as well, whereas the other setters change only the
    // looks.
    UiChanges::layout = true;
    Changed();
}
void UiPanel::SetClipCentre(Vec2 to) {
    if (clipCentre != to) clipCentre = to, Changed();
}

/// A clip region without a size is as large as the widget on the same object or, without a widget, as the screen.
Vec2 UiPanel::ClipSize() const {
    Vec2 found = clipSize;
    if (found.x > 0 && found.y > 0) return found;
    Widget* widget = Owner().Get<Widget>();
    UiRoot* root = widget ? nullptr : UiRoot::Above(Owner());
    Vec2 room = widget ? widget->Size() : root ? root->Size() : Vec2(UiRoot::WIDTH, UiRoot::HEIGHT);
    // Each axis falls back by itself: a clip size of (300, 0) on a widget of 200 × 500 gives (300,
    // 500).
    return {found.x > 0 ? found.x : room.x, found.y > 0 ? found.y : room.y};
}

std::array<Vec3, 4> UiPanel::ClipCorners() const {
    Vec2 half = ClipSize() * 0.5f, middle = ClipCentre();
    SceneObject& object = Owner();
    return {object.ToWorld({middle.x - half.x, middle.y - half.y, 0}), object.ToWorld({middle.x - half.x, middle.y + half.y, 0}),
            object.ToWorld({middle.x + half.x, middle.y + half.y, 0}), object.ToWorld({middle.x + half.x, middle.y - half.y, 0})};
}

}  // namespace engine
