#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Animation;
}

namespace pimlo {

/// Shakes the camera's parent object by an animation clip, independent of the game clock.
class CamShaker : public engine::Component {
    struct Description;

public:
    void Play();
    void Stop();

protected:
    void Awake() override;

private:
    engine::Ref<engine::Animation> anim;
};

}  // namespace pimlo
