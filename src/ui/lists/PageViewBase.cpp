/*
 * Splits a list of records into pages and reuses one set of cells to show them. Init() wires the
 * buttons, stores the records, creates the cells and shows page 1, in that order, since MovePage()
 * fills the cells that exist. The buttons and RemoveItem() also end in MovePage(), which
 * recomputes the page count, clamps the page, refills the cells and updates the buttons.
 */
#include "ui/lists/PageViewBase.h"
#include <algorithm>
#include "data/resources/ResourceAssetService.h"
#include "engine/base/Log.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/list/Grid.h"

namespace pimlo {

using engine::Log;

DESCRIBE(PageViewBase) { FIELDS(btnFirstPage, btnLastPage, btnPrevPage, btnNextPage, lbPageInfo, grid, itemMaxNumPerPage); }

const char* PageViewBase::NameOf(const engine::ClassInfo& cell) { return cell.name; }

// Logs without stopping anything: Init() goes on, and the code that uses these references tests
// them again.
void PageViewBase::CheckField() {
    if (!btnFirstPage) Log::Error("btnFirstPage is null");
    if (!btnLastPage) Log::Error("btnLastPage is null");
    if (!btnPrevPage) Log::Error("btnPrevPage is null");
    if (!btnNextPage) Log::Error("btnNextPage is null");
    if (!lbPageInfo) Log::Error("lbPageInfo is null");
    if (!grid) Log::Error("grid is null");
    if (itemMaxNumPerPage == 0) Log::Error("itemMaxNumPerPage is 0");
}

void PageViewBase::Init(const std::string& itemPrefabPath, DataList records) {
    CheckField();
    const auto bind = [this](const engine::Ref<engine::Button>& button, void (PageViewBase::*turn)()) {
        if (button) button->onClick.Set({this, turn});
    };
    bind(btnFirstPage, &PageViewBase::OnClick_First);
    bind(btnLastPage, &PageViewBase::OnClick_Last);
    bind(btnPrevPage, &PageViewBase::OnClick_Prev);
    bind(btnNextPage, &PageViewBase::OnClick_Next);
    itemDataList = std::move(records);
    CreateItems(itemPrefabPath);
    MovePage(1);
}

void PageViewBase::CreateItems(const std::string& itemPrefabPath) {
    // Example: at 5 per page, 7 records need 5 cells and 3 records need 3. Cells from an earlier,
    // longer list are kept, and MovePage() hides those without a record.
    const std::size_t wanted = std::min(itemDataList.size(), std::size_t(std::max(itemMaxNumPerPage, 0)));
    const auto* cell = itemList.size() < wanted ? ResourceAssetService::Load<engine::Template>(itemPrefabPath) : nullptr;
    if (!cell || !grid) return;
    while (itemList.size() < wanted) {
        engine::SceneObject& made = engine::UiRoot::AddChild(grid->Owner(), *cell);
        // Stored even if null, so that the list grows and the loop ends; MovePage() skips such
        // cells.
        itemList.push_back(made.Get<PageViewItemBase>());
        made.name = engine::Format("F_{0:00}", itemList.size());
    }
    grid->Reposition();
}

void PageViewBase::RemoveItem(int dataIndex) {
    if (dataIndex < 0 || std::size_t(dataIndex) >= itemDataList.size()) return;
    itemDataList.erase(itemDataList.begin() + dataIndex);
    // Removing the sole record of the last page turns back a page, because MovePage() clamps.
    UpdateCurPage();
}

void PageViewBase::MovePage(int page) {
    const int perPage = std::max(itemMaxNumPerPage, 1), count = int(itemDataList.size());
    // Rounds up: 11 records at 5 per page give 15 / 5 = 3 pages. An empty list still counts as one
    // page, so that the clamp below has a valid range.
    totalPage = std::max((count + perPage - 1) / perPage, 1);
    curPage = std::clamp(page, 1, totalPage);
    const int first = (curPage - 1) * perPage;
    for (int i = 0; i < int(itemList.size()); ++i) {
        const auto& item = itemList[std::size_t(i)];
        if (!item) continue;
        item->Owner().SetActive(first + i < count);
        if (first + i < count) item->Fill(itemDataList[std::size_t(first + i)]);
    }
    UpdatePageButtons();
}

void PageViewBase::UpdatePageButtons() {
    const auto enable = [](const engine::Ref<engine::Button>& button, bool on) {
        if (button) button->SetEnabled(on);
    };
    enable(btnFirstPage, curPage > 1);
    enable(btnPrevPage, curPage > 1);
    enable(btnNextPage, curPage < totalPage);
    enable(btnLastPage, curPage < totalPage);
    if (lbPageInfo) lbPageInfo->SetText(engine::Format("{0} / {1}", curPage, totalPage));
}

}  // namespace pimlo
