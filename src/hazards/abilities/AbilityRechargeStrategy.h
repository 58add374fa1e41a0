#pragma once
#include <memory>
#include <string>
#include "engine/base/Callback.h"
#include "engine/base/NamedEnum.h"

namespace pimlo {

class ParamControl;

/// What charges an ability: a number of uses, seconds of driving, turns in a row, energy.
NAMED_ENUM(TYPE_ABILITY_RECHARGE, none, count, time, comboCount, comboMax, heartRemain, heartUse, comboFail);

/// Decides when an ability may be used, and runs the cooldown that follows. This one itself never charges.
class AbilityRechargeStrategy : public engine::Object {
public:
    NAMED_ENUM_IN_CLASS(STATE_UPDATE, normal, cooltime, wait)  // wait: something outside will tell the end

    /// `param` is the count, the seconds or the energy that the type asks for.
    static std::unique_ptr<AbilityRechargeStrategy> Create(TYPE_ABILITY_RECHARGE type, float param, ParamControl& ctlParam);

    TYPE_ABILITY_RECHARGE Type() const { return type; }
    virtual int Total() const { return count; }  // of uses
    float Progress() const;                      // 0..1: of the charge, or of what is left of a cooldown
    bool Available() const { return updateState == STATE_UPDATE::normal && Total() > 0; }

    virtual void Init(engine::Callback<> onEnd) { onEndCooltime = onEnd; }
    virtual void SetFullCharge() {}
    virtual void SetScale(float) {}  // of what it takes to charge
    void Reset(int to) { count = to; }
    void Incr(int more) { count += more; }
    virtual void Use() { count -= 1; }
    void Cancel();  // ends a cooldown with the next update
    virtual void Update();
    virtual void OnEnd();

    void SetCooltime(float seconds);
    void SetWait(bool on);
    std::string ToString() const;  // for the log

protected:
    virtual float Charge() const { return 0; }  // 0..1, while nothing else is under way
    bool CanCharge() const { return updateState == STATE_UPDATE::normal && count == 0; }

    TYPE_ABILITY_RECHARGE type = TYPE_ABILITY_RECHARGE::none;
    STATE_UPDATE updateState = STATE_UPDATE::normal;
    int count = 0;  // uses that are ready

private:
    float cooltimeDuration = 0, cooltime = 0;  // seconds; the second is what is left
    engine::Callback<> onEndCooltime;
};

}  // namespace pimlo
