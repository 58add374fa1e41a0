#pragma once
#include <memory>
#include <utility>
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

class ScrollViewBase;

/// On the template of a list's rows: fills the row with one record after another, while the list hands it on.
/// Most rows are a `RowOf` some record.
class ScrollViewItemBase : public engine::Component {
protected:
    struct Description;

public:
    struct DataBase {
        explicit DataBase(int dataID) : dataID(dataID) {}
        virtual ~DataBase() = default;
        int dataID;  // grows along the list: its place in it, as long as nothing is removed
    };

    // ---- what rows fill in
    virtual void SetData(DataBase& /*data*/) {}  // `data` is that record already
    /// In lists whose middle row is larger than the others.
    virtual void SetScale(float scaleFactor);
    virtual engine::SceneObject& GetScaleTarget() { return Owner(); }
    /// In lists whose rows move their parts aside, away from the middle.
    virtual void MoveVisual(float moveX);

    int GetDataID() const { return data ? data->dataID : -1; }
    void MoveVisualToLeft(float rate) { MoveVisual(-moveLimit * rate); }
    void MoveVisualToRight(float rate) { MoveVisual(moveLimit * rate); }
    void OnClick();  // for the row's button: tells the list

    // ---- the list's own business
    void Init(int wrapIndex, ScrollViewBase& scrollView);
    void SetBaseData(std::shared_ptr<DataBase> to) { data = std::move(to); }
    void Fill(std::shared_ptr<DataBase> with);

    int WrapIndex = 0;  // it is the so-manieth row that was made
    std::shared_ptr<DataBase> data;
    engine::Ref<ScrollViewBase> scrollView;

private:
    engine::Ref<engine::SceneObject> moveLimitMark;  // as far as its parts may move
    std::vector<engine::Ref<engine::SceneObject>> children;
    float moveLimit = 0, curMoveX = 0;
};

/// A row for records of one type, which need not know that they are shown:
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
    /// For a row that stands outside of any list, such as the player's own below the best hundred.
    void ShowAlone(R record) { Fill(std::make_shared<Data>(0, std::move(record))); }

protected:
    virtual void Show(R& record) = 0;

private:
    void SetData(DataBase& shown) final { Show(static_cast<Data&>(shown).record); }
};

}  // namespace pimlo
