#pragma once
#include <map>
#include "shop/collection/PanelInvenBase.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine

namespace pimlo {

/// The members of the collection on show, three in a row. One of them is looked at.
class InvenGroupDetailList : public ScrollViewBase {
    struct Description;

public:
    void Init(PanelInvenBase& inven, const PanelInvenBase::DataList& members, int pid);
    void Redraw() { SetDataList(itemDataList); }
    /// By their collections, each in its own order.
    static std::map<int, PanelInvenBase::DataList> SortItemSubDataListByGID(const PanelInvenBase::DataList& members);

    engine::Ref<PanelInvenBase> inven;

private:
    void SetScrollMark();
    engine::Ref<engine::SceneObject> scrollDownArrow;
};

class InvenGroupDetailItemSub : public engine::Component {
    struct Description;

public:
    void SetData(PanelInvenBase& inven, const PanelInvenBase::DataPtr& member);
    void OnClick();

private:
    enum class State { Normal, Play, NoHave };

    engine::Ref<PanelInvenBase> inven;
    PanelInvenBase::DataPtr data;
    std::vector<engine::Ref<engine::TextureWidget>> texList;  // these two by `State`
    std::vector<engine::Ref<engine::SceneObject>> stateList;
    engine::Ref<engine::SceneObject> focusMark, newMark, rewardMark;
    engine::Ref<engine::Label> lblName;
};

class InvenGroupDetailListItem : public RowOf<PanelInvenBase::DataList> {
    struct Description;
    void Show(PanelInvenBase::DataList& members) override;
    std::vector<engine::Ref<InvenGroupDetailItemSub>> subList;
};

}  // namespace pimlo
