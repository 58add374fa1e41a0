#pragma once
#include <memory>
#include <string>
#include "engine/base/Callback.h"
#include "engine/base/NamedEnum.h"

namespace pimlo {

class ParamControl;

/// What charges an ability: a number of uses, seconds of driving, turns in a row, energy.
NAMED_ENUM(TYPE_ABILITY_RECHARGE, none, count, time, comboCount, comboMax, heartRemain, heartUse, comboFail);

/// Decides when an ability can be used, and runs its cooldown. This base class itself never charges.
class AbilityRechargeStrategy : public engine::Object {
public:
    NAMED_ENUM_IN_CLASS(STATE_UPDATE, normal, cooltime, wait)  // wait: in use until SetWait(false)

    /// `param` is the count, the seconds or the energy that the type needs.
    static std::unique_ptr<AbilityRechargeStrategy> Create(TYPE_ABILITY_RECHARGE type, float param, ParamControl& ctlParam);

    TYPE_ABILITY_RECHARGE Type() const { return type; }
    virtual int Total() const { return count; }  // available uses
    float Progress() const;                      // 0..1: charge, or the remaining part of a cooldown
    bool Available() const { return updateState == STATE_UPDATE::normal && Total() > 0; }

    virtual void Init(engine::Callback<> onEnd) { onEndCooltime = onEnd; }
    virtual void SetFullCharge() {}
    virtual void SetScale(float) {}  // scales the effort that charging takes
    void Reset(int to) { count = to; }
    void Incr(int more) { count += more; }
    virtual void Use() { count -= 1; }
    void Cancel();  // ends a cooldown with the next Update()
    virtual void Update();
    virtual void OnEnd();

    void SetCooltime(float seconds);
    void SetWait(bool on);
    std::string ToString() const;  // for the log

protected:
    virtual float Charge() const { return 0; }  // 0..1; called only in state `normal`
    bool CanCharge() const { return updateState == STATE_UPDATE::normal && count == 0; }

    TYPE_ABILITY_RECHARGE type = TYPE_ABILITY_RECHARGE::none;
    STATE_UPDATE updateState = STATE_UPDATE::normal;
    int count = 0;  // available uses

private:
    float cooltimeDuration = 0, cooltime = 0;  // seconds: in total, and remaining
    engine::Callback<> onEndCooltime;
};

}  // namespace pimlo
