/*
 * Keeps the combo count and decides whether a poor turn or a hit ends it. Both draw on the same
 * `comboCancelIgnoreCount` in the car's setting before Fail() is reached.
 */
#include "modes/motion/states/ComboParam.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "modes/car/CarControl.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"

namespace pimlo {

void ComboParam::CalcCombo(int actionResult, bool isFirstTouch) {
    CarSetting& setting = *ctlParam.setting;
    if (actionResult != 2) {
        if (setting.comboCancelIgnoreCount > 0) {
            --setting.comboCancelIgnoreCount;
        } else if (!setting.IsPossibleIgnoreComboCancel()) {
            return Fail();
        }
    }
    // A forgiven turn gets here too and raises the count just as a great one does.
    if (isFirstTouch) ++count;
}

// Unlike a poor turn, a hit does not ask IsPossibleIgnoreComboCancel() once the forgiveness is
// used up.
void ComboParam::Reset() {
    int& forgiven = ctlParam.setting->comboCancelIgnoreCount;
    if (forgiven <= 0) return Fail();
    --forgiven;
}

void ComboParam::Fail() {
    count = -1;
    G::DispatchEvent(EventCreator::ActionComboFailEvent(ctlParam.ctlCar.Position()));
}

}  // namespace pimlo
