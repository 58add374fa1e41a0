#pragma once
#include <string>
#include "core/GameTypes.h"
#include "data/sound/SoundType.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// Weather, laps and music from the header of a map text. Component of the track's root.
class StageSetting : public engine::Component {
    struct Description;

public:
    void UpdateWeather();        // sets the light colours that belong to it
    void CreateWeatherEffect();  // rain, snow and the like
    /// Returns the header record for a map text.
    std::string ConvertToString(const std::string& stageName);

    TYPE_WEATHER weather = TYPE_WEATHER::none;
    int lapCount = 1;
    int stageId = 0;
    engine::Ref<engine::SceneObject> bgm;
    std::string bgmName;
    AMBIENT_SOUND_TYPE ambientSoundType = AMBIENT_SOUND_TYPE::None;

protected:
    void Awake() override;
};

}  // namespace pimlo
