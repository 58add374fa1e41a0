/*
 * Shows a long list of records with a limited set of rows, which the wrap content has refilled
 * through OnUpdateListItem(). Init() stores records and scroll requests, then StartUp() waits
 * until the window is placed before it creates rows and carries out the requests. Later changes go
 * through SetDataList(), which keeps the scroll position unless told to reset it. Scroll requests
 * that come too early wait in dataIndexForCenterOn and dataIdForSort for GoWhereWanted().
 * LateUpdate() adds rows when the window grows and applies the scroll effects.
 */
#include "ui/lists/ScrollViewBase.h"
#include <algorithm>
#include <cmath>
#include "data/resources/ResourceAssetService.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/text/Format.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/Widget.h"
#include "engine/ui/list/CentreOnChild.h"
#include "engine/ui/list/ScrollView.h"
#include "engine/ui/list/WrapContent.h"

namespace pimlo {

using engine::Frames;
using engine::SceneObject;
using engine::Template;
using engine::Vec2;
using engine::Vec3;
using engine::world;

DESCRIBE(ScrollViewBase) {
    FIELDS(wrapContent, scrollView, itemScaleAct, distLimit, scaleMax, scaleFactor, itemDistanceAct, maxDistanceMark, centerMark, nothing);
    OPERATIONS(CenterOnPrev, CenterOnNext);
}

// ---- records

void ScrollViewBase::Show(const engine::ClassInfo& row, DataList records, int centred) {
    const std::string path = std::string("Scene/PanelItems/") + row.name;
    if (path != itemPrefabPath) return Init(path, std::move(records), centred);
    SetDataList(std::move(records));
    if (centred != NONE) CenterOnDirectly(centred);
}

void ScrollViewBase::Init(std::string path, DataList records, int centred, bool scales) {
    // Rows made from another template do not suit the new records, so they are destroyed at once.
    // With the same path the loop does not run and the rows are reused.
    while (path != itemPrefabPath && !itemList.empty()) {
        if (itemList.back()) world.DestroyNow(itemList.back()->Owner());
        itemList.pop_back();
    }
    itemPrefabPath = std::move(path);
    itemDataList = std::move(records);
    // Holds a dataID, not an index, despite its name; GetDataIndex() looks it up when the list
    // scrolls.
    dataIndexForCenterOn = centred;
    itemScaleAct |= scales;
    // A second Init() before the window is placed would otherwise leave two start-ups running.
    StopRoutine(startUp);
    startUp = StartFreeRoutine(StartUp());
}

void ScrollViewBase::InitWithSortToShowTarget(std::string path, DataList records, int targetDataID) {
    dataIdForSort = targetDataID;
    Init(std::move(path), std::move(records));
}

engine::Routine ScrollViewBase::StartUp() {
    while (!wrapContent->IsPlaced()) co_await Frames{1};
    if (onBeforeCreatingItems) onBeforeCreatingItems();
    // Has to be set before GoWhereWanted(), or CenterOnDirectly() and SortToShowPerfectly() would
    // just store the request again.
    isCreated = true;
    CreateItems();
    scrollView->SetScroll(0);  // may still be scrolled from other records
    centerOnChild = wrapContent->Owner().Get<engine::CentreOnChild>();
    if (centerOnChild) centerOnChild->onCentre = {this, &ScrollViewBase::OnCenter};
    GoWhereWanted();
}

/// Scrolls to what was requested before the list had a window or records.
void ScrollViewBase::GoWhereWanted() {
    if (itemDataList.empty()) return;
    // The exchange clears a request as it is used, so that a later SetDataList() does not jump
    // back to it. If both are set, the second scroll starts from where the first ended.
    if (dataIndexForCenterOn != NONE) CenterOnDirectly(std::exchange(dataIndexForCenterOn, NONE));
    if (dataIdForSort != NONE) SortToShowPerfectly(std::exchange(dataIdForSort, NONE));
}

void ScrollViewBase::SetDataList(DataList records, bool resetPos) {
    // Has to be read before CreateItems(), which overwrites `count`.
    const bool isShorter = int(records.size()) < wrapContent->count;  // itemDataList may already have been changed by the caller
    itemDataList = std::move(records);
    if (resetPos) dataIndexForCenterOn = dataIdForSort = NONE;
    if (!isCreated) return;  // StartUp() will use the new records
    CreateItems();
    if (resetPos) return scrollView->SetScroll(0);
    // The list may now be too short for its scroll position, or its centred row may be gone.
    if (scrollView->restrictWithinPanel) scrollView->RestrictWithinBounds(true);
    if (isShorter && centerOnChild) centerOnChild->Recentre();
    GoWhereWanted();
}

void ScrollViewBase::RemoveData(int dataID) {
    const int index = GetDataIndex(dataID);
    if (index == NONE) return;
    DataList rest = itemDataList;
    rest.erase(rest.begin() + index);
    SetDataList(std::move(rest));
}

/// Searches all records, because ids are in no particular order after sorting.
int ScrollViewBase::GetDataIndex(int dataID) const {
    const auto found = std::ranges::find(itemDataList, dataID, [](const auto& data) { return data->dataID; });
    return found != itemDataList.end() ? int(found - itemDataList.begin()) : NONE;
}

ScrollViewBase::DataBase* ScrollViewBase::GetData(int dataID) const {
    const int index = GetDataIndex(dataID);
    return index == NONE ? nullptr : itemDataList[std::size_t(index)].get();
}

// ---- rows

float ScrollViewBase::GetClipAreaSize() const {
    const Vec2 size = scrollView->Owner().Get<engine::UiPanel>()->ClipSize();
    return scrollView->CanMoveVertically() ? size.y : size.x;
}

bool ScrollViewBase::IsAllItemInClipArea(float padding) const {
    return float(itemDataList.size()) * float(wrapContent->itemSize) <= GetClipAreaSize() + padding;
}

// Rows that fit, rounded down, plus four spare ones: a window of 450 with rows of 100 gives 4 + 4
// = 8.
std::size_t ScrollViewBase::GetMaxItemNum() const { return std::size_t(GetClipAreaSize() / float(wrapContent->itemSize)) + 4; }
float ScrollViewBase::GetItemVisualSize() const { return float(wrapContent->itemSize); }

// Matches the number of rows to the records, up to maxItemNum, and then has the wrap content
// refresh. Surplus rows are destroyed from the end, and the template is loaded just when rows are
// lacking.
void ScrollViewBase::CreateItems() {
    if (nothing) nothing->SetActive(itemDataList.empty());
    scrollView->Owner().SetActive(!itemDataList.empty());  // else the empty window would take touches meant for `nothing`
    maxItemNum = GetMaxItemNum();
    const std::size_t wanted = std::min(itemDataList.size(), maxItemNum);
    while (itemList.size() > wanted) {
        if (itemList.back()) world.DestroyNow(itemList.back()->Owner());
        itemList.pop_back();
    }
    const auto* row = itemList.size() < wanted ? ResourceAssetService::Load<Template>(itemPrefabPath) : nullptr;
    while (row && itemList.size() < wanted) AddItem(*row);
    wrapContent->count = int(itemDataList.size());
    wrapContent->onFill = {this, &ScrollViewBase::OnUpdateListItem};
    if (IsAllItemInClipArea(0)) scrollView->staysWhereAllFits = true;
    wrapContent->Refresh();
    scrollView->UpdateScrollBar();
}

void ScrollViewBase::AddItem(const Template& row) {
    const int index = int(itemList.size());
    SceneObject& made = engine::UiRoot::AddChild(wrapContent->Owner(), row);
    made.name = engine::Format("{0:00}", index);
    auto* item = made.Get<ScrollViewItemBase>();
    assert(item && "the template's first object has the row's class");
    item->Init(index, *this);
    itemList.push_back(item);
}

void ScrollViewBase::OnUpdateListItem(SceneObject& row, int place) {
    auto* item = row.Get<ScrollViewItemBase>();
    // The cast turns a negative place into a huge number, so this test rejects both ends of the
    // range.
    if (!item || std::size_t(place) >= itemDataList.size()) return;
    item->Fill(itemDataList[std::size_t(place)]);
}

ScrollViewItemBase* ScrollViewBase::GetItem(int dataID) const {
    for (const auto& item : itemList) {
        if (item && item->GetDataID() == dataID) return item.Get();
    }
    return nullptr;
}

// ---- scrolling

void ScrollViewBase::OnCenter(SceneObject& row) {
    auto* item = row.Get<ScrollViewItemBase>();
    if (!item) return;
    curCenterDataIndex = GetDataIndex(item->GetDataID());
    if (onFocusItem) onFocusItem(*item);
}

// Does nothing if no row shows the record at the moment, which is why CenterOnDirectly() scrolls
// to its place first.
void ScrollViewBase::CenterOn(int dataID) {
    ScrollViewItemBase* item = centerOnChild ? GetItem(dataID) : nullptr;
    if (item) centerOnChild->CentreOn(item->Owner());
}

void ScrollViewBase::CenterOnIndex(int index) {
    if (index >= 0 && index < int(itemDataList.size())) CenterOnDirectly(itemDataList[std::size_t(index)]->dataID);
}

void ScrollViewBase::CenterOnDirectly(int dataID) {
    const int index = GetDataIndex(dataID);
    if (index == NONE) return;
    if (!isCreated) {
        dataIndexForCenterOn = dataID;
        return;
    }
    scrollView->Stop();
    // The middle of a record lies at index * itemSize. Example: index 5 with rows of 100 and a
    // window from 0 to 400 scrolls by 500 - 200 = 300.
    wrapContent->Scroll(float(index * wrapContent->itemSize) - wrapContent->Window().Middle());
    if (scrollView->restrictWithinPanel) scrollView->RestrictWithinBounds(true);
    CenterOn(dataID);
}

// Scrolls just as far as needed to bring the whole row into the window, unlike CenterOnDirectly().
void ScrollViewBase::SortToShowPerfectly(int dataID) {
    const int index = GetDataIndex(dataID);
    if (index == NONE) return;
    if (!isCreated) {
        dataIdForSort = dataID;
        return;
    }
    const float middle = float(index * wrapContent->itemSize), half = GetItemVisualSize() / 2;
    const auto [start, end] = wrapContent->Window();
    // Example: with rows of 100, index 5 covers 450 to 550. For a window from 0 to 400, `before`
    // is -450 and `behind` is 150, so the list scrolls by 150; for one from 600 to 1000 it scrolls
    // by -150.
    const float before = start - (middle - half), behind = middle + half - end;
    // Neither value is positive when the row is fully visible; an overhang below half a unit is
    // ignored.
    if (std::max(before, behind) < 0.5f) return;
    scrollView->Stop();
    wrapContent->Scroll(before > behind ? -before : behind);
    if (scrollView->restrictWithinPanel) scrollView->RestrictWithinBounds(true);  // the visible part of a row may be larger than `itemSize`
}

// ---- effects while scrolling

void ScrollViewBase::LateUpdate() {
    if (!isCreated) return;
    // A larger window needs more rows.
    if (GetMaxItemNum() > maxItemNum) CreateItems();
    if (itemScaleAct) ActItemScale();
    if (itemDistanceAct) ActItemDistance();
}

void ScrollViewBase::ActItemScale() {
    const auto corners = scrollView->Owner().Get<engine::UiPanel>()->ClipCorners();
    const Vec3 middle = (corners[0] + corners[2]) * 0.5f;
    for (const auto& item : itemList) {
        if (!item) continue;
        const Vec3 away = glm::abs(item->GetScaleTarget().Position() - middle);
        // `near` is 1 in the middle and falls to 0 at distLimit. Example: with distLimit 200,
        // scaleMax 0.5 and scaleFactor 1, a row 100 away has near 0.5 and the scale 1 + 0.5 * 0.25
        // = 1.125.
        const float near = std::max(1 - (scrollView->CanMoveVertically() ? away.y : away.x) / distLimit, 0.f);
        item->SetScale((1 + scaleMax * near * near) * scaleFactor);
        if (auto* widget = item->Owner().Get<engine::Widget>()) widget->SetDepth(near > 0.5f);  // drawn over its neighbours
    }
}

void ScrollViewBase::ActItemDistance() {
    const float middle = centerMark->Position().x, farthest = std::abs(maxDistanceMark->Position().x - middle);
    for (const auto& item : itemList) {
        if (!item) continue;
        // Example: with the marks 400 apart, a row 100 left of the middle moves left at rate 0.25;
        // from 400 on the rate stays 1. A row exactly in the middle counts as right, with rate 0.
        const float away = item->Owner().Position().x - middle, rate = std::min(std::abs(away) / farthest, 1.f);
        away < 0 ? item->MoveVisualToLeft(rate) : item->MoveVisualToRight(rate);
    }
}

}  // namespace pimlo
