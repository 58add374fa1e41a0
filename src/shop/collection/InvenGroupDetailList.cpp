/*
 * Lays out the members of a collection in rows of three and passes clicks on them to the panel.
 * Init() cuts the members into rows and asks the scroll view to show the one that holds the given
 * pid. Each row then hands its members to its sub-items, reaching the panel through the list's
 * inven, which must therefore be set before the rows are shown.
 */
#include "shop/collection/InvenGroupDetailList.h"
#include <algorithm>
#include "data/resources/ResourceAssetService.h"
#include "engine/template/Describe.h"
#include "engine/ui/TextureWidget.h"

namespace pimlo {

DESCRIBE(InvenGroupDetailList) { FIELDS(scrollDownArrow); }
DESCRIBE(InvenGroupDetailListItem) { FIELDS(subList); }
DESCRIBE(InvenGroupDetailItemSub) {
    FIELDS(texList, stateList, focusMark, newMark, rewardMark);
    OPERATIONS(OnClick);
}

static constexpr std::size_t ITEM_SUB_NUM = 3;  // members in a row

// The map also puts the collections in ascending order of id, whatever the order of the members.
std::map<int, PanelInvenBase::DataList> InvenGroupDetailList::SortItemSubDataListByGID(const PanelInvenBase::DataList& members) {
    std::map<int, PanelInvenBase::DataList> groups;
    for (const PanelInvenBase::DataPtr& member : members) groups[member->group].push_back(member);
    return groups;
}

void InvenGroupDetailList::Init(PanelInvenBase& panel, const PanelInvenBase::DataList& members, int pid) {
    inven = &panel;
    DataList rows;
    int shown = 0;
    for (std::size_t i = 0; i < members.size(); i += ITEM_SUB_NUM) {
        const auto first = members.begin() + std::ptrdiff_t(i);
        // The last row may be short: 7 members give rows starting at 0, 3 and 6 that hold 3, 3 and
        // 1.
        PanelInvenBase::DataList row(first, first + std::ptrdiff_t(std::min(ITEM_SUB_NUM, members.size() - i)));
        // The size of rows is the index this row is about to get. An unknown pid leaves the first
        // row as the target.
        if (std::ranges::any_of(row, [pid](const auto& member) { return member->pid == pid; })) shown = int(rows.size());
        rows.push_back(std::make_shared<RowOf<PanelInvenBase::DataList>::Data>(int(rows.size()), std::move(row)));
    }
    // Assigned before the call below, so that it is in place when the items are created.
    onBeforeCreatingItems = [this] { SetScrollMark(); };
    InitWithSortToShowTarget("Scene/PanelItems/InvenGroupDetailListItem", std::move(rows), shown);
}

void InvenGroupDetailList::SetScrollMark() { scrollDownArrow->SetActive(!IsAllItemInClipArea(20)); }

void InvenGroupDetailListItem::Show(PanelInvenBase::DataList& members) {
    for (std::size_t i = 0; i < subList.size(); i++) {
        // Sub-items beyond a short row are hidden and get no data, as members[i] would be out of
        // range.
        subList[i]->Owner().SetActive(i < members.size());
        if (i < members.size()) subList[i]->SetData(*static_cast<InvenGroupDetailList&>(*scrollView).inven, members[i]);
    }
}

void InvenGroupDetailItemSub::SetData(PanelInvenBase& panel, const PanelInvenBase::DataPtr& member) {
    inven = &panel;
    data = member;
    // Ownership is tested first, so a member that is not owned never counts as Play.
    const State state = !member->has ? State::NoHave : member->pid == panel.GetCurCharacterPID() ? State::Play : State::Normal;
    for (std::size_t i = 0; i < stateList.size(); i++) stateList[i]->SetActive(i == std::size_t(state));
    const PanelInvenBase::Kind& kind = panel.TheKind();
    ResourceAssetService::SetTexture(*texList[std::size_t(state)], kind.texture(member->mid), kind.textureFolder);
    focusMark->SetActive(member->pid == panel.GetFocusPID());
    newMark->SetActive(member->isNew);
    // The mark disappears once the member is owned, while the tag below depends on isReward alone.
    rewardMark->SetActive(member->isReward && !member->has);
    Owner().tag = member->isReward ? "InvenTuto1" : "";  // target of a tutorial
}

void InvenGroupDetailItemSub::OnClick() {
    if (inven && data) inven->OnClickMember(data->pid);
}

}  // namespace pimlo
