#pragma once
#include "core/singletons/SingletonMB.h"
#include "engine/math/Colour.h"

namespace engine {
class Light;
}

namespace pimlo {

/// Sets the colours of the scene's ambient light and of its main light, the sun. Both persist until they are set again.
class LightControl : public SingletonMB<LightControl> {
    struct Description;

public:
    void SetAmbientLightColor(engine::Colour colour);
    void SetMainLightColor(engine::Colour colour);
    engine::Light* GetMainLight();  // the light below "_GamePlayCore"; null outside a game

    void SetDefaultLight();
    void SetDefaultLightByTween();         // fades within 0.8 s
    void UpdateAmbientLight(float value);  // grey, 0..255
    void UpdateMainLight(float value);     // likewise
};

/// Part of weather effects, which contain a point light and a directional light. Activates one of the two.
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
