#include "modes/car/CarActor.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(CarActor) {}

}  // namespace pimlo
