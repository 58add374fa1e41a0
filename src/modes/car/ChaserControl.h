#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

struct EUIEvent;

/// Spares slow machines the shadow and the effect of whatever chases the car.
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
