#pragma once
#include "core/singletons/SingletonMB.h"
#include "engine/math/Colour.h"

namespace engine {
class Light;
}

namespace pimlo {

/// The light of the whole scene: what comes from everywhere, and the sun. Both stay as they were last set.
class LightControl : public SingletonMB<LightControl> {
    struct Description;

public:
    void SetAmbientLightColor(engine::Colour colour);
    void SetMainLightColor(engine::Colour colour);
    engine::Light* GetMainLight();  // the game's; none outside of one

    void SetDefaultLight();
    void SetDefaultLightByTween();  // within 0.8 s
    void UpdateAmbientLight(float value);
    void UpdateMainLight(float value);
};

/// Stands in weather effects, which bring their lights in two forms.
class WeatherLightDeviceSelector : public engine::Component {
    struct Description;

public:
    static bool CanUsePointLight() { return true; }

protected:
    void Awake() override;

private:
    engine::Ref<engine::SceneObject> usePointLight, useDirectLight;
};

}  // namespace pimlo
