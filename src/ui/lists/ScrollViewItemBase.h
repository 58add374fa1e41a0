#pragma once
#include <memory>
#include <utility>
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

class ScrollViewBase;

/// Component on the template of a list's rows. It is given another record whenever the list reuses the row. Most rows derive from `RowOf`.
class ScrollViewItemBase : public engine::Component {
protected:
    struct Description;

public:
    struct DataBase {
        explicit DataBase(int dataID) : dataID(dataID) {}
        virtual ~DataBase() = default;
        int dataID;  // usually the record's original index in the list; stays the same when others are removed
    };

    // ---- for derived rows to override
    virtual void SetData(DataBase& /*data*/) {}  // the member `data` already points to the same record
    /// Called by lists with `itemScaleAct`.
    virtual void SetScale(float scaleFactor);
    virtual engine::SceneObject& GetScaleTarget() { return Owner(); }
    /// Called by lists with `itemDistanceAct` to shift the row's parts sideways.
    virtual void MoveVisual(float moveX);

    int GetDataID() const { return data ? data->dataID : -1; }
    void MoveVisualToLeft(float rate) { MoveVisual(-moveLimit * rate); }
    void MoveVisualToRight(float rate) { MoveVisual(moveLimit * rate); }
    void OnClick();  // called by the row's button; reports to the list

    // ---- called by the list
    void Init(int wrapIndex, ScrollViewBase& scrollView);
    void SetBaseData(std::shared_ptr<DataBase> to) { data = std::move(to); }
    void Fill(std::shared_ptr<DataBase> with);

    int WrapIndex = 0;  // index of the row in order of creation
    std::shared_ptr<DataBase> data;
    engine::Ref<ScrollViewBase> scrollView;

private:
    engine::Ref<engine::SceneObject> moveLimitMark;  // its x position is the largest shift of the parts
    std::vector<engine::Ref<engine::SceneObject>> children;
    float moveLimit = 0, curMoveX = 0;
};

/// Row for records of type R, which need no common base class:
///
///     class ItemMessageList : public RowOf<DMail> {
///         struct Description;
///         void Show(DMail& mail) override { lbMessage->SetText(mail.title); }
///         engine::Ref<engine::Label> lbMessage;
///     };
template <class R>
class RowOf : public ScrollViewItemBase {
public:
    using Shown = R;
    struct Data : DataBase {
        Data(int dataID, R record) : DataBase(dataID), record(std::move(record)) {}
        R record;
    };
    R& Record() const { return static_cast<Data&>(*data).record; }
    /// For a row outside of any list, such as the player's own rank below the top hundred.
    void ShowAlone(R record) { Fill(std::make_shared<Data>(0, std::move(record))); }

protected:
    virtual void Show(R& record) = 0;

private:
    void SetData(DataBase& shown) final { Show(static_cast<Data&>(shown).record); }
};

}  // namespace pimlo
