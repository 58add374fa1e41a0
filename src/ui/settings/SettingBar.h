#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Slider;
}

namespace pimlo {

class SliderBalloon;

/// A slider that sets one of the player's settings, with a bubble that tells the value.
class SettingBar : public engine::Component {
protected:
    struct Description;

public:
    virtual void Init() = 0;  // whenever its panel opens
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

/// Only tells what is chosen: its panel saves it when it closes.
class QualityBar : public SettingBar {
    struct Description;

public:
    void Init() override;
    void OnChangeSliderValue() override;
};

}  // namespace pimlo
