/*
 * Stateless helpers that set texts, click callbacks and active items, and scroll a view to a point
 * by shifting its panel.
 */
#include "ui/widgets/UiKitUtil.h"
#include <cmath>
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/list/ScrollView.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec2;
using engine::Vec3;

void UiKitUtil::SetText(const Refs<engine::Label>& labels, const std::string& text) {
    for (const engine::Ref<engine::Label>& label : labels) label->SetText(text);
}

engine::Button* UiKitUtil::SetButtonCallback(SceneObject& parent, std::string_view btnPath, engine::Callback<> callback) {
    SceneObject* found = parent.Child(btnPath);
    auto* button = found ? found->Get<engine::Button>() : nullptr;
    if (button) button->onClick.Set(callback);
    return button;
}

void UiKitUtil::ToggleItems(const Refs<SceneObject>& items, int idx, bool onlyOne) {
    // With `idx` 1 of three items, the first two show, or only the second if `onlyOne`; -1 hides
    // all.
    for (int i = 0; i < int(items.size()); ++i) items[std::size_t(i)]->SetActive(onlyOne ? i == idx : i <= idx);
}

/// Moves the panel, and its clip window back by the same amount, so that only the content appears to move.
static void Scroll(engine::UiPanel& panel, Vec2 way) {
    panel.Owner().SetLocalPosition(panel.Owner().LocalPosition() + Vec3(way, 0));
    panel.SetClipCentre(panel.ClipCentre() - way);
}

void UiKitUtil::CenterOn(engine::ScrollView& scrollView, Vec3 point) {
    auto& panel = *scrollView.Owner().Get<engine::UiPanel>();
    auto corners = panel.ClipCorners();
    // 1 for an axis that may scroll and 0 for one that may not, which cancels movement along it.
    Vec2 allowed(scrollView.CanMoveHorizontally(), scrollView.CanMoveVertically());
    // Opposite corners average to the centre of the clip window. A point 300 to the right of it
    // moves the panel by -300.
    Vec3 apart = panel.Owner().ToLocal(point) - panel.Owner().ToLocal((corners[0] + corners[2]) / 2.f);
    Scroll(panel, -Vec2(apart) * allowed);

    // Read after the first scroll, as it has to correct the position reached there.
    Vec2 back = scrollView.Correction() * allowed;
    // Compares the squared length, so corrections up to about 0.32 units are left out.
    if (back.x * back.x + back.y * back.y <= 0.1f) return;
    Scroll(panel, back);
    Vec3 at = panel.Owner().LocalPosition();
    panel.Owner().SetLocalPosition({std::nearbyint(at.x), std::nearbyint(at.y), at.z});
}

}  // namespace pimlo
