#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace pimlo {

/// Shows how far an ability has recharged, and how often it can be used.
class WidAbilityRecharge : public engine::Component {
protected:
    struct Description;

public:
    void Init(int count);
    void UpdateStatus(int count, float progress);  // progress: 0..1

protected:
    void Awake() override;

private:
    void UpdateCount(int count);

    engine::Ref<engine::Label> lblCount;  // null where no count is shown
    engine::Ref<engine::ProgressBar> bar;
    int count = -1;
};

/// Variant for use outside the skill button.
class WidAbilityRechargeCount : public WidAbilityRecharge {
    struct Description;
};

/// For abilities without a count, which are either ready or not.
class WidAbilityRechargeTime : public WidAbilityRecharge {
protected:
    struct Description;

public:
    void Init() { WidAbilityRecharge::Init(0); }
    void UpdateStatus(float progress) { WidAbilityRecharge::UpdateStatus(0, progress); }
};

class WidAbilityRechargeComboCount : public WidAbilityRechargeTime {
    struct Description;
};

class WidAbilityRechargeComboMax : public WidAbilityRechargeTime {
    struct Description;
};

/// Sparks around the skill button. Their number grows with the charge of the ability.
class WidAbilityFeverParticle : public engine::Component {
    struct Description;

public:
    void Init();
    void UpdateEmission(float progress);
};

}  // namespace pimlo
