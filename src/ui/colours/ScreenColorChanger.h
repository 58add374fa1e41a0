#pragma once
#include <functional>
#include "engine/motion/Easing.h"
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
class TweenScale;
}  // namespace engine

namespace pimlo {

/// Covers the whole screen for a while: with a white flash, or with a grey that darkens it.
class ScreenColorChanger : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    using Ease = engine::Ease;

    void Init();
    /// Rates from 0, as ever, to 1, all white.
    void SetWhite(float fromRate, float toRate, float duration, Ease easeType, Action onEnd);
    /// Rates from 0, all grey, to 1, as ever.
    void SetBrightness(float fromRate, float toRate, float duration, Ease easeType, Action onEnd);
    /// Of what covers the screen already; it goes when nothing is left of it.
    void TweenAlpha(float from, float to, float duration, Ease easeType, Action onEnd);
    void TweenScale(float duration, Action onEnd);

protected:
    void Awake() override;

private:
    void Cover(float grey);
    void OnUpdateAlpha(float alpha);
    void OnEndAlpha();
    void OnEndScale();

    engine::Ref<engine::Sprite> screen;
    engine::Ref<engine::TweenScale> tweenScale;
    Action onEndTweenAlpha, onEndTweenScale;
};

}  // namespace pimlo
