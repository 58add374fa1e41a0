#pragma once
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Button;
class Label;
class ProgressBar;
class TextureWidget;
}  // namespace engine

namespace pimlo {

class PanelInvenBase;

/// What InvenGroupList shows of a collection.
struct InvenGroup {
    int groupID;
    int level, maxLevel;  // owned members, all members
    bool hasNew;
};

/// The list of collections. One of them is selected.
class InvenGroupList : public ScrollViewBase {
    struct Description;

public:
    void Init(PanelInvenBase& inven, int selectedGID);
    void Redraw() { SetDataList(itemDataList); }
    void RemoveNewMark(int gid);
    void UpdateAmount(int gid);
    void OnClick_Item(int, DataBase& data) override;

    engine::Ref<PanelInvenBase> inven;
    int curGID = -1;

protected:
    void Awake() override;

private:
    InvenGroup Count(int gid) const;
    InvenGroup& At(int index) const;
    int IndexOf(int gid) const;
    void Select(int index);
    void OnClick_Move(int index);
    void OnClick_Prev() { OnClick_Move(IndexOf(curGID) - 1); }
    void OnClick_Next() { OnClick_Move(IndexOf(curGID) + 1); }
    void SetMoveButtonState();

    engine::Ref<engine::Button> btnPrev, btnNext;
    engine::Ref<engine::Label> lblName;  // of the selected collection
};

class InvenGroupListItem : public RowOf<InvenGroup> {
    struct Description;
    void Show(InvenGroup& group) override;

    std::vector<engine::Ref<engine::TextureWidget>> iconList;
    std::vector<engine::Ref<engine::SceneObject>> stateList;  // [0] normal, [1] selected
    engine::Ref<engine::SceneObject> newMark, selectMark, has, noHas;
    engine::Ref<engine::ProgressBar> amountProgressBar;  // share of the members that are missing
};

}  // namespace pimlo
