#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Base class of components that run on the game clock. Pause-free ones go on while the game is paused.
class CTSBehaviour : public engine::Component {
    struct Description;

public:
    void SetPauseFree(bool to) { pauseFree = to; }

protected:
    void Update() override;

    float deltaTime = 0;  // seconds of game time in this frame
    bool pauseFree = false;
};

}  // namespace pimlo
