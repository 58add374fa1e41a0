/*
 * Connects sliders to the player's settings. Init() of each bar loads the saved value through
 * Begin(), and slider changes go back through OnChangeSliderValue(). The volumes are written
 * immediately, whereas quality is only sent as an event.
 */
#include "ui/settings/SettingBar.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/storage/UserStorage.h"
#include "engine/template/Describe.h"
#include "engine/ui/Slider.h"
#include "ui/settings/SliderBalloon.h"

namespace pimlo {

using Setting = UserStorage::Setting;

DESCRIBE(SettingBar) { FIELDS(slider, balloon); }
DESCRIBE(BgmBar) {}
DESCRIBE(SfxBar) {}
DESCRIBE(QualityBar) {}

/// Order matters: Set() removes all other listeners, and InitSlider() adds that of the bubble.
void SettingBar::Awake() {
    // The function is virtual, so this one registration reaches the override of each bar.
    slider->onChange.Set({this, &SettingBar::OnChangeSliderValue});
    balloon->InitSlider(*slider);
}

void SettingBar::Begin(float value) {
    if (balloon) balloon->Init();
    slider->SetValue(value);
}

void BgmBar::Init() { Begin(Setting::bgmVolume); }
void BgmBar::OnChangeSliderValue() { Setting::bgmVolume = slider->Value(); }

void SfxBar::Init() { Begin(Setting::sfxVolume); }
void SfxBar::OnChangeSliderValue() { Setting::sfxVolume = slider->Value(); }

void QualityBar::Init() {
    Begin(Setting::gameQuality);
    // From here on the bubble describes changes with a quality word instead of a percentage.
    balloon->balloonType = SliderBalloon::QUALITY;
}
void QualityBar::OnChangeSliderValue() { G::DispatchEvent(EventCreator::ChangeGameQualityBar(slider->Value())); }

}  // namespace pimlo
