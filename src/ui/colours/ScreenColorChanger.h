#pragma once
#include <functional>
#include "engine/motion/Easing.h"
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
class TweenScale;
}  // namespace engine

namespace pimlo {

/// Full-screen overlay for a white flash, or for a grey that darkens the screen. Durations in seconds.
class ScreenColorChanger : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    using Ease = engine::Ease;

    void Init();
    /// Rates go from 0 (normal) to 1 (all white).
    void SetWhite(float fromRate, float toRate, float duration, Ease easeType, Action onEnd);
    /// Rates go from 0 (all grey) to 1 (normal).
    void SetBrightness(float fromRate, float toRate, float duration, Ease easeType, Action onEnd);
    /// Fades the present overlay, and hides it if it ends fully transparent.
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
