#pragma once
#include "hazards/signs/SignBase.h"

namespace pimlo {

/// Turns the car when the player taps on it; the nearer to its centre, the better.
class SignTurn : public SignBase {
    struct Description;

public:
    int turn = 0;            // added to the car's heading; 0 sets the sign's own
    bool hasDamage = false;  // a bad turn costs energy
};

}  // namespace pimlo
