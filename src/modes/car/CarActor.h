#pragma once
#include "modes/car/CarControl.h"

namespace pimlo {

/// The player's car.
class CarActor : public CarControl {
    struct Description;
};

}  // namespace pimlo
