#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Slider;
}

namespace pimlo {

class SliderBalloon;

/// Slider for one of the player's settings, with a bubble that shows the value.
class SettingBar : public engine::Component {
protected:
    struct Description;

public:
    virtual void Init() = 0;  // call whenever the panel opens
    virtual void OnChangeSliderValue() = 0;

protected:
    void Awake() override;
    void Begin(float value);

    engine::Ref<engine::Slider> slider;
    engine::Ref<SliderBalloon> balloon;
};

class BgmBar : public SettingBar {
    struct Description;

public:
    void Init() override;
    void OnChangeSliderValue() override;
};

class SfxBar : public SettingBar {
    struct Description;

public:
    void Init() override;
    void OnChangeSliderValue() override;
};

/// Does not save its value but reports it by an event. The settings and the pause panel save it when they close.
class QualityBar : public SettingBar {
    struct Description;

public:
    void Init() override;
    void OnChangeSliderValue() override;
};

}  // namespace pimlo
