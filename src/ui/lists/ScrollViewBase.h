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

/// A list of any length: it shows its records through a few rows, which it hands on while it moves. As a rule one line is enough, at
/// first and whenever there is news:
///
///     list->Show<ItemMessageList>(mails);
///
/// Lists that do more derive from it and call `Init` with records of their own. All of this may be called at any time, also before the
/// list has been seen: what is to be shown waits for its window.
class ScrollViewBase : public engine::Component {
protected:
    struct Description;

public:
    using DataBase = ScrollViewItemBase::DataBase;
    using DataList = std::vector<std::shared_ptr<DataBase>>;
    static constexpr int NONE = -1;

    /// `Row` is a RowOf<R>; its template lies in Scene/PanelItems and has the name of the class. The list stays where it stands.
    template <class Row, class R>
    void Show(std::vector<R> records, int centred = NONE);
    /// Those of a reply.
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
    int GetDataIndex(int dataID) const;             // its place in the list, or NONE
    ScrollViewItemBase* GetItem(int dataID) const;  // the row that shows it just now, if one does

    void CenterOn(int dataID);          // gliding; only what a row shows
    void CenterOnDirectly(int dataID);  // at once, from anywhere
    void CenterOnPrev() { CenterOnIndex(curCenterDataIndex - 1); }
    void CenterOnNext() { CenterOnIndex(curCenterDataIndex + 1); }
    /// Moves only as far as is needed to see the whole row.
    void SortToShowPerfectly(int dataID);
    bool IsAllItemInClipArea(float padding) const;

    // ---- what lists fill in
    virtual float GetItemVisualSize() const;  // of a row's visible part, along the list
    virtual void OnClick_Item(int /*itemRealIndex*/, DataBase& data) {
        if (onClickItem) onClickItem(data);
    }

    DataList itemDataList;
    std::vector<engine::Ref<ScrollViewItemBase>> itemList;  // the rows, in the order of their making
    int curCenterDataIndex = NONE;
    std::function<void(ScrollViewItemBase&)> onFocusItem;  // it comes to the middle
    std::function<void(DataBase&)> onClickItem;
    std::function<void()> onBeforeCreatingItems;  // once the window has its size

protected:
    void LateUpdate() override;

    engine::Ref<engine::WrapContent> wrapContent;
    engine::Ref<engine::ScrollView> scrollView;

private:
    void Show(const engine::ClassInfo& row, DataList records, int centred);
    engine::Routine StartUp();
    void CreateItems();
    void AddItem(const engine::Template& row);
    float GetClipAreaSize() const;  // along the list
    std::size_t GetMaxItemNum() const;
    void OnUpdateListItem(engine::SceneObject& row, int place);
    void OnCenter(engine::SceneObject& row);
    void CenterOnIndex(int index);
    void GoWhereWanted();
    void ActItemScale();
    void ActItemDistance();

    // Rows near the middle are larger, by up to so much; the distance counts in halves of the screen's height.
    bool itemScaleAct = false;
    float distLimit = 1, scaleMax = 1;
    float scaleFactor = 1;  // of all rows
    // The parts of a row move away from the middle, farthest beside the other mark.
    bool itemDistanceAct = false;
    engine::Ref<engine::SceneObject> maxDistanceMark, centerMark;
    engine::Ref<engine::SceneObject> nothing;  // seen in place of the rows when there are none

    engine::Ref<engine::CentreOnChild> centerOnChild;
    std::string itemPrefabPath;
    engine::RoutineHandle startUp;
    bool isCreated = false;
    std::size_t maxItemNum = 0;  // rows for the window as it was last
    int dataIndexForCenterOn = NONE, dataIdForSort = NONE;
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
