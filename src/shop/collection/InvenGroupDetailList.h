#pragma once
#include <map>
#include "shop/collection/PanelInvenBase.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class TextureWidget;
}

namespace pimlo {

/// The members of the selected collection, three in a row. One of them is focused.
class InvenGroupDetailList : public ScrollViewBase {
    struct Description;

public:
    void Init(PanelInvenBase& inven, const PanelInvenBase::DataList& members, int pid);
    void Redraw() { SetDataList(itemDataList); }
    /// Groups members by their collection's id, keeping their order.
    static std::map<int, PanelInvenBase::DataList> SortItemSubDataListByGID(const PanelInvenBase::DataList& members);

    engine::Ref<PanelInvenBase> inven;

private:
    void SetScrollMark();
    engine::Ref<engine::SceneObject> scrollDownArrow;
};

/// A member of the collection.
class InvenGroupDetailItemSub : public engine::Component {
    struct Description;

public:
    void SetData(PanelInvenBase& inven, const PanelInvenBase::DataPtr& member);
    void OnClick();

private:
    enum class State { Normal, Play, NoHave };

    engine::Ref<PanelInvenBase> inven;
    PanelInvenBase::DataPtr data;
    std::vector<engine::Ref<engine::TextureWidget>> texList;  // this list and the next are indexed by State
    std::vector<engine::Ref<engine::SceneObject>> stateList;
    engine::Ref<engine::SceneObject> focusMark, newMark, rewardMark;
};

class InvenGroupDetailListItem : public RowOf<PanelInvenBase::DataList> {
    struct Description;
    void Show(PanelInvenBase::DataList& members) override;
    std::vector<engine::Ref<InvenGroupDetailItemSub>> subList;
};

}  // namespace pimlo
