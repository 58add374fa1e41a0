/*
 * Compares the red channel of the ambient light with a threshold and touches the lamp only when
 * its state has to change.
 */
#include "world/stage/NightLight.h"
#include "engine/draw/RenderSettings.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(NightLight) { FIELDS(lamp); }

void NightLight::Update() {
    constexpr float dark = 0.42f;  // ambient brightness, 0..1; daylight has 0.5
    const bool isDark = engine::RenderSettings::ambient.r < dark;
    if (lamp->IsActive() != isDark) lamp->SetActive(isDark);
}

}  // namespace pimlo
