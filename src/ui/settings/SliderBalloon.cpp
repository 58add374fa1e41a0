/*
 * Shows a slider's value in a bubble that fades after the last change. Each change updates the
 * text, makes the bubble opaque and restarts the delay before the fade. InitSlider() has to come
 * before Init(), because the label reads the slider.
 */
#include "ui/settings/SliderBalloon.h"
#include <algorithm>
#include <utility>
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/tween/Tweens.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(SliderBalloon) { FIELDS(tweenAlpha, balloon, lblValue); }

void SliderBalloon::InitSlider(engine::Slider& to) {
    slider = &to;
    slider->onChange.Add(this, &SliderBalloon::OnChangeSliderValue);
}

void SliderBalloon::Init() {
    SetLabel();
    InitTweenAlpha();
    HideDirectly();
}

/// Hides the bubble at once: an interrupted fade does not continue when the page is shown again.
void SliderBalloon::OnDisable() {
    InitTweenAlpha();
    HideDirectly();
}

void SliderBalloon::InitTweenAlpha() { tweenAlpha->SetEnabled(false); }

void SliderBalloon::SetLabel() {
    // The fraction is cut off, so 0.299 shows as 29%.
    int percent = int(slider->Value() * 100);
    if (balloonType == PERCENT) lblValue->SetText(engine::Format("{0}%", percent));
    if (balloonType != QUALITY) return;
    static constexpr const char* words[] = {"@AD_0431", "@AD_0430", "@AD_0429", "@AD_0428"};  // from very low to high
    // 0 to 32 picks the first word, 33 to 65 the second, 66 to 98 the third, and 99 or more the
    // last. The limit of 3 keeps larger values inside the array.
    lblValue->SetText(Localization2::Get(words[std::min(percent / 33, 3)]));
}

void SliderBalloon::OnChangeSliderValue() {
    // Reads and clears the flag in one step, so only the first event is skipped.
    if (std::exchange(firstChangeValueEvent, false)) return;
    SetLabel();
    Show();
}

void SliderBalloon::Show() {
    // Stops the pending fade, which would otherwise begin in the middle of a drag. The tween is
    // disabled next, so that it cannot change the alpha set below.
    StopHide();
    InitTweenAlpha();
    balloon->SetAlpha(1);
    Hide();
}

void SliderBalloon::Hide() { hideCoroutine = StartRoutine(FadeLater()); }
void SliderBalloon::HideDirectly() { balloon->SetAlpha(0); }
void SliderBalloon::StopHide() { StopRoutine(hideCoroutine); }

engine::Routine SliderBalloon::FadeLater() {
    co_await Seconds{HIDE_DELAY};
    // Rewinds first, because an earlier fade may have left the tween at its end.
    tweenAlpha->ResetToBeginning();
    tweenAlpha->PlayForward();
}

}  // namespace pimlo
