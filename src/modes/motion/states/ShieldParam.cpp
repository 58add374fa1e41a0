/*
 * Clears the shields; Active() must be read before the count becomes 0.
 */
#include "modes/motion/states/ShieldParam.h"
#include "modes/car/CarControl.h"
#include "modes/motion/ParamControl.h"

namespace pimlo {

void ShieldParam::Reset() {
    if (Active()) ctlParam.ctlCar.DestroyShield();
    count = 0;
}

}  // namespace pimlo
