#pragma once
#include <algorithm>
#include "hazards/abilities/AbilityRechargeStrategy.h"

namespace pimlo {

struct EActionEvent;
struct EBatteryEvent;

/// Allows a fixed number of uses and never recharges.
class ArsCount : public AbilityRechargeStrategy {
public:
    explicit ArsCount(int uses) { count = uses; }
    void SetFullCharge() override { count += 1; }
};

/// Charges by seconds of driving. Standing does not count.
class ArsTime : public AbilityRechargeStrategy {
public:
    explicit ArsTime(float seconds) : duration(seconds) {}
    void SetFullCharge() override { elapsed = duration; }
    void SetScale(float scale) override { duration *= scale; }
    void Use() override { count = 0, elapsed = 0; }
    void Update() override;

private:
    float Charge() const override { return duration > 0 ? elapsed / duration : 1; }

    float duration, elapsed = 0;
};

/// Base of the strategies that charge by combo steps.
class ArsCombo : public AbilityRechargeStrategy {
public:
    void Init(engine::Callback<> onEnd) override;
    void SetFullCharge() override { count = steps; }
    void SetScale(float scale) override { steps = std::max(1, int(float(steps) * scale)); }

protected:
    explicit ArsCombo(int steps) : steps(std::max(steps, 1)) {}
    virtual void OnCombo(EActionEvent& e) = 0;

    int steps, comboCount = 0;
};

/// Charged after a number of combo steps, also from different combos.
class ArsComboCount : public ArsCombo {
public:
    explicit ArsComboCount(int total) : ArsCombo(total) {}
    void Use() override { count = 0, comboCount = 0; }

private:
    float Charge() const override { return count != 0 ? 1 : float(comboCount) / float(steps); }
    void OnCombo(EActionEvent& e) override;
};

/// Charged each time that a combo reaches a multiple of the given length.
class ArsComboMax : public ArsCombo {
public:
    explicit ArsComboMax(int step) : ArsCombo(step) {}
    void Use() override { count = 0, comboLast = 0; }

private:
    float Charge() const override { return count != 0 ? 1 : float(comboCount % steps) / float(steps); }
    void OnCombo(EActionEvent& e) override;

    int comboLast = 0;  // length of the combo when it last charged
};

/// Charged when a change leaves exactly the given energy.
class ArsHeartRemain : public AbilityRechargeStrategy {
public:
    explicit ArsHeartRemain(int energy) : heartCond(energy) {}
    void Init(engine::Callback<> onEnd) override;
    void SetFullCharge() override { count = 1; }
    void Use() override { count = 0, heartRemain = 0; }

private:
    float Charge() const override { return count > 0 || heartRemain == heartCond ? 1 : 0; }
    void OnBattery(EBatteryEvent& e);

    int heartCond, heartRemain = 0;
};

/// Each use costs energy. Ready as long as the car has more energy than the price.
class ArsHeartUse : public AbilityRechargeStrategy {
public:
    ArsHeartUse(int price, ParamControl& ctlParam) : heartCond(price), ctlParam(ctlParam) { count = 1; }
    int Total() const override { return count + freeCount; }
    void Init(engine::Callback<> onEnd) override;
    void SetFullCharge() override { freeCount = 1; }
    void Use() override;
    void OnEnd() override;

private:
    float Charge() const override { return Total() > 0 || heartCond < heartRemain ? 1 : 0; }
    void OnBattery(EBatteryEvent& e);
    void CheckEnergy();

    int heartCond, heartRemain = 0;
    int freeCount = 0;  // uses that cost nothing
    ParamControl& ctlParam;
};

/// Charged when a combo breaks that had at least the given length.
class ArsComboFail : public AbilityRechargeStrategy {
public:
    explicit ArsComboFail(int length) : comboCond(length) {}
    void Init(engine::Callback<> onEnd) override;
    void SetFullCharge() override { count = 1; }
    void Use() override { count = 0, comboLast = -1; }

private:
    float Charge() const override { return count > 0 ? 1 : 0; }
    void OnCombo(EActionEvent& e);
    void OnComboFail(EActionEvent& e);

    int comboCond, comboLast = -1;
};

}  // namespace pimlo
