#include "modes/car/CarControl.h"
#include "engine/template/Describe.h"
#include "world/track/RoadPathChecker.h"

namespace pimlo {

DESCRIBE(CarControl) {}

CarControl::CarControl() = default;
CarControl::~CarControl() = default;

}  // namespace pimlo
