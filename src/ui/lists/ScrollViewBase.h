#pragma once
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>
#include "engine/scene/SceneObject.h"
#include "engine/text/Json.h"
#include "ui/lists/ScrollViewItemBase.h"

namespace engine {
class CentreOnChild;
class ScrollView;
class Template;
class WrapContent;
}  // namespace engine

namespace pimlo {

/// A scrolling list of any length, which reuses a few rows for all of its records. Usually one line fills it, and updates it later:
///
///     list->Show<ItemMessageList>(mails);
///
/// Lists with special needs derive from this class and call Init() with records of their own. All functions may be called before the list
/// has become visible; they take effect as soon as its window has a size.
class ScrollViewBase : public engine::Component {
protected:
    struct Description;

public:
    using DataBase = ScrollViewItemBase::DataBase;
    using DataList = std::vector<std::shared_ptr<DataBase>>;
    static constexpr int NONE = -1;

    /// `Row` is a RowOf<R>. Its template in Scene/PanelItems has the same name as the class. Later calls keep the scroll position,
    /// unless `centred` gives the index of a record to scroll to.
    template <class Row, class R>
    void Show(std::vector<R> records, int centred = NONE);
    /// The same for the items of a server reply.
    template <class Row>
    void Show(const engine::JsonValue& items, int centred = NONE) {
        Show<Row>(std::vector<typename Row::Shown>(items.Items().begin(), items.Items().end()), centred);
    }
    /// A tap on a row's button calls `(panel->*operation)(record)`.
    template <class P, class R>
    void OnClick(P* panel, void (P::*operation)(R&));

    void Init(std::string itemPrefabPath, DataList itemDataList, int dataIndexForCenterOn = NONE, bool itemScaleAct = false);
    void InitWithSortToShowTarget(std::string itemPrefabPath, DataList itemDataList, int targetDataID);
    void SetDataList(DataList itemDataList, bool resetPos = false);
    void RemoveData(int dataID);
    DataBase* GetData(int dataID) const;
    int GetDataIndex(int dataID) const;             // index in itemDataList, or NONE
    ScrollViewItemBase* GetItem(int dataID) const;  // the row that shows it at the moment, or null

    void CenterOn(int dataID);          // scrolls smoothly; only for records that a row shows at the moment
    void CenterOnDirectly(int dataID);  // jumps to any record
    void CenterOnPrev() { CenterOnIndex(curCenterDataIndex - 1); }
    void CenterOnNext() { CenterOnIndex(curCenterDataIndex + 1); }
    /// Scrolls just far enough to make the whole row visible.
    void SortToShowPerfectly(int dataID);
    bool IsAllItemInClipArea(float padding) const;

    // ---- for derived lists to override
    virtual float GetItemVisualSize() const;  // size of a row's visible part in the direction of scrolling
    virtual void OnClick_Item(int /*itemRealIndex*/, DataBase& data) {
        if (onClickItem) onClickItem(data);
    }

    DataList itemDataList;
    std::vector<engine::Ref<ScrollViewItemBase>> itemList;  // the rows, in order of creation
    int curCenterDataIndex = NONE;
    std::function<void(ScrollViewItemBase&)> onFocusItem;  // called when a row has reached the middle
    std::function<void(DataBase&)> onClickItem;
    std::function<void()> onBeforeCreatingItems;  // called when the window has its size

protected:
    void LateUpdate() override;

    engine::Ref<engine::WrapContent> wrapContent;
    engine::Ref<engine::ScrollView> scrollView;

private:
    void Show(const engine::ClassInfo& row, DataList records, int centred);
    engine::Routine StartUp();
    void CreateItems();
    void AddItem(const engine::Template& row);
    float GetClipAreaSize() const;  // in the direction of scrolling
    std::size_t GetMaxItemNum() const;
    void OnUpdateListItem(engine::SceneObject& row, int place);
    void OnCenter(engine::SceneObject& row);
    void CenterOnIndex(int index);
    void GoWhereWanted();
    void ActItemScale();
    void ActItemDistance();

    // Enlarges rows near the middle: by `scaleMax` at the middle itself, and not at all from `distLimit` on (1 = half the screen's height).
    bool itemScaleAct = false;
    float distLimit = 1, scaleMax = 1;
    float scaleFactor = 1;  // applied to all rows
    // Shifts the parts of a row away from the middle. The full shift is reached at `maxDistanceMark`.
    bool itemDistanceAct = false;
    engine::Ref<engine::SceneObject> maxDistanceMark, centerMark;
    engine::Ref<engine::SceneObject> nothing;  // shown while the list is empty

    engine::Ref<engine::CentreOnChild> centerOnChild;
    std::string itemPrefabPath;
    engine::RoutineHandle startUp;
    bool isCreated = false;
    std::size_t maxItemNum = 0;                             // number of rows that fill the window
    int dataIndexForCenterOn = NONE, dataIdForSort = NONE;  // data ids to scroll to once the list is ready
};

template <class Row, class R>
void ScrollViewBase::Show(std::vector<R> records, int centred) {
    DataList list;
    list.reserve(records.size());
    for (R& record : records) list.push_back(std::make_shared<typename Row::Data>(int(list.size()), std::move(record)));
    Show(*engine::ClassOf<Row>(), std::move(list), centred);
}

template <class P, class R>
void ScrollViewBase::OnClick(P* panel, void (P::*operation)(R&)) {
    onClickItem = [self = engine::Ref<P>(panel), operation](DataBase& data) {
        if (self) (self.Get()->*operation)(static_cast<typename RowOf<R>::Data&>(data).record);
    };
}

}  // namespace pimlo
