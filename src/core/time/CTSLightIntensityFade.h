#pragma once
#include "core/time/CTSDeltaTimer.h"

namespace engine {
class Light;
}

namespace pimlo {

/// Fades the object's Light from its initial intensity to finalIntensity, each time this component is enabled.
class CTSLightIntensityFade : public engine::Component {
    struct Description;

protected:
    void Awake() override;
    void OnEnable() override;
    void Update() override;

private:
    void End();

    TYPE_CTS_END_ACTION endAction = TYPE_CTS_END_ACTION::none;
    float duration = 1;  // seconds of game time
    float delay = 0;     // seconds before the fade, with the light off
    float finalIntensity = 0;

    engine::Ref<engine::Light> compLight;
    float baseIntensity = 0;
    bool started = false;
    float elapsed = 0;
};

}  // namespace pimlo
