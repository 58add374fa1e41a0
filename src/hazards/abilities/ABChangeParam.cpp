// ABChangeParam: the member of CarSetting that each kind changes.
#include <array>
#include <map>
#include <variant>
#include "engine/text/Numbers.h"
#include "hazards/abilities/Abilities.h"
#include "modes/car/CarControl.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"

namespace pimlo {

using Values = std::map<int, float>;  // by type or group of obstacles
using Changed = std::variant<float CarSetting::*, int CarSetting::*, bool CarSetting::*, Values CarSetting::*, TYPE_ITEM CarSetting::*>;

/// Indexed by TYPE_ABILITY_PARAM - 1.
static const std::array<Changed, 35> TARGETS{
    &CarSetting::colliderScaleIncr,
    &CarSetting::comboSpeedScale,
    &CarSetting::jumpCountMax,
    &CarSetting::obstacleIgnoreProb,
    &CarSetting::actionPenaltySpeedScale,
    &CarSetting::actionScale,
    &CarSetting::actionPerfectProb,
    &CarSetting::finalScoreScaleIncr,
    &CarSetting::energyScoreScaleIncr,
    &CarSetting::incrEnergyProb,
    &CarSetting::reviveCountMax,
    &CarSetting::reviveEnergy,
    &CarSetting::speedMaxIncr,
    &CarSetting::jumpDownSpeedScale,
    &CarSetting::comboCancelIgnoreProb,
    &CarSetting::incrStartEnergyAmount,
    &CarSetting::feverCancelIgnore,
    &CarSetting::reviveProb,
    &CarSetting::energyScoreIncr,
    &CarSetting::incrStartEnergyAmountProb,
    &CarSetting::coinGetScale,
    &CarSetting::comboCancelIgnoreCount,
    &CarSetting::slopeAccScale,
    &CarSetting::slopeDecScale,
    &CarSetting::feverTimeScaleIncr,
    &CarSetting::obstacleEffectScale,
    &CarSetting::obstacleCrashProb,
    &CarSetting::itemTimeScaleIncr,
    &CarSetting::feverSpeedScaleIncr,
    &CarSetting::gravityIncr,
    &CarSetting::boosterEnergyIncr,
    &CarSetting::boosterFeverDuration,
    &CarSetting::boosterComboIncr,
    &CarSetting::randomItemResult,
    &CarSetting::randomItemFailProb,
};

/// Adds to the current value, so that abilities of the same kind accumulate.
void ABChangeParam::Act() {
    // Target values run from 1 to 35. Anything else changes nothing; without this check, 0 - 1
    // would wrap to a huge index below.
    if (int(target) < 1 || int(target) > int(TARGETS.size())) return;
    // std::visit() picks the overload by the type of the member. A new type in Changed needs an
    // overload here, or the code does not compile.
    struct Change {
        CarSetting& setting;
        float p1, p2;
        void operator()(float CarSetting::*value) const { setting.*value += p1; }
        // p1 becomes an int before it is added, so fractions do not build up: 0.5 given twice adds
        // 0, not 1.
        void operator()(int CarSetting::*value) const { setting.*value += engine::FloorToInt(p1); }
        // A flag is just switched on; p1 is ignored and repeating it has no effect.
        void operator()(bool CarSetting::*value) const { setting.*value = true; }
        // p2 is the key and p1 the amount. A missing key starts at 0, so p1 = 0.2 with p2 = 3
        // gives 0.2 under key 3, and 0.4 if applied twice.
        void operator()(Values CarSetting::*value) const { (setting.*value)[engine::FloorToInt(p2)] += p1; }
        // Replaces the item instead of adding, so the last ability applied wins.
        void operator()(TYPE_ITEM CarSetting::*value) const { setting.*value = TYPE_ITEM(engine::FloorToInt(p1)); }
    };
    // For example, jumpCount is 3 and selects TARGETS[2], jumpCountMax; with p1 = 1, the car gets
    // one more jump.
    std::visit(Change{*Car().ctlParam->setting, p1, p2}, TARGETS[std::size_t(target) - 1]);
}

}  // namespace pimlo
