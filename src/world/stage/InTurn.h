#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Lets things that all move alike move one after the other, by where they stand: a row of coins turns like a wave, and no
/// two sheep hop together.
class InTurn : public engine::Component {
    struct Description;

protected:
    void Start() override;

private:
    float step = 0.08f;  // of its animation, from one block to the next
};

}  // namespace pimlo
