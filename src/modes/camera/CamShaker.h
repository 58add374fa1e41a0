#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Animation;
}

namespace pimlo {

/// Shakes the object above the camera by a clip, whatever the game's clock does.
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
