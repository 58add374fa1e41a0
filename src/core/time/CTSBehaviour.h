#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Base of components that may also go on while the game is paused.
class CTSBehaviour : public engine::Component {
    struct Description;

public:
    void SetPauseFree(bool to) { pauseFree = to; }

protected:
    void Update() override;

    float deltaTime = 0;  // seconds
    bool pauseFree = false;
};

}  // namespace pimlo
