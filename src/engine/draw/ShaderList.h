#pragma once
#include "engine/template/Resources.h"

namespace engine {

/// Record that prepares a scene's first picture. WarmUp() uploads all loaded meshes to the graphics card.
class ShaderList : public Asset {
    struct Description;

public:
    void WarmUp() const;
};

}  // namespace engine
