#pragma once

namespace pimlo {

/// When an ability may be used again.
enum class TYPE_ABILITY_RECHARGE { none, count, time, comboCount, comboMax, heartRemain, heartUse, comboFail };

/// Something that character or pet can do, and how far it has recharged.
class AbilityBase {
public:
    virtual ~AbilityBase() = default;
    virtual bool Available() const { return false; }
    TYPE_ABILITY_RECHARGE RechargeType() const { return TYPE_ABILITY_RECHARGE::none; }
    int Count() const { return 0; }
    float Progress() const { return 0; }  // 0..1
};

}  // namespace pimlo
