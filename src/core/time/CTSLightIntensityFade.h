#pragma once
#include "core/time/CTSDeltaTimer.h"

namespace engine {
class Light;
}

namespace pimlo {

/// Brings the light of its object to another intensity, once each time that it is enabled.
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
    float delay = 0;     // the light is off as long
    float finalIntensity = 0;

    engine::Ref<engine::Light> compLight;
    float baseIntensity = 0;
    bool started = false;
    float elapsed = 0;
};

}  // namespace pimlo
