#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class Slider;
class Sprite;
class TweenAlpha;
}  // namespace engine

namespace pimlo {

/// Bubble above a slider's thumb. Shows the value while it changes and fades out soon after.
class SliderBalloon : public engine::Component {
    struct Description;

public:
    static constexpr int PERCENT = 0, QUALITY = 1;

    void InitSlider(engine::Slider& slider);
    void Init();  // hides the bubble and sets it to the current value
    void InitTweenAlpha();
    void SetLabel();
    void Show();
    void Hide();  // fades out after HIDE_DELAY
    void HideDirectly();
    void StopHide();

    int balloonType = PERCENT;

protected:
    void OnDisable() override;

private:
    static constexpr float HIDE_DELAY = 0.2f;  // seconds
    void OnChangeSliderValue();
    engine::Routine FadeLater();

    engine::Ref<engine::TweenAlpha> tweenAlpha;
    engine::Ref<engine::Sprite> balloon;
    engine::Ref<engine::Label> lblValue;
    engine::Ref<engine::Slider> slider;
    engine::RoutineHandle hideCoroutine;
    bool firstChangeValueEvent = true;  // not shown: usually the panel sets the saved value
};

}  // namespace pimlo
