#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

struct EUIEvent;

/// Switches the shadow and the effect of an obstacle that chases the car, depending on the picture quality.
class ChaserControl : public engine::Component {
    struct Description;

protected:
    void Start() override;

private:
    void OnChangeGameQuality(EUIEvent& e);
    void Apply(float quality);

    engine::Ref<engine::SceneObject> effect, shadow;
};

}  // namespace pimlo
