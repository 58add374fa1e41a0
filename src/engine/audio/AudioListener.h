#pragma once
#include "engine/scene/Component.h"

namespace engine {

/// The ear. Sources with a reach grow quieter with their distance from it.
class AudioListener : public Component {
    struct Description;

public:
    /// Of all sources that do not ignore it.
    static float Volume();
    static void SetVolume(float volume);

    static const AudioListener* Current();

protected:
    void OnEnable() override;
};

}  // namespace engine
