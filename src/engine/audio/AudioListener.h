#pragma once
#include "engine/scene/Component.h"

namespace engine {

/// The place from which sounds are heard. Sources with a `reach` get quieter with their distance from it.
class AudioListener : public Component {
    struct Description;

public:
    /// The volume of all sources that do not ignore it.
    static float Volume();
    static void SetVolume(float volume);

    static const AudioListener* Current();

protected:
    void OnEnable() override;
};

}  // namespace engine
