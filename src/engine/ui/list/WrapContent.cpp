#include "engine/ui/list/WrapContent.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/list/ScrollView.h"

namespace engine {

DESCRIBE(WrapContent) {
    Field("itemSize", &WrapContent::itemSize);
    Field("minIndex", &WrapContent::minIndex);
    Field("maxIndex", &WrapContent::maxIndex);
    Field("onFill", &WrapContent::onFill);
}
DESCRIBE(CustomWrapContent) {}

void WrapContent::Start() {
    list = Owner().GetAbove<ScrollView>();
    if (list) list->onMove.Add(this, &WrapContent::Wrap);
    isPlaced = true;
    SortByPosition();
    Wrap();
}

void WrapContent::OnDestroy() {
    if (list) list->onMove.Remove({this, &WrapContent::Wrap});
}

bool WrapContent::IsLevel() const { return list && list->movement == ScrollMovement::horizontal; }

/// To the right, or downwards: the way in which the list goes on.
float WrapContent::Along(const SceneObject& row) const { return IsLevel() ? row.LocalPosition().x : -row.LocalPosition().y; }

void WrapContent::Gather() {
    rows.clear();
    for (SceneObject& child : Owner().Children()) rows.push_back(&child);
}

void WrapContent::SortByName() {
    Gather();
    std::stable_sort(rows.begin(), rows.end(), [](auto& a, auto& b) { return a->name < b->name; });
    PlaceAll();
}

void WrapContent::SortByPosition() {
    Gather();
    std::stable_sort(rows.begin(), rows.end(), [this](auto& a, auto& b) { return Along(*a) < Along(*b); });
    PlaceAll();
}

void WrapContent::PlaceAll() {
    for (std::size_t i = 0; i < rows.size(); ++i) {
        if (!rows[i]) continue;  // who fills rows may end some
        float at = float(i) * float(itemSize);
        rows[i]->SetLocalPosition(IsLevel() ? Vec3(at, 0, 0) : Vec3(0, -at, 0));
        Fill(i);
    }
}

void WrapContent::Fill(std::size_t row) {
    if (!rows[row]) return;
    Vec3 at = rows[row]->LocalPosition();
    onFill(*rows[row], int(row), int(std::lround((IsLevel() ? at.x : at.y) / float(itemSize))));
}

/// Of the window through which the rows are seen, along the list.
float WrapContent::WindowCentre() const {
    UiPanel* panel = Owner().GetAbove<UiPanel>();
    if (!panel) return 0;
    std::array<Vec3, 4> corners = panel->ClipCorners();
    Vec3 centre = Owner().ToLocal((corners[0] + corners[2]) * 0.5f);
    return IsLevel() ? centre.x : -centre.y;
}

void WrapContent::Wrap() {
    float span = float(itemSize) * float(rows.size()), centre = WindowCentre();
    bool canAll = true;
    for (std::size_t i = 0; i < rows.size(); ++i) {
        if (!rows[i]) continue;
        float at = Along(*rows[i]), away = at - centre;
        if (std::abs(away) <= span / 2) continue;
        at += away < 0 ? span : -span;
        int real = int(std::lround(at / float(itemSize))) * (IsLevel() ? 1 : -1);
        if (minIndex != maxIndex && (real < minIndex || real > maxIndex)) {
            canAll = false;
            continue;
        }
        Vec3 now = rows[i]->LocalPosition();
        rows[i]->SetLocalPosition(IsLevel() ? Vec3(at, now.y, now.z) : Vec3(now.x, -at, now.z));
        Fill(i);
    }
    // In the middle of a list the rows that are there end where more are to come.
    if (list) list->restrictWithinPanel = !canAll;
}

void CustomWrapContent::Wrap() {
    WrapContent::Wrap();
    if (List()) List()->restrictWithinPanel = true;
}

}  // namespace engine
