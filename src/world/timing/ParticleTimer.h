#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Switches an effect and its collider on and off, over and over: things that blow at intervals.
class ParticleTimer : public engine::Component {
    struct Description;

public:
    void LazyStart();  // at the start of the race

    bool autoStart = true;
    float startDelay = 0, duration = 0, endDelay = 0;  // seconds of the game clock
    engine::Ref<engine::SceneObject> effect;
};

}  // namespace pimlo
