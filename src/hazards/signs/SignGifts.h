#pragma once
#include "hazards/signs/SignBase.h"

namespace pimlo {

// Signs that give the car something for a tap near enough to their centre.

/// A burst of fever.
class SignFever : public SignBase {
    struct Description;
};

/// Energy.
class SignBatteryCharge : public SignBase {
    struct Description;
};

/// The middle of the road.
class SignAlignCenter : public SignBase {
    struct Description;
};

}  // namespace pimlo
