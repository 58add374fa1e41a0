/*
 * Awake records the alpha of the widgets and panels below the object. Show and Hide start a linear
 * tween, and OnUpdate sets each alpha to its recorded value times the tween's share.
 */
#include "ui/widgets/UIHider.h"
#include "engine/motion/ValueTween.h"
#include "engine/template/Describe.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/Widget.h"

namespace pimlo {

using engine::ValueTween;

DESCRIBE(UIHider) { OPERATIONS(Show, Hide); }

UIHider& UIHider::Init(engine::SceneObject& target) { return target.Add<UIHider>(); }

// The list is filled only here, so widgets added later do not fade.
void UIHider::Awake() {
    for (engine::Widget* widget : Owner().GetAllBelow<engine::Widget>()) hideTargetList.push_back({widget, {}, widget->Alpha()});
    for (engine::UiPanel* panel : Owner().GetAllBelow<engine::UiPanel>()) hideTargetList.push_back({{}, panel, panel->Alpha()});
}

void UIHider::Show(float duration) { Fade("Tween_Show", 0, 1, duration); }

void UIHider::Hide(float duration) {
    // A fade starts at full alpha, so hiding again would make hidden widgets flash up.
    if (!isHidden) Fade("Tween_Hide", 1, 0, duration);
}

void UIHider::Fade(const char* name, float from, float to, float duration) {
    StopTween();
    ValueTween::Start(Owner(), name, from, to, duration, engine::Ease::linear, {this, &UIHider::OnUpdate});
}

void UIHider::StopTween() {
    ValueTween::Stop("Tween_Show");
    ValueTween::Stop("Tween_Hide");
}

void UIHider::OnUpdate(float share) {
    isHidden = share == 0;
    for (const auto& [widget, panel, alpha] : hideTargetList) {
        if (widget) widget->SetAlpha(alpha * share);
        // A recorded alpha of 0.5 at share 0.4 gives 0.2.
        if (panel) panel->SetAlpha(alpha * share);
    }
}

}  // namespace pimlo
