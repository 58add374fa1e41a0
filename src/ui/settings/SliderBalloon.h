#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class Slider;
class Sprite;
class TweenAlpha;
}  // namespace engine

namespace pimlo {

/// The bubble over a slider's thumb: shows the value while it changes, and fades soon after.
class SliderBalloon : public engine::Component {
    struct Description;

public:
    static constexpr int PERCENT = 0, QUALITY = 1;

    void InitSlider(engine::Slider& slider);
    void Init();  // out of sight, with the present value
    void InitTweenAlpha();
    void SetLabel();
    void Show();
    void Hide();  // after a while
    void HideDirectly();
    void StopHide();
    void Listen() { firstChangeValueEvent = false; }

    int balloonType = PERCENT;

protected:
    void OnDisable() override;

private:
    static constexpr float HIDE_DELAY = 0.2f;
    void OnChangeSliderValue();
    engine::Routine FadeLater();

    engine::Ref<engine::TweenAlpha> tweenAlpha;
    engine::Ref<engine::Sprite> balloon;
    engine::Ref<engine::Label> lblValue;
    engine::Ref<engine::Slider> slider;
    engine::RoutineHandle hideCoroutine;
    bool firstChangeValueEvent = true;  // until its panel has set the value, no finger has
};

}  // namespace pimlo
