/*
 * Covers the screen with a sprite of one colour and animates its alpha through a named tween; a
 * scale tween runs independently of it. SetWhite() and SetBrightness() prepare the sprite with
 * Cover() and go on to TweenAlpha(), whose end handler calls back. Each of the two tweens has one
 * callback slot, so a new start replaces a callback that is still waiting.
 */
#include "ui/colours/ScreenColorChanger.h"
#include <utility>
#include "engine/motion/ValueTween.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/tween/Tweens.h"

namespace pimlo {

using engine::ValueTween;

DESCRIBE(ScreenColorChanger) { FIELDS(screen, tweenScale); }

void ScreenColorChanger::Awake() {
    if (tweenScale) tweenScale->SetEnabled(false);
}

void ScreenColorChanger::Init() { screen->Owner().SetActive(false); }

void ScreenColorChanger::Cover(float grey) {
    screen->Owner().SetActive(true);
    screen->SetColour({grey, grey, grey});
    // Starts transparent, so that no alpha left from an earlier fade shows before the tween sets
    // its first value.
    screen->SetAlpha(0);
}

void ScreenColorChanger::SetWhite(float fromRate, float toRate, float duration, Ease easeType, Action onEnd) {
    Cover(1);
    TweenAlpha(fromRate, toRate, duration, easeType, std::move(onEnd));
}

void ScreenColorChanger::SetBrightness(float fromRate, float toRate, float duration, Ease easeType, Action onEnd) {
    Cover(0.5f);
    // Alpha is the inverse of brightness: going from 1 to 0.3 fades the grey in from 0 to 0.7. At
    // rate 0 the screen is plain mid-grey, not black.
    TweenAlpha(1 - fromRate, 1 - toRate, duration, easeType, std::move(onEnd));
}

void ScreenColorChanger::TweenAlpha(float from, float to, float duration, Ease easeType, Action onEnd) {
    static constexpr auto name = "ScreenColorChanger_TweenAlpha";
    onEndTweenAlpha = std::move(onEnd);
    ValueTween::Stop(name);
    ValueTween::Start(Owner(), name, from, to, duration, easeType, {this, &ScreenColorChanger::OnUpdateAlpha},
                      {this, &ScreenColorChanger::OnEndAlpha});
}

void ScreenColorChanger::OnUpdateAlpha(float alpha) {
    if (screen) screen->SetAlpha(alpha);
}

/// Hides the overlay before the callback, which may show it again.
void ScreenColorChanger::OnEndAlpha() {
    if (screen && screen->Alpha() == 0) screen->Owner().SetActive(false);
    // The slot is emptied before the call, so a callback that starts another fade can store its
    // own without losing it.
    if (const Action next = std::exchange(onEndTweenAlpha, {})) next();
}

void ScreenColorChanger::TweenScale(float duration, Action onEnd) {
    onEndTweenScale = std::move(onEnd);
    tweenScale->onFinished.Set({this, &ScreenColorChanger::OnEndScale});
    tweenScale->duration = duration;
    tweenScale->ResetToBeginning();
    tweenScale->PlayForward();
}

void ScreenColorChanger::OnEndScale() {
    if (const Action next = std::exchange(onEndTweenScale, {})) next();
}

}  // namespace pimlo
