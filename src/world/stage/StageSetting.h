#pragma once
#include <string>
#include "core/GameTypes.h"
#include "data/sound/SoundType.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// What a track's header says of its surroundings; stands on its root.
class StageSetting : public engine::Component {
    struct Description;

public:
    void UpdateWeather();        // the lights'
    void CreateWeatherEffect();  // what falls from the sky
    /// The header of its map text.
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
