#include "engine/ui/list/WrapContent.h"
#include <algorithm>
#include <cmath>
#include <limits>
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/list/ScrollView.h"

namespace engine {

DESCRIBE(WrapContent) { FIELDS(itemSize, count); }

void WrapContent::Start() {
    list = Owner().GetAbove<ScrollView>();
    if (list) {
        list->onMove.Add(this, &WrapContent::Wrap);
        list->longContent = this;
    }
    // This panel may have been opened in this very frame, before any layout.
    if (UiRoot* root = UiRoot::Above(Owner())) root->UpdateLayout();
    isPlaced = true;
    Refresh();
}

void WrapContent::OnDestroy() {
    if (list) list->onMove.Remove({this, &WrapContent::Wrap});
}

bool WrapContent::IsLevel() const { return list && list->movement == ScrollMovement::horizontal; }
float WrapContent::Along(Vec3 point) const { return IsLevel() ? point.x : -point.y; }

WrapContent::Range WrapContent::Window() const {
    UiPanel* panel = Owner().GetAbove<UiPanel>();
    if (!panel) return {0, 0};
    const std::array<Vec3, 4> corners = panel->ClipCorners();
    return {Along(Owner().ToLocal(corners[1])), Along(Owner().ToLocal(corners[3]))};
}

void WrapContent::Scroll(float forwards) {
    if (list) list->MoveRelative(IsLevel() ? Vec2(-forwards, 0) : Vec2(0, forwards));
}

ContentBox WrapContent::Extent() const {
    constexpr float FAR = 1e6f;
    const UiPanel& panel = *list->Owner().Get<UiPanel>();
    const Vec2 half = panel.ClipSize() * 0.5f, middle = panel.ClipCentre();
    const float size = float(itemSize), start = Along(list->Owner().ToLocal(Owner().Position())) - size / 2;
    const float lead = std::max(start + (IsLevel() ? half.x : half.y), 0.f);
    const float low = count == ENDLESS ? -FAR : start - lead, high = count == ENDLESS ? FAR : start + float(count) * size + lead;
    ContentBox box;
    box.Add(IsLevel() ? Vec2(low, middle.y - half.y) : Vec2(middle.x - half.x, -high));
    box.Add(IsLevel() ? Vec2(high, middle.y + half.y) : Vec2(middle.x + half.x, -low));
    return box;
}

void WrapContent::Refresh() {
    rows.clear();
    for (SceneObject& child : Owner().Children()) rows.push_back({&child, std::numeric_limits<int>::min()});
    Wrap();
}

/// The first place that has a row. The rows lie around the middle of the window, but not beyond the ends of the list.
int WrapContent::FirstPlace() const {
    const int shown = int(rows.size()), first = int(std::lround(Window().Middle() / float(itemSize) - float(shown - 1) / 2));
    return count == ENDLESS ? first : std::clamp(first, 0, std::max(count - shown, 0));
}

/// With n rows, each row shows every nth item. So no item is shown twice or left out, however far the list has moved.
void WrapContent::Wrap() {
    if (rows.empty()) return;
    const int shown = int(rows.size()), first = FirstPlace();
    const unsigned pass = ++passes;
    for (int i = 0; i < shown; ++i) {
        const int turn = (i - first) % shown, place = first + (turn < 0 ? turn + shown : turn);
        Row& row = rows[std::size_t(i)];
        if (row.place == place || !row.object) continue;
        row.place = place;
        const float at = float(place) * float(itemSize);
        const Vec3 now = row.object->LocalPosition();
        row.object->SetLocalPosition(IsLevel() ? Vec3(at, now.y, now.z) : Vec3(now.x, -at, now.z));
        onFill(*row.object, place);
        if (pass != passes) return;  // onFill has moved the list, so that Wrap() was called again
    }
}

}  // namespace engine
