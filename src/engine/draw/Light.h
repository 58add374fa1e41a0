#pragma once
#include <vector>
#include "engine/base/NamedEnum.h"
#include "engine/math/Colour.h"
#include "engine/scene/Component.h"

namespace engine {

/// The first directional light is the sun, which shines along its object's +z; others have no effect. Spot and point lights are lamps,
/// which brighten what is near them in all directions.
class Light : public Component {
    struct Description;

public:
    NAMED_ENUM_IN_CLASS(Type, Spot, Directional, Point)
    Type type = Type::Directional;
    Colour colour;
    float intensity = 1;
    float range = 10;  // blocks

    static const std::vector<Light*>& Active();
    static Light* Sun();

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace engine
