/*
 * Lists the collections with their progress and keeps one selected. Clicks on a row, and moves by
 * the arrow buttons that stay within the list, end in Select(), which notifies the panel. Rows
 * read curGID and inven from the list while drawing, so both are set before the rows are created.
 * Later changes go into the stored records, followed by Redraw().
 */
#include "shop/collection/InvenGroupList.h"
#include <algorithm>
#include "data/resources/ResourceAssetService.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/TextureWidget.h"
#include "shop/collection/PanelInvenBase.h"

namespace pimlo {

DESCRIBE(InvenGroupList) { FIELDS(btnPrev, btnNext, lblName); }
DESCRIBE(InvenGroupListItem) { FIELDS(iconList, stateList, newMark, selectMark, has, noHas, amountProgressBar); }

using Row = RowOf<InvenGroup>::Data;

void InvenGroupList::Awake() {
    btnPrev->onClick.Set({this, &InvenGroupList::OnClick_Prev});
    btnNext->onClick.Set({this, &InvenGroupList::OnClick_Next});
}

void InvenGroupList::Init(PanelInvenBase& panel, int selectedGID) {
    inven = &panel;
    curGID = selectedGID;
    DataList groups;
    for (int gid : panel.Table().GetCollectionIds()) groups.push_back(std::make_shared<Row>(int(groups.size()), Count(gid)));
    // IndexOf() on the next line searches itemDataList, so the groups have to be there already.
    itemDataList = groups;
    InitWithSortToShowTarget("Scene/PanelItems/InvenGroupListItem", std::move(groups), IndexOf(curGID));
    SetMoveButtonState();
}

InvenGroup InvenGroupList::Count(int gid) const {
    // Counts over the table's full list of members, so maxLevel includes those the player lacks.
    const std::vector<int>& units = inven->Table().GetCollection(gid)->units;
    return {gid, int(std::ranges::count_if(units, [this](int pid) { return inven->Has(pid); })), int(units.size()),
            std::ranges::any_of(units, [this](int pid) { return inven->HasNew(pid); })};
}

InvenGroup& InvenGroupList::At(int index) const { return static_cast<Row&>(*itemDataList[std::size_t(index)]).record; }
// An unknown gid gives the list's size, which is not a valid index for At(); callers there must
// pass a listed id.
int InvenGroupList::IndexOf(int gid) const {
    return int(std::ranges::find(itemDataList, gid, [](const auto& data) { return static_cast<Row&>(*data).record.groupID; }) -
               itemDataList.begin());
}

void InvenGroupList::RemoveNewMark(int gid) {
    At(IndexOf(gid)).hasNew = false;
    Redraw();
}

void InvenGroupList::UpdateAmount(int gid) {
    // Only the level is replaced; hasNew stays until RemoveNewMark() clears it.
    At(IndexOf(gid)).level = Count(gid).level;
    Redraw();
}

// Rows are identified by data id, but Select() expects a position.
void InvenGroupList::OnClick_Item(int, DataBase& data) { Select(GetDataIndex(data.dataID)); }

void InvenGroupList::OnClick_Move(int index) {
    // The arrow buttons pass the current position plus or minus one, which is -1 when going back
    // from the first entry.
    if (index < 0 || index >= int(itemDataList.size())) return;
    SortToShowPerfectly(itemDataList[std::size_t(index)]->dataID);
    Select(index);
}

void InvenGroupList::Select(int index) {
    curGID = At(index).groupID;
    Redraw();
    SetMoveButtonState();
    // Called last, so the panel finds the list already switched to the new collection.
    inven->OnClickGroup(curGID);
}

void InvenGroupList::SetMoveButtonState() {
    lblName->SetText(inven->Table().GetCollection(curGID)->name());
    // Each arrow is hidden at its end of the list: of four collections, index 0 has no previous
    // and index 3 no next.
    btnPrev->Owner().SetActive(IndexOf(curGID) > 0);
    btnNext->Owner().SetActive(IndexOf(curGID) + 1 < int(itemDataList.size()));
}

void InvenGroupListItem::Show(InvenGroup& group) {
    const auto& list = static_cast<InvenGroupList&>(*scrollView);
    const PanelInvenBase& inven = *list.inven;
    const bool isOnShow = group.groupID == list.curGID;
    stateList[0]->SetActive(!isOnShow);
    stateList[1]->SetActive(isOnShow);
    for (const auto& icon : iconList)
        ResourceAssetService::SetTexture(*icon, inven.TheKind().groupTexture(group.groupID), inven.TheKind().textureFolder);
    newMark->SetActive(group.hasNew);
    // Marks the collection of the player's chosen unit, which can differ from the one on show.
    // With nothing chosen, no row is marked.
    selectMark->SetActive(inven.TheKind().chosen() && inven.TheKind().chosen()->group == group.groupID);
    has->SetActive(group.level > 0);
    noHas->SetActive(group.level <= 0);
    // The bar covers the missing share: 3 of 4 owned gives 0.25, and a full collection gives 0. A
    // level above 0 means there is at least one member, so maxLevel is not 0 here.
    if (group.level > 0) amountProgressBar->SetValue(1 - float(group.level) / float(group.maxLevel));
}

}  // namespace pimlo
