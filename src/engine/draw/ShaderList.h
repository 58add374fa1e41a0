#pragma once
#include "engine/template/Resources.h"

namespace engine {

/// What a scene makes ready before its first picture. All shaders are compiled at the program's start; this loads the meshes.
class ShaderList : public Asset {
    struct Description;

public:
    void WarmUp() const;
};

}  // namespace engine
