#include "ui/lists/ScrollViewItemBase.h"
#include <cmath>
#include "engine/template/Describe.h"
#include "ui/lists/ScrollViewBase.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec3;

DESCRIBE(ScrollViewItemBase) {
    FIELDS(moveLimitMark);
    OPERATIONS(OnClick);
}

void ScrollViewItemBase::Init(int wrapIndex, ScrollViewBase& view) {
    WrapIndex = wrapIndex;
    scrollView = &view;
    if (!moveLimitMark) return;
    moveLimit = std::abs(moveLimitMark->LocalPosition().x);
    for (SceneObject& child : Owner().Children()) children.push_back(&child);
}

void ScrollViewItemBase::Fill(std::shared_ptr<DataBase> with) {
    SetBaseData(std::move(with));
    SetData(*data);
}

void ScrollViewItemBase::OnClick() {
    const auto clicked = data;  // keeps the record alive, as the call may give the row another one
    if (scrollView && clicked) scrollView->OnClick_Item(WrapIndex, *clicked);
}

void ScrollViewItemBase::SetScale(float scaleFactor) { GetScaleTarget().SetLocalScale(Vec3(scaleFactor)); }

/// Moves the parts relative to their current positions, as the layout may have placed them after Init().
void ScrollViewItemBase::MoveVisual(float moveX) {
    const float way = moveX - std::exchange(curMoveX, moveX);
    if (way == 0) return;
    for (const auto& child : children) {
        if (child) child->SetLocalPosition(child->LocalPosition() + Vec3(way, 0, 0));
    }
}

}  // namespace pimlo
