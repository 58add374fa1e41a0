/*
 * Fades an object by multiplying the alphas of the widgets and panels below it by a common factor.
 * Awake() records these with their initial alphas, and Show() and Hide() run a tween between 0 and
 * 1 that scales the recorded values. Parts added after Awake() are not faded.
 */
#include "ui/common/UIHider.h"
#include "engine/motion/ValueTween.h"
#include "engine/template/Describe.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/Widget.h"

namespace pimlo {

using engine::ValueTween;

DESCRIBE(UIHider) {
    Operation("Show", &UIHider::Show);
    Operation("Hide", &UIHider::Hide);
}

UIHider& UIHider::Init(engine::SceneObject& target) { return target.Add<UIHider>(); }

void UIHider::Awake() {
    for (engine::Widget* widget : Owner().GetAllBelow<engine::Widget>()) widgets.push_back({widget, widget->Alpha()});
    for (engine::UiPanel* panel : Owner().GetAllBelow<engine::UiPanel>()) panels.push_back({panel, panel->Alpha()});
}

void UIHider::Show(float duration) { Fade("Tween_Show", 0, 1, duration); }

void UIHider::Hide(float duration) {
    // The first widget stands for all, or the first panel if there are no widgets. Hiding twice is
    // skipped because the fade starts at 1 and would make everything flash up.
    bool isHidden = widgets.empty() ? !panels.empty() && panels[0].shown && panels[0].shown->Alpha() == 0
                                    : widgets[0].shown && widgets[0].shown->Alpha() == 0;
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
    // Scales the recorded alpha, not the present one: a widget that began at 0.5 gets 0.25 at
    // share 0.5 and returns to 0.5.
    for (const auto& [widget, alpha] : widgets)
        if (widget) widget->SetAlpha(alpha * share);
    for (const auto& [panel, alpha] : panels)
        if (panel) panel->SetAlpha(alpha * share);
}

}  // namespace pimlo
