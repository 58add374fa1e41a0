/*
 * Colours the ambient light and the main light, either at once or by a fade to the default greys.
 * Both ways end in the same Update functions, which turn a grey value into a colour. The main
 * light is looked up again for each change, so a fade does nothing to it once the light is gone.
 */
#include "world/stage/LightControl.h"
#include "core/extensions/ColorUtil.h"
#include "engine/base/Log.h"
#include "engine/draw/Light.h"
#include "engine/draw/RenderSettings.h"
#include "engine/motion/ValueTween.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::Callback, engine::Ease, engine::RenderSettings;

DESCRIBE(LightControl) {}

static constexpr float ambientGrey = 128, mainGrey = 255, fadeSeconds = 0.8f;

void LightControl::SetAmbientLightColor(engine::Colour colour) { RenderSettings::ambient = colour; }
void LightControl::SetMainLightColor(engine::Colour colour) {
    if (engine::Light* light = GetMainLight()) light->colour = colour;
}

engine::Light* LightControl::GetMainLight() {
    engine::SceneObject* core = engine::world.Find("_GamePlayCore");
    engine::Light* light = core ? core->GetBelow<engine::Light>() : nullptr;
    // Warns only if the core exists, since having no core is normal outside a game.
    if (core && !light) engine::Log::Warn("_GamePlayCore has no light for the weather to colour");
    return light;
}

void LightControl::SetDefaultLight() {
    UpdateAmbientLight(ambientGrey);
    UpdateMainLight(mainGrey);
}

void LightControl::SetDefaultLightByTween() {
    using engine::ValueTween;
    // Colour channels run from 0 to 1 and the tween from 0 to 255, hence the factor. The red
    // channel alone supplies the starting grey.
    ValueTween::Start(Owner(), "AmbientLightTween", RenderSettings::ambient.r * 255, ambientGrey, fadeSeconds, Ease::expoIn,
                      Callback<float>(this, &LightControl::UpdateAmbientLight));
    if (engine::Light* light = GetMainLight()) {
        ValueTween::Start(Owner(), "MainLightTween", light->colour.r * 255, mainGrey, fadeSeconds, Ease::expoIn,
                          Callback<float>(this, &LightControl::UpdateMainLight));
    }
}

void LightControl::UpdateAmbientLight(float value) { SetAmbientLightColor(ColorUtil::GetColor(value)); }
void LightControl::UpdateMainLight(float value) { SetMainLightColor(ColorUtil::GetColor(value)); }

// ----

DESCRIBE(WeatherLightDeviceSelector) { FIELDS(usePointLight, useDirectLight); }

// Both objects depend on the same condition, so one of them is active at a time. As
// CanUsePointLight() returns true, that is usePointLight.
void WeatherLightDeviceSelector::Awake() {
    if (usePointLight) usePointLight->SetActive(CanUsePointLight());
    if (useDirectLight) useDirectLight->SetActive(!CanUsePointLight());
}

}  // namespace pimlo
