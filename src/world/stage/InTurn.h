#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Offsets the phase of the object's animation by its position, so that neighbours with the same clip don't move in step: a row of coins
/// turns like a wave.
class InTurn : public engine::Component {
    struct Description;

protected:
    void Start() override;

private:
    float step = 0.08f;  // phase offset per block, as a fraction of the clip
};

}  // namespace pimlo
