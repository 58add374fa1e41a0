#include "hazards/signs/SignGifts.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(SignFever) {}
DESCRIBE(SignBatteryCharge) {}
DESCRIBE(SignAlignCenter) {}

}  // namespace pimlo
