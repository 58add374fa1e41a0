#include "world/stage/StageSetting.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(StageSetting) { Field("bgm", &StageSetting::bgm); }

void StageSetting::Awake() { bgmName = bgm ? bgm->name : "BGM_GameStage"; }
void StageSetting::UpdateWeather() {}
void StageSetting::CreateWeatherEffect() {}

}  // namespace pimlo
