/*
 * Builds the strategy for an ability and runs the cooldown that the strategies share. A strategy
 * charges in state `normal`; SetCooltime() starts a countdown that Update() lowers each frame, and
 * OnEnd() returns to `normal` and reports it through the callback given to Init(). Call Update()
 * once per frame, or a cooldown never ends.
 */
#include "hazards/abilities/AbilityRechargeStrategy.h"
#include <array>
#include "core/Game.h"
#include "engine/math/Math.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "hazards/abilities/RechargeStrategies.h"

namespace pimlo {

std::unique_ptr<AbilityRechargeStrategy> AbilityRechargeStrategy::Create(TYPE_ABILITY_RECHARGE type, float param, ParamControl& ctlParam) {
    // Rounded down for the strategies that count, so 2.9 gives 2. ArsTime takes the unrounded
    // `param`, as it measures seconds.
    const int number = engine::FloorToInt(param);
    const auto make = [&]() -> std::unique_ptr<AbilityRechargeStrategy> {
        switch (type) {
            case TYPE_ABILITY_RECHARGE::count:
                return std::make_unique<ArsCount>(number);
            case TYPE_ABILITY_RECHARGE::time:
                return std::make_unique<ArsTime>(param);
            case TYPE_ABILITY_RECHARGE::comboCount:
                return std::make_unique<ArsComboCount>(number);
            case TYPE_ABILITY_RECHARGE::comboMax:
                return std::make_unique<ArsComboMax>(number);
            case TYPE_ABILITY_RECHARGE::heartRemain:
                return std::make_unique<ArsHeartRemain>(number);
            case TYPE_ABILITY_RECHARGE::heartUse:
                return std::make_unique<ArsHeartUse>(number, ctlParam);
            case TYPE_ABILITY_RECHARGE::comboFail:
                return std::make_unique<ArsComboFail>(number);
            default:
                return nullptr;
        }
    };
    auto strategy = make();
    // The base object has no charge of its own, so callers get an object even for type `none`.
    if (!strategy) return std::make_unique<AbilityRechargeStrategy>();
    strategy->type = type;
    return strategy;
}

float AbilityRechargeStrategy::Progress() const {
    if (updateState == STATE_UPDATE::wait) return 1;
    if (updateState == STATE_UPDATE::normal) return engine::Clamp01(Charge());
    // With 6 of 10 seconds remaining this gives 0.6. The test avoids a division by zero.
    return cooltimeDuration > 0 ? engine::Clamp01(cooltime / cooltimeDuration) : 0;
}

void AbilityRechargeStrategy::Cancel() {
    // The state stays `cooltime`, so the next Update() ends it the usual way, callback included.
    if (updateState == STATE_UPDATE::cooltime) cooltime = 0;
}

void AbilityRechargeStrategy::Update() {
    if (updateState != STATE_UPDATE::cooltime) return;
    cooltime -= Game::DeltaTime();
    if (cooltime > 0) return;
    cooltimeDuration = cooltime = 0;
    OnEnd();
}

void AbilityRechargeStrategy::OnEnd() {
    if (updateState != STATE_UPDATE::cooltime) return;
    // Set before the callback, which may then already use the ability or start a new cooldown.
    updateState = STATE_UPDATE::normal;
    onEndCooltime();
}

void AbilityRechargeStrategy::SetCooltime(float seconds) {
    cooltimeDuration = cooltime = seconds;
    updateState = STATE_UPDATE::cooltime;
}

void AbilityRechargeStrategy::SetWait(bool on) {
    updateState = on ? STATE_UPDATE::wait : STATE_UPDATE::normal;
    // The state is `normal` by now, so the base OnEnd() returns at once. The call matters for
    // overrides: ArsHeartUse checks the energy again.
    if (!on) OnEnd();
}

std::string AbilityRechargeStrategy::ToString() const {
    // Indexed by the enum value, so the order must match TYPE_ABILITY_RECHARGE.
    constexpr std::array names{"AbilityRechargeStrategy", "ArsCount",    "ArsTime",     "ArsComboCount", "ArsComboMax",
                               "ArsHeartRemain",          "ArsHeartUse", "ArsComboFail"};
    return engine::Format("[{0}] T: {1}, S: {2}", names[std::size_t(type)], engine::EnumName(type), engine::EnumName(updateState));
}

}  // namespace pimlo
