/*
 * Holds the light off for the delay, then moves its intensity a step per frame and finally runs
 * the end action. The light's own enabled state tells Update() which of the two phases it is in.
 */
#include "core/time/CTSLightIntensityFade.h"
#include "engine/draw/Light.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(CTSLightIntensityFade) { FIELDS(endAction, duration, delay, finalIntensity); }

void CTSLightIntensityFade::Awake() {
    compLight = Owner().Get<engine::Light>();
    if (compLight) baseIntensity = compLight->intensity;
}

void CTSLightIntensityFade::OnEnable() {
    if (!compLight) return;
    if (delay > 0) compLight->SetEnabled(false);
    started = true;
    elapsed = 0;
}

void CTSLightIntensityFade::Update() {
    if (!started || !compLight) return;
    if (!compLight->IsEnabled()) {
        elapsed += CTSDeltaTimer::deltaTime;
        if (elapsed < delay) return;
        // Carries the overshoot into the fade: a delay of 0.5 passed at 0.52 starts it at 0.02.
        elapsed -= delay;
        compLight->SetEnabled(true);
    }
    // Must precede the division below: a duration of 0 ends here.
    if (elapsed >= duration) return End();
    compLight->intensity = engine::Lerp(baseIntensity, finalIntensity, elapsed / duration);
    elapsed += CTSDeltaTimer::deltaTime;
}

void CTSLightIntensityFade::End() {
    started = false;
    if (endAction == TYPE_CTS_END_ACTION::destroy) engine::world.Destroy(Owner());
    if (endAction == TYPE_CTS_END_ACTION::deactivate) Owner().SetActive(false);
}

}  // namespace pimlo
