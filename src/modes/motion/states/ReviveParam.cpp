/*
 * Checks the free revives against the car's setting and writes the revive point as text; bought
 * revives are counted apart and do not matter to Available().
 */
#include "modes/motion/states/ReviveParam.h"
#include "core/extensions/ListExtensions.h"
#include "core/extensions/VectorExtensions.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"

namespace pimlo {

bool ReviveParam::Available() const { return count < ctlParam.setting->reviveCountMax; }

// The order is position, rotation as Euler angles, speed, path index.
std::string ReviveParam::ToString() const {
    const std::string fields[]{ToStringCode(lastPosition), ToStringCode(engine::ToEuler(lastRotation)), engine::ToText(lastSpeed),
                               engine::ToText(pathIdx)};
    return Join(fields, "|");
}

}  // namespace pimlo
