/*
 * Applies a stage's weather to the scene and writes its settings into a map text's header record.
 * UpdateWeather() and CreateWeatherEffect() read `weather` only when they are called, so it has to
 * be set before them, and a later change needs another call. Awake() settles the music name that
 * ConvertToString() later writes.
 */
#include "world/stage/StageSetting.h"
#include "core/constants/Constants.h"
#include "core/extensions/ColorUtil.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/draw/Light.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/text/Format.h"
#include "world/stage/LightControl.h"

namespace pimlo {

DESCRIBE(StageSetting) { FIELDS(bgm); }

static constexpr const char* usualMusic = "BGM_GameStage";

void StageSetting::Awake() { bgmName = bgm ? bgm->name : usualMusic; }

void StageSetting::UpdateWeather() {
    struct WeatherLight {
        TYPE_WEATHER weather;
        engine::Colour ambient, main;
    };
    static constexpr auto rgb = [](float r, float g, float b) { return ColorUtil::GetColor(r, g, b); };
    static constexpr WeatherLight lights[]{
        {TYPE_WEATHER::night, rgb(30, 30, 30), rgb(20, 20, 20)},      {TYPE_WEATHER::sunset, rgb(124, 95, 87), rgb(219, 150, 87)},
        {TYPE_WEATHER::rain, rgb(75, 75, 75), rgb(166, 168, 169)},    {TYPE_WEATHER::snow, rgb(130, 130, 130), rgb(255, 255, 255)},
        {TYPE_WEATHER::sand, rgb(118, 116, 128), rgb(255, 242, 223)}, {TYPE_WEATHER::fog, rgb(100, 100, 100), rgb(100, 100, 100)},
    };
    LightControl& control = LightControl::instance();
    // A weather without a row, such as `none`, falls through to the default light, which also
    // replaces colours set for an earlier weather.
    for (const WeatherLight& light : lights) {
        if (light.weather != weather) continue;
        control.SetAmbientLightColor(light.ambient);
        control.SetMainLightColor(light.main);
        return;
    }
    control.SetDefaultLight();
}

void StageSetting::CreateWeatherEffect() {
    const std::string path = PrefabUtil::GetWeatherEffect(weather);
    auto* effect = path.empty() ? nullptr : ResourceAssetService::Load<engine::Template>(path);
    if (!effect) return;
    engine::SceneObject& made = effect->Instantiate(engine::zero3, engine::noRotation, &Owner());
    made.name = "_Weather";
    for (engine::Light* light : made.GetAllBelow<engine::Light>()) {
        if (light->type == engine::Light::Type::Spot) light->type = engine::Light::Type::Point;
    }
}

std::string StageSetting::ConvertToString(const std::string& stageName) {
    // The name can still be empty here, for example if Awake() has not run; the record needs one.
    if (bgmName.empty()) bgmName = usualMusic;
    // Fields are found by position: the sixth is always empty but keeps the ambient sound in
    // seventh place. stageName and bgmName must not contain '|', since nothing escapes it.
    return engine::Format("{0}|{1}|{2}|{3}|{4}|{5}|{6}", std::string(1, Constants::STAGE_OBJ::STAGE), stageName, int(weather), lapCount,
                          bgmName, "", int(ambientSoundType));
}

}  // namespace pimlo
